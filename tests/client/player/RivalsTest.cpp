#include "client/gym/Gym.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/OtherGame.h"

namespace tolvex {

namespace {

struct RivalsTest : GameClient {
    void Enter(const std::string& name) {
        Login(name);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
    }
    static FighterPointer FirstFighter() { return Gym::Current()->AllFighters().begin()->second; }
    static int FightsOf(const FighterSimpleDTO& fighter) {
        const auto [wins, draws, losses] = fighter.GetWDLCount();
        return wins + draws + losses;
    }
};

}

// Carries out what the test below asks for.
TEST_F(RivalsTest, DISABLED_TheChallenged) {
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        if (order == "enter") {
            Enter("rival");
            return std::to_string(FirstFighter()->ID());
        }
        // He asks the server for nothing: what he knows by now has been pushed.
        EXPECT_TRUE(StepUntil([&] { return FightsOf(*FirstFighter()->fighterSimpleDTO()) == std::stoi(order); }, 10));
        return std::to_string(FightsOf(*FirstFighter()->fighterSimpleDTO()));
    });
}

TEST_F(RivalsTest, AFightCountsOnceForBothPlayersAtOnce) {
    OtherGame rival(server, "RivalsTest.DISABLED_TheChallenged");
    const std::string answer = rival.Tell("enter");
    ASSERT_FALSE(answer.empty());
    const std::int64_t opponent = std::stoll(answer);
    Enter("challenger");
    const std::int64_t own = FirstFighter()->ID();
    const auto fight =
        Ask(Operations::FightOp,
            {.FightCategory = FightCategory::QuickFightFriendly, .FighterId = own, .OpponentId = opponent});
    ASSERT_TRUE(fight.Fight);
    EXPECT_EQ(fight.Fight->RedId, own);
    EXPECT_EQ(FightsOf(*FirstFighter()->fighterSimpleDTO()), 1);
    EXPECT_EQ(rival.Tell("1"), "1");

    const auto replay = Ask(Operations::FightDataOp, {.FightId = fight.Fight->Id});
    EXPECT_EQ(replay.Fight->Rounds.size(), fight.Fight->Rounds.size());
}

}
