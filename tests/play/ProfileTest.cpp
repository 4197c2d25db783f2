/*
 * Plays through the pages about managers as a player would, by clicking objects by name and
 * waiting for what should appear. One test buys a new avatar and checks the player's data; the
 * other goes from the ranking to another manager's profile and uses its buttons in turn. The order
 * matters, because each click needs the page that the step before has opened.
 */
#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "base/ui/ListRow.h"
#include "client/gym/visit/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/social/highscores/Screens.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

namespace tolvex {
namespace {

struct PlayedProfileTest : PlayedGame {};

TEST_F(PlayedProfileTest, ExplainsTheScoreAndChangesTheAvatar) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    Click("trophies");
    ASSERT_TRUE(StepUntil([&] { return IsShown("managerTotalScoreLabel"); }));
    world->Run(1);
    Photograph("score");
    Click("explanation");
    Photograph("score-explained");
    Click("change");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AvatarSelectionItem"); }));
    Photograph("avatars");
    // Both values are read before the purchase, because the waits below compare with them.
    const std::int32_t before = UserController::User()->SelectedAvatarID();
    const std::int64_t credits = UserController::UserEconomy().Tokens().Count;
    Click("AvatarSelectionItem");
    Click("chooseButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return UserController::User()->SelectedAvatarID() != before; }));
    // The balance may change later than the avatar, so it has its own wait, for exactly 25 less:
    // 500 would become 475.
    EXPECT_TRUE(StepUntil([&] { return UserController::UserEconomy().Tokens().Count == credits - 25; }));
}

TEST_F(PlayedProfileTest, OpensAProfileFromTheRanking) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ScreensManager::Instance().Open(Screens::Manager_HighScore_TopManager);
    ASSERT_TRUE(StepUntil([&] { return IsShown("HighScorePointsRow"); }));
    Photograph("ranking-managers");
    // Takes the first row of another manager, because the steps below befriend, block and visit
    // them. If there is only the player's own row, nothing is clicked and the next wait fails.
    for (const ui::ListRow* row : world->FindComponents<ui::ListRow>())
        if (row->Id() != UserController::User()->Id) {
            Click(row->Object());
            break;
        }
    ASSERT_TRUE(StepUntil([&] { return IsShown("managerNameLabel"); }));
    world->Run(1);
    Photograph("profile");

    // Waits for the message, hides it and gives it time to go, so that it can't cover the next
    // button. A failed ASSERT leaves only this lambda, and the test goes on.
    const auto close = [&](const std::string& text) {
        ASSERT_TRUE(StepUntil([&] { return Reads(text); })) << text;
        PopupSystem::Instance().HideMessagePopup();
        world->Run(0.4);
    };
    Click("shareButton");
    EXPECT_NE(Application::Get().clipboard.find("friend?userId="), std::string::npos);
    close(ScriptLocalization::DeepLink::LinkCopied);
    Click("addFriendButton");
    close(ScriptLocalization::Screens_Popup::friends_requestSent);
    for (const ui::Button* button : world->FindComponents<ui::Button>())
        if (button->Object().Name() == "addFriendButton")
            EXPECT_FALSE(button->Interactable()) << "one request is enough";

    // Writes to the manager, blocks them and unblocks them.
    Click("messageButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("blockButton"); }));
    Click("blockButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("unblockButton") && !IsShown("blockButton"); }));
    world->Run(0.4);
    Photograph("profile-ignored");
    Click("unblockButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("messageButton"); }));
    Click("visitButton");
    // Entering the other manager's gym gets a limit of its own, 60, in place of the default.
    EXPECT_TRUE(
        StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_GymVisit); }, 60));
}

}
}
