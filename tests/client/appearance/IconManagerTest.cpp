/*
 * Starts the game several times on the same folder to check that a portrait on the disk is found
 * again as long as the build manifest names the same commit, and is gone after a start with
 * another one.
 */
#include "client/appearance/IconManager.h"

#include "base/core/Files.h"
#include "base/engine/Preferences.h"
#include "base/engine/Resources.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// Starts the game and returns the portraits that it finds on the disk.
std::vector<std::string> StartBuild(const TempFolder& folder, const std::string& commit) {
    // The world ends with this function, so the next call is a fresh start that shares only the
    // folder.
    const World world;
    Application::Get().dataFolder = folder.Path();
    Preferences::Get().Open(folder / "preferences.db");
    // The manifest must be in place before the icon manager is first asked for, since its commit
    // decides whether the portraits stay.
    Files::Write(folder / "manifest.json", R"({"Commit": ")" + commit + R"(", "Branch": "release"})");
    Resources::Get().Add("JenkinsBuildManifest.json", folder / "manifest.json");
    IconManager::Instance();
    return IconManager::GetAllPersistentIconIDs(IconType::FighterFace);
}

TEST(IconManagerTest, SavedPortraitsLastUntilAnUpdate) {
    const TempFolder folder;
    StartBuild(folder, "first");
    Files::Write(folder / "Icons/FighterFace/somebody.png", "a portrait");
    EXPECT_THAT(StartBuild(folder, "first"), testing::ElementsAre("somebody"));
    EXPECT_THAT(StartBuild(folder, "second"), testing::IsEmpty());
}

}
}
