/*
 * Checks which developer settings survive a restart, using a preferences file that outlives the
 * World.
 */
#include "client/foundation/DevTools.h"

#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(DevToolsTest, KeepsSavedSettingsAndIgnoresUnreadableOnes) {
    const TempFolder folder;
    std::optional<World> world;
    // Simulates a restart: a new World opens the same file, so changes made without SaveSettings
    // are lost.
    const auto start = [&] {
        world.reset();
        world.emplace();
        Preferences::Get().Open(folder / "preferences.db");
        return DevTools::CurrentSettings();
    };
    EXPECT_FALSE(start().deviceLoggingEnabled) << "this is a release build";
    DevTools::CurrentSettings().worldIdString = "North";
    EXPECT_FALSE(start().worldIdString);
    DevTools::CurrentSettings().worldIdString = "North";
    DevTools::CurrentSettings().serverBranch = Branch::Test;
    DevTools::SaveSettings();
    EXPECT_EQ(start().worldIdString, "North");
    EXPECT_EQ(DevTools::CurrentSettings().serverBranch, Branch::Test);

    // Replaces the saved text. The unknown "gone" is skipped, tutorialStep is read, and the
    // missing serverBranch falls back to Unknown.
    Preferences::Get().SetText("toolSettings", R"({"tutorialStep": 3, "gone": 1})");
    EXPECT_EQ(start().serverBranch, Branch::Unknown);
    EXPECT_EQ(DevTools::CurrentSettings().tutorialStep, 3);

    Preferences::Get().SetInt("forcedTutorialStep", 3);
    // The JSON is cut off, so tutorialStep returns to 0; the separate forcedTutorialStep key is
    // gone after this start too.
    Preferences::Get().SetText("toolSettings", R"({"tutorialStep": 3, )");
    EXPECT_EQ(start().tutorialStep, 0);
    EXPECT_FALSE(Preferences::Get().Has("forcedTutorialStep"));
}

}
}
