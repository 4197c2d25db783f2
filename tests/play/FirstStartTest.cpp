/*
 * Goes as a new player through the agreement and the guest login to the gym, then starts the game
 * again and checks that the same player enters without either.
 */
#include "PlayedGame.h"

#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"

namespace tolvex {
namespace {

using FirstStartTest = PlayedGame;

TEST_F(FirstStartTest, LeadsFromAnEmptyFolderToTheGymAndOpensItDirectlyNextTime) {
    window.width = 1024; // the narrowest supported window
    window.height = 768;
    Start();
    ASSERT_TRUE(StepUntil([&] { return IsShown("UserAgreementPopup"); }));
    Photograph("agreement");
    Click("yourData");
    Photograph("your-data");
    Press(Key::Escape);
    Click("terms");
    EXPECT_TRUE(Reads("What you may not do"));
    Photograph("terms");
    Press(Key::Escape);
    Press(Key::Escape); // the agreement can't be skipped; the key only offers to quit
    ASSERT_TRUE(IsShown("UserAgreementPopup"));
    Photograph("quit");
    Click("cancelButton");
    Click("accept");
    ASSERT_TRUE(StepUntil([&] { return IsShown("SelectLoginTypePopup"); }));
    Photograph("login");
    Click("guestButton");
    Photograph("splash");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Photograph("hub");
    EXPECT_FALSE(UserController::User()->ManagerName.empty());
    EXPECT_GT(UserController::UserEconomy().Gold().Count, 0);
    // The ID is copied, so it outlasts the user of the first start.
    const auto player = UserController::User()->Id;

    // Nothing is answered this time: the accepted agreement and the guest login have to be
    // remembered.
    Start();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(UserController::User()->Id, player);
}

}
}
