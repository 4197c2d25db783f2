/*
 * Holds the same friendly fight on two servers, the second started anew and at a later time, and
 * compares the moves.
 */
#include "client/player/UserInfo.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

namespace tolvex {

namespace {

struct RepeatedFightTest : GameClient {
    // The moves of a fight between the player's first two fighters.
    std::vector<std::uint8_t> Fight() {
        Login("veteran");
        const auto own = Ask(Operations::FriendsFightersOp, {.UserIds = std::vector{UserController::User()->Id}});
        // Takes the first two fighters of the list, so the player must own at least two.
        const auto held = Ask(Operations::FightOp, {.FightCategory = FightCategory::QuickFightFriendly,
                                                    .FighterId = own.Fighters[0]->Id,
                                                    .OpponentId = own.Fighters[1]->Id});
        std::vector<std::uint8_t> moves;
        for (const auto& round : held.Fight->Rounds)
            for (const auto& step : round->FightSteps)
                moves.push_back(step->StorageMoveId);
        return moves;
    }
};

}

// Otherwise a test of a fight could fail once in a thousand runs.
TEST_F(RepeatedFightTest, ANewServerHoldsTheSameFightAtAnotherTime) {
    const std::vector<std::uint8_t> first = Fight();
    // Two empty lists would be equal too, so the fight must have real content.
    EXPECT_GT(first.size(), 10U);
    server.StartAnew(R"({"tutorialDone": true})");
    // Shifts the clock, so a fight that depended on the time would come out differently. Fight
    // logs in again by itself.
    Advance(100);
    EXPECT_EQ(Fight(), first);
}

}
