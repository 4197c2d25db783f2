#include "PlayedGame.h"
#include "base/ui/ListRow.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/startup/CredentialStorage.h"

namespace tolvex {
namespace {

struct PlayedProfileTest : PlayedGame {
    void EnterGym() {
        OpenWorld();
        CredentialStorage::Write("DeviceId", "veteran");
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
};

TEST_F(PlayedProfileTest, ShowsWhatTheScoreIsMadeOfAndChangesThePicture) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    Click("trophies");
    ASSERT_TRUE(StepUntil([&] { return IsShown("managerTotalScoreLabel"); }));
    world->Run(1);
    Photograph("score");
    Click("explanation");
    Photograph("score-explained");
    Click("change");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AvatarSelectionItem"); }));
    Photograph("avatars");
    const std::int32_t before = UserController::User()->SelectedAvatarID();
    const std::int64_t credits = UserController::UserEconomy().Tokens().Count;
    Click("AvatarSelectionItem");
    Click("chooseButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return UserController::User()->SelectedAvatarID() != before; }));
    EXPECT_TRUE(StepUntil([&] { return UserController::UserEconomy().Tokens().Count == credits - 25; }));
}

TEST_F(PlayedProfileTest, LooksAtSomebodyFromTheRanking) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ScreensManager::Instance().Open(VekScreen_Type::Manager_HighScore_TopManager);
    ASSERT_TRUE(StepUntil([&] { return IsShown("HighScoreGymFiller"); }));
    Photograph("ranking-managers");
    for (const ui::ListRow* row : world->FindComponents<ui::ListRow>())
        if (row->Id() != UserController::User()->Id) {
            Click(row->Object());
            break;
        }
    ASSERT_TRUE(StepUntil([&] { return IsShown("managerNameLabel"); }));
    world->Run(1);
    Photograph("profile");
    EXPECT_TRUE(IsShown("visitButton"));
    EXPECT_TRUE(IsShown("addFriendButton"));
}

}
}
