#include "PlayedGame.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"

namespace tolvex {
namespace {

struct PlayedFightTest : PlayedGame {
    void EnterGym() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // The fights of the player's first fighter from now on.
    void Decide(bool wins) {
        const std::int64_t fighter = Gym::Current()->OwnedFighters().front()->ID();
        Pull(R"({"fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": )" + (wins ? "true" : "false") +
             "}}");
    }
    // From the hub to somebody who is found for his first fighter.
    void FindOpponent() {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Quick_FightOpponentTypeSelect); }));
        Click("quickFight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        Click("RosterFighterInformation");
        Photograph("fight-chosen");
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
    ASSERT_NO_FATAL_FAILURE(Decide(true));
    Photograph("fight-kinds");
    ASSERT_NO_FATAL_FAILURE(FindOpponent());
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

TEST_F(PlayedFightTest, WhoHasLostIsOfferedARematch) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(Decide(false));
    ASSERT_NO_FATAL_FAILURE(FindOpponent());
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
