/*
 * Checks when the player is warned of a nearly full disk. Whatever the result, the caller's
 * delegate must run exactly once: at once without a warning, otherwise after the player confirms
 * it.
 */
#include "client/startup/DiskReporting.h"

#include "base/engine/Application.h"
#include "base/engine/Resources.h"
#include "client/screens/PopupSystem.h"
#include "support/Folders.h"

#include <gtest/gtest.h>
#include <limits>

namespace tolvex {
namespace {

struct DiskReportingTest : testing::Test, Trackable {
    // No disk has this many megabytes free, so the outcome doesn't depend on the machine.
    static constexpr int MoreThanAnybodyHas = std::numeric_limits<int>::max();

    World world;
    int passed = 0;

    DiskReportingTest() {
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        Application::Get().dataFolder = std::filesystem::temp_directory_path();
    }
    // Whether the player was warned.
    bool Check(int megabytes) {
        const int before = passed;
        DiskReporting::CheckEnoughStorageSpace(megabytes, {this, [this] { ++passed; }});
        MessagePopup* const popup = PopupSystem::Instance().CurrentOpenPopup();
        // While the warning is open the delegate must not have run yet. Without a warning it has
        // run before the call returns.
        EXPECT_EQ(passed, popup ? before : before + 1);
        if (popup) popup->OnOkayClicked();
        EXPECT_EQ(passed, before + 1);
        return popup != nullptr;
    }
};

TEST_F(DiskReportingTest, WarnsOnceThatTheDiskIsNearlyFull) {
    EXPECT_FALSE(Check(0));
    EXPECT_TRUE(Check(MoreThanAnybodyHas));
    EXPECT_FALSE(Check(MoreThanAnybodyHas)) << "the player already knows";
    // Finding enough space makes the next shortage worth a new warning.
    EXPECT_FALSE(Check(0));
    EXPECT_TRUE(Check(MoreThanAnybodyHas)) << "there was space in between";
}

TEST_F(DiskReportingTest, DoesNotWarnWhenTheFreeSpaceIsUnknown) {
    Application::Get().dataFolder = "/there/is/no/such/folder";
    EXPECT_FALSE(Check(MoreThanAnybodyHas));
    Application::Get().dataFolder = std::filesystem::temp_directory_path();
    // An unknown result doesn't count as a check that found space: no warning follows it here,
    // while one follows Check(0) in the test above.
    EXPECT_FALSE(Check(MoreThanAnybodyHas));
}

}
}
