/*
 * Plays one ranked fight between two game clients on one server and checks that both see it
 * counted a single time. The test drives its own client and sends text orders to a second one,
 * where the handler in TheChallenged carries them out and answers with text. Both sides log in,
 * register their champion and read scores through the same fixture. Both must be registered before
 * the championship turn passes, and the scores are read before the fight to have something to
 * compare with.
 */
#include "base/core/ServerDateTime.h"
#include "client/arena/GrandChampionship.h"
#include "client/gym/Gym.h"
#include "client/player/GameMoments.h"
#include "client/player/UserInfo.h"
#include "shared/messages/Arena.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/OtherGame.h"

#include <map>

namespace tolvex {

namespace {

struct RivalsTest : GameClient {
    void Enter(const std::string& name) {
        Login(name);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        Ask(Operations::ChangeGcRegistrationOp, {.FighterId = Champion()->ID(), .IsRegistered = true});
    }
    // Only these two players have a champion in this class.
    static FighterPointer Champion() {
        constexpr std::uint8_t heavyweight = 8;
        // The list must not be empty here, because front() has no defined result then.
        return GrandChampionship::GetGrandChampionFighters(heavyweight).front();
    }
    void AwaitTurn() {
        // The extra minute carries the clock past the turn: with 90 seconds left it advances by
        // 150.
        Advance(static_cast<int>(ServerDateTime::LeftUntil(GrandChampionship::NextTurn()).TotalSeconds()) + 60);
    }
    static int FightsOf(const FighterSimpleDTO& fighter) {
        const auto [wins, draws, losses] = fighter.GetWDLCount();
        return wins + draws + losses;
    }
    std::map<std::int64_t, std::int32_t> ScoresOfManagers() {
        std::map<std::int64_t, std::int32_t> scores;
        for (const auto& entry :
             Ask(Operations::GetHighscoresOp, {.TakeCount = 20, .Type = HighscoreType::TopManagers}).List)
            scores[entry->Id] = entry->Score;
        return scores;
    }
};

}

// Executes the orders of the test below.
OTHER_GAME(RivalsTest, TheChallenged) {
    // An order is either "enter", "score of " with a manager's id, or the number of fights to wait
    // for.
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        if (order == "enter") {
            Enter("veteran-rival");
            return std::to_string(Champion()->ID());
        }
        // The prefix has nine characters, so "score of 42" leaves "42".
        if (order.starts_with("score of ")) return std::to_string(ScoresOfManagers().at(std::stoll(order.substr(9))));
        // This game sends no requests: it only knows what the server has pushed.
        EXPECT_TRUE(StepUntil([&] { return FightsOf(*Champion()->fighterSimpleDTO()) == std::stoi(order); }, 10));
        // The real count goes back even after a timeout, so the asking side fails with the number
        // it got.
        return std::to_string(FightsOf(*Champion()->fighterSimpleDTO()));
    });
}

TEST_F(RivalsTest, AFightCountsOnceAndImmediatelyForBothPlayers) {
    Pull(R"({"managers": 0})"); // so that the two find each other
    login = "veteran";
    SyncTime();
    // No championship may begin while the two enter.
    while (GrandChampionship::IsGrandChampionshipOngoing() ||
           ServerDateTime::LeftUntil(GrandChampionship::NextTurn()) < TimeSpan::FromHours(1))
        AwaitTurn();
    OtherGame rival(server, "RivalsTest.TheChallenged");
    const std::string answer = rival.Tell("enter");
    // An empty answer would make stoll throw, so the test stops here instead.
    ASSERT_FALSE(answer.empty());
    const std::int64_t opponent = std::stoll(answer);
    Enter("veteran");
    AwaitTurn();
    const std::int64_t own = Champion()->ID();
    const std::int64_t self = UserController::User()->Id;
    const auto before = ScoresOfManagers();
    ASSERT_EQ(before.size(), 2U);

    constexpr auto ranked = FightCategory::QuickFightRanked;
    const auto found = Ask(Operations::GetFighterOpponentOp, {.FightCategory = ranked, .FighterId = own});
    ASSERT_NE(found.FightOpponent->UserId, self);
    ASSERT_TRUE(before.contains(found.FightOpponent->UserId.value()));
    ASSERT_EQ(found.FightOpponent->Id, opponent);
    // The answer is cut off, so the game sends the request again.
    Pull(R"({"path": "GameRequest/Fight", "times": 1, "sentPart": 0.5, "fight": {"wins": true, "fighter": )" +
         std::to_string(own) + "}}");
    const auto fight = Ask(Operations::FightOp, {.FightCategory = ranked, .FighterId = own, .OpponentId = opponent});
    ASSERT_TRUE(fight.Fight);
    EXPECT_EQ(fight.Fight->RedId, own);
    // A 2 would mean that the repeated request was played as a second fight.
    EXPECT_EQ(FightsOf(*Champion()->fighterSimpleDTO()), 1);
    EXPECT_EQ(rival.Tell("1"), "1");
    const std::int32_t now = ScoresOfManagers().at(self);
    EXPECT_GT(now, before.at(self));
    // Each client asks for itself, so this shows that both get the same new score.
    EXPECT_EQ(rival.Tell("score of " + std::to_string(self)), std::to_string(now));

    const auto replay = Ask(Operations::FightDataOp, {.FightId = fight.Fight->Id});
    EXPECT_EQ(replay.Fight->Rounds.size(), fight.Fight->Rounds.size());
}

}
