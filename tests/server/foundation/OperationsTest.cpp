/*
 * Compares the list of operations with the table of handlers, and checks what players get if they
 * send an operation again because its response was lost. The stored responses are tested directly
 * on the Store; the repeated actions go through AnswerOnce with the real handlers. Both of these
 * tests use a stored world.
 */
#include "server/foundation/Operations.h"
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/fights/Matchmaking.h"
#include "server/gym/Gym.h"
#include "server/tables/Fight.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

#include <gmock/gmock.h>

namespace tolvex::server {

// Fails if a new operation has no handler, or an old one has lost it. docs/add-an-operation.md explains the exceptions.
TEST(OperationsTest, OnlyOperationsThatTheGameNeverRequestsHaveNoHandler) {
    std::vector<std::string> unanswered;
    for (const BaseOperation* operation : BaseOperation::All())
        if (!OperationTable::Find(operation->Code())) unanswered.push_back(operation->CodeName());
    // Works in both directions: an operation without a handler that isn't listed fails, and so
    // does a listed one that has got a handler.
    EXPECT_THAT(unanswered,
                testing::UnorderedElementsAre(
                    "SyncStorage", "GetFromStash", "CollectCampaignStageReward", "ReadDisciplineScroll",
                    "ClaimCareerFundReward", "CollectArenaEloMilestoneRewards", "StartAscensionRun",
                    "AbandonAscensionRun", "ClaimAscensionRunReward", "GetAscensionRun", "ClaimAscensionFighterPackage",
                    "RegisterPromotion", "CheckIndividualPackages", "BrightSDKJoin", "DeletePrivateChat"));
}

TEST_F(StoredWorld, OthersDontDisplaceTheResponseThatAPlayerHasLost) {
    Open();
    Store& store = server->GetStore();
    const std::int32_t now = server->CustomNow();
    store.GetDatabase().InTransaction([&] {
        store.KeepAnswer("annGuest", "purchase", "paid", 0, now);
        // Thousands of responses to another login, all newer, must not push out the one that is
        // still waiting to be read.
        for (int i = 0; i < 6000; ++i)
            store.KeepAnswer("benGuest", std::to_string(i), "", 0, now + minute);
        EXPECT_EQ(store.FindAnswer("annGuest", "purchase"), "paid");
        // FindAnswer is given no time, so old responses have to go when a new one is kept. Two
        // days are enough for that.
        store.KeepAnswer("benGuest", "two days later", "", 0, now + 2 * day);
        EXPECT_FALSE(store.FindAnswer("annGuest", "purchase")) << "responses fill the disk";
    });
}

// The response to the first try got lost, and the player has done something else since. The second try is refused for
// what the first one has changed: the trainer is hired, the item is sold, the fighter is tired.
TEST_F(StoredWorld, PlayersReadThatTheirFirstTryWorked) {
    Open();
    const std::int64_t player = AddManager("veteranGuest"), other = AddManager("otherGuest");
    FightRequest fight{.FightCategory = FightCategory::QuickFightUnranked};
    Transact([&](Transaction& tx) {
        const Fighter& own = *Roster::All(tx.PlayerOf(player)).front();
        fight.FighterId = own.Id;
        fight.OpponentId = Roster::AddFighter(tx.PlayerOf(other), own.WeightClass, 500).Id;
        // Written by hand as if this opponent had just been found for the fighter, because the
        // test fights without searching first.
        tx.PlayerOf(player).Get<MatchmakingState>() = {
            .LastOpponent = fight.OpponentId, .Fighter = own.Id, .Category = fight.FightCategory};
    });
    // Sets the outcome of the last fight between the two, whatever it really was. They must have
    // fought before, or there is no score to change. The opponent may be on either side of the
    // pair, so both columns are compared with the same parameter.
    const auto setLastWinner = [&](std::int64_t winner) {
        Transact([&](Transaction& tx) {
            const auto* score = tx.ReadFirst<PairScore>("WHERE FirstId = ?1 OR SecondId = ?1", fight.OpponentId);
            tx.Change<PairScore>(score->Id)->LastWinnerId = winner;
        });
    };
    // Carries out the operation's handler under the given request ID and turns a refusal into its
    // code. The same ID with `triesAgain` stands for a repeated request, a new ID for a new
    // action.
    const auto send = [&](const BaseOperation& operation, const auto& request, const std::string& id, bool triesAgain) {
        const auto carryOut = [&](Transaction& tx) {
            (*OperationTable::Find(operation.Code()))(tx.PlayerOf(player),
                                                      ServerOperationMapper::ToDictionary(request));
            return std::string("done");
        };
        try {
            server->AnswerOnce("veteran", id, INT32_MAX, carryOut, {.manager = player, .triesAgain = triesAgain});
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        return CustomErrorCode::Ok;
    };
    int presses = 0;
    // Sends the request three times: the first works, the repetition learns that it is already
    // done, and the same request as a new action gets the ordinary refusal. The last one shows
    // that AlreadyDone isn't given for just any refused request.
    const auto press = [&](const BaseOperation& operation, const auto& request, const auto& meanwhile) {
        SCOPED_TRACE(operation.CodeName());
        const std::string id = std::to_string(++presses);
        EXPECT_EQ(send(operation, request, id, false), CustomErrorCode::Ok);
        meanwhile();
        EXPECT_EQ(send(operation, request, id, true), CustomErrorCode::AlreadyDone);
        const CustomErrorCode reason = send(operation, request, id + " is a new action", false);
        EXPECT_TRUE(reason != CustomErrorCode::Ok && reason != CustomErrorCode::AlreadyDone);
    };
    const auto nothing = [] {};
    press(Operations::HireGymTrainerOp, HireGymTrainerRequest{.StorageTrainerId = 1}, nothing);
    const std::int64_t item =
        Transact([&](Transaction& tx) { return tx.PlayerOf(player).Get<GymState>().Items.back().Id; });
    press(Operations::SellGymItemOp, SellGymItemRequest{.GymItemId = item}, nothing);
    press(Operations::FightOp, fight, nothing);
    // The rematch is asked for after a defeat. Once it is fought, the player's own fighter is made
    // the winner, so the later tries are refused however the fight really ended.
    setLastWinner(fight.OpponentId);
    fight.IsRematch = true;
    press(Operations::FightOp, fight, [&] { setLastWinner(fight.FighterId); });
}

}
