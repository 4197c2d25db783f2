/*
 * Checks the screens that the player waits on: the loading scene and the maintenance screen. Both
 * get a callback for what comes next, counted in calls, and both decide for themselves whether the
 * back button leads anywhere. The tests open them through Screens, change the progress, the start
 * of the fight or the end of the maintenance, and see which screen remains.
 */
#include "base/core/CustomDate.h"
#include "base/ui/Label.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensFixture.h"
#include "client/screens/views/LoadingScene.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/Screens.h"
#include "client/startup/views/MaintenanceScreen.h"
#include "support/HeldNetwork.h"

namespace tolvex {
namespace {

struct LoadingScreensTest : ScreensTest {
    int calls = 0;
    Delegate<> Count() {
        return {&Screens(), [this] { ++calls; }};
    }
};

TEST_F(LoadingScreensTest, ShowsTheDownloadProgressAndCanCancel) {
    auto* screen = Screens().Open<LoadingScene>(Screens::LoadingScene);
    LoadingScene::UpdateWithDownloadProgress(12.25F, 50, Count());
    // 12.25 of 50 is 24.5%. Any label may show it, so the test doesn't depend on the layout.
    bool showsPart = false;
    for (const ui::Label* label : screen->Object().GetComponentsInChildren<ui::Label>())
        showsPart = showsPart || label->Text() == "24.5%";
    EXPECT_TRUE(showsPart);
    screen->CancelClicked();
    EXPECT_EQ(calls, 1);
}

TEST_F(LoadingScreensTest, ThePlayerMayGoBackWhileAFightHasNotBegun) {
    Open(First);
    auto* screen = Screens().Open<LoadingScene>(Screens::LoadingScene);
    screen->CloseOnBackButton();
    ASSERT_TRUE(Screens().CurrentScreenTypeIs(Screens::LoadingScene)) << "no button leads back";
    EXPECT_FALSE(screen->MayLeave());
    // Waiting for a fight is what makes leaving possible. Going back must not run the callback, so
    // calls stays 0.
    screen->WaitForFight(CustomDate::ServerNow() + TimeSpan::FromSeconds(90), Count());
    EXPECT_TRUE(screen->MayLeave());
    screen->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    EXPECT_EQ(calls, 0);
}

TEST_F(LoadingScreensTest, AlwaysLeavesAScreenOpen) {
    Screens().Open(Screens::LoadingScene);
    Open(First);
    // The loading scene is no place to return to. With nothing else opened before First, the main
    // screen has to take its place.
    Screens().OpenPreviousBundleScreen();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(LoadingScreensTest, ContinuesWhenTheServerIsBack) {
    INetworkService& network = HeldNetwork::Start();
    network.MaintenanceUntil = CustomDate::ServerNow() + TimeSpan::FromSeconds(5400);
    // Gives the page a title with a cross, so that its absence below is the work of the
    // maintenance screen.
    Open(First).ChangeCrossPanelTitle("Fighters");
    auto* screen = Screens().Open<MaintenanceScreen>(Screens::Social_Maintenance);
    screen->Init({&Screens(), [this] {
                      ++calls;
                      // Closes the very screen that is running this callback, which it has to
                      // survive.
                      Screens().CloseAllScreens(); // like the splash screen
                  }});
    EXPECT_TRUE(CredentialsManager::IsConnectionBlocked());
    EXPECT_EQ(Screens().CurrentTitleWithCross(), nullptr) << "the player can't go back";
    world.Run(30);
    EXPECT_EQ(calls, 0);
    screen->OnBack();
    EXPECT_EQ(Screens().CurrentScreen(), screen);

    // The end is moved to the present, and the screen must notice it by itself within 3 s and
    // report it once.
    network.MaintenanceUntil = CustomDate::ServerNow();
    world.Run(3);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(CredentialsManager::IsConnectionBlocked());
}

}
}
