#include "PlayedGame.h"
#include "base/ui/ListRow.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"

namespace tolvex {
namespace {

struct PlayedFightTest : PlayedGame {
    void EnterGym() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // The fights of the first fighter in the list that is shown, from now on.
    void Decide(bool wins) {
        std::int64_t fighter = 0;
        for (const ui::ListRow* row : world->FindComponents<ui::ListRow>())
            if (row->Object().Name() == "RosterFighterInformation" && row->Index() == 0) fighter = row->Id();
        Pull(R"({"fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": )" + (wins ? "true" : "false") +
             "}}");
    }
    static std::int32_t CampaignCoins() {
        return static_cast<std::int32_t>(
            UserController::UserEconomy().GetCurrencyItem(CurrencyType::CampaignCoins).Count);
    }
    void OpenCampaign() {
        Click("campaign");
        ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    }
    // From the hub to somebody who is found for his first fighter.
    void FindOpponent(bool wins) {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Quick_FightOpponentTypeSelect); }));
        Click("quickFight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        Decide(wins);
        Click("RosterFighterInformation");
        ASSERT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); }, 20));
    }
    void Watch() {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Versus); }));
    }
    void SkipToResult() {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
        Click("exitFight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Result); }));
    }
    void LeaveArena() {
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Breakdown); }));
        Click("readyButton");
    }
};

TEST_F(PlayedFightTest, LeadsFromTheHubIntoTheArenaAndBack) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    Photograph("fight-kinds");
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Photograph("fight-found");
    ASSERT_NO_FATAL_FAILURE(Watch());
    Photograph("fight-versus");
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    Photograph("fight-result");
    EXPECT_TRUE(Reads("Winner"));
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(World::Current().GetTime().Scale(), 1);
}

TEST_F(PlayedFightTest, ClimbsTheCampaignStepByStep) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    Photograph("campaign");
    Click("fightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Decide(true);
    Click("RosterFighterInformation");
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Versus); }));
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsShown("victoryStage"); }));
    Photograph("campaign-won");
    ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    EXPECT_TRUE(Reads("Stage 2"));
    EXPECT_EQ(CampaignCoins(), 2);
    Photograph("campaign-next");

    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(CampaignCoins(), 2);
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    EXPECT_TRUE(Reads("Stage 2"));
    EXPECT_FALSE(IsShown("victoryStage")) << "it was celebrated";
}

TEST_F(PlayedFightTest, WhoHasLostIsOfferedARematch) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(false));
    ASSERT_NO_FATAL_FAILURE(Watch());
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    EXPECT_TRUE(Reads("Defeat"));
    ASSERT_TRUE(IsShown("rematchButton"));
    Click("rematchButton");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Versus); }));
}

}
}
