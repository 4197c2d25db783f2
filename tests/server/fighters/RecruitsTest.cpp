/*
 * Checks how a gym gets new fighters and changes their looks: by contract with a candidate, by a
 * promised bonus fighter, and by paid changes of name and clothes. The fixture opens a world with
 * a manager who has two fighters and room for a third. Contract builds a request the server should
 * accept, and the tests spoil or alter it to see what is refused. Credits and the team are read
 * again after the requests to see what they really changed.
 */
#include "server/fighters/Recruits.h"

#include "base/core/Process.h"
#include "server/fighters/Roster.h"
#include "server/people/Schooling.h"
#include "server/player/Bonuses.h"
#include "server/player/Wallet.h"
#include "server/player/Wardrobe.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Recruiting.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/StoredWorld.h"

#include <functional>

namespace tolvex::server {
namespace {

// A shirt this manager hasn't unlocked; both the contract and the new look are refused with it
// until it is bought.
constexpr std::int32_t foreignShirt = 5019;

struct RecruitsTest : StoredWorld {
    std::int64_t manager = 0;

    RecruitsTest() {
        Open();
        manager = AddManager("recruiterGuest");
    }
    static std::uint8_t ClassOf(float weight) {
        return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), weight);
    }
    // Returns copies, so that tests can look at the fighters after the transaction has ended.
    std::vector<Fighter> Team() {
        std::vector<Fighter> team;
        Transact([&](Transaction& tx) {
            for (const Fighter* one : Roster::All(tx.PlayerOf(manager)))
                team.push_back(*one);
        });
        return team;
    }
    std::int32_t Credits() { return Owned(manager, CurrencyType::Credits); }
    RecordList<RecruitableFighterDTO> Candidates() { return Ask(manager, Operations::RefreshRecruitsOp, {}).Fighters; }
    // A contract for a candidate in whose class the gym has no fighter.
    RecruitFighterRequest Contract() {
        // Goes through the candidates in order and takes the first whose weight class differs from
        // that of each fighter in the team. Classes are compared, not weights, since two different
        // weights can fall into the same class.
        for (const auto& candidate : Candidates()) {
            bool isFirst = true;
            for (const Fighter& one : Team())
                isFirst = isFirst && ClassOf(one.Info->Weight) != ClassOf(candidate->Weight);
            if (!isFirst) continue;
            // The skills add up to 40 points: 18 + 10 + 8 + 4. Clothes and colours are the
            // candidate's own.
            return {.Id = candidate->Id,
                    .CityId = candidate->CityId,
                    .FirstName = "Odalric",
                    .LastName = "Pemberton",
                    .CustomisationAssetIds = candidate->CustomisationAssetIds,
                    .CustomAssetColors = candidate->CustomAssetColors,
                    .Skills = {{9, 18}, {1, 10}, {7, 8}, {10, 4}},
                    .FighterBackgroundId = 1};
        }
        // Stops a test whose premise is missing, instead of sending an empty contract that would
        // be refused for another reason.
        throw std::logic_error("Nobody can be signed.");
    }
};

TEST_F(RecruitsTest, SignsOnlyValidContracts) {
    const RecruitFighterRequest good = Contract();
    // Each entry spoils one thing in an otherwise good contract. A 19 for skill 9 makes 41 points
    // instead of 40, while 40 points in skill 4 have the right sum but the wrong place.
    const std::pair<const char*, std::function<void(RecruitFighterRequest&)>> bad[]{
        {"nobody", [](auto& request) { request.Id = 999; }},
        {"no name", [](auto& request) { request.LastName = " "; }},
        {"too many points", [](auto& request) { request.Skills[9] = 19; }},
        {"points where the fighter gets none", [](auto& request) { request.Skills = {{4, 40}}; }},
        {"somebody else's shirt", [](auto& request) { request.CustomisationAssetIds.push_back(foreignShirt); }},
        {"no such past", [](auto& request) { request.FighterBackgroundId = 99; }},
    };
    for (const auto& [what, spoil] : bad) {
        // A fresh copy for each case, so that the faults don't add up.
        RecruitFighterRequest request = good;
        spoil(request);
        EXPECT_THROW(Ask(manager, Operations::RecruitFighterOp, request), Refusal) << what;
    }
    // The unspoiled contract is accepted after all the refusals, which shows that they were due to
    // the faults and left the candidate available.
    const std::int64_t id = Ask(manager, Operations::RecruitFighterOp, good).FighterId;
    const auto team = Team();
    ASSERT_EQ(team.size(), 3U);
    EXPECT_EQ(team.back().Id, id);
    EXPECT_EQ(team.back().Info->LastName, "Pemberton");
    EXPECT_EQ(team.back().SumSkills, 40);
    // This contract is valid in itself, for a candidate of yet another class; only the number of
    // fighters stands against it.
    EXPECT_THROW(Ask(manager, Operations::RecruitFighterOp, Contract()), Refusal) << "the gym has three beds";
}

TEST_F(RecruitsTest, TheUsualGamePlanFollowsTheSkills) {
    constexpr std::uint8_t punches = 3, highKicks = 17;
    std::int64_t fighter = 0;
    // Asks the server for a plan as the player would see it and turns it into a map from tactic to
    // priority. It reads the variable fighter when called, so that must be set first.
    const auto plan = [&](const char* name = "Default") {
        const auto shown = Ask(manager, Operations::FighterAdditionalOp, {.FighterIds = {fighter}});
        Schooling::Plan plan;
        for (const auto& tactic : shown.Fighters.front().FighterTactics.At(name))
            plan[tactic->StorageTacticId] = tactic->Priority;
        return plan;
    };
    RecruitFighterRequest request = Contract();
    request.Skills = {{2, 25}, {9, 15}}; // punches and takedowns
    request.FighterBackgroundId = 0;
    fighter = Ask(manager, Operations::RecruitFighterOp, request).FighterId;
    EXPECT_GT(plan()[punches], 5);
    EXPECT_EQ(plan()[highKicks], 0);
    // The player only chooses the aggressive approach, but not for the league.
    UpdateFighterTacticRequest change{.FighterId = fighter, .Gameplan = "Arena"};
    // Sends the server's own proposal back unchanged as the arena plan. This must not count as a
    // choice, or the points couldn't follow the skills later.
    for (const auto& [tactic, points] : plan())
        change.Tactics.Set(tactic, points);
    Ask(manager, Operations::UpdateFighterTacticOp, change);
    change.Gameplan = "Default";
    // Only these two values differ from the proposal, and only in the default plan.
    change.Tactics.Set(1, std::uint8_t{1});
    change.Tactics.Set(18, std::uint8_t{0});
    Ask(manager, Operations::UpdateFighterTacticOp, change);
    // The fighter learns other skills without a request, so that both plans have to be worked out
    // anew.
    Transact([&](Transaction& tx) { tx.Change<Fighter>(fighter)->Teach({{15, 20}, {16, 20}}); });
    EXPECT_EQ(plan()[1], 1);
    EXPECT_EQ(plan("Arena")[1], 0);
    for (const char* name : {"Default", "Arena"}) {
        // The points move from punches to high kicks in both plans, although both had been sent by
        // the player. Only the approach chosen above stays, and only where it was chosen.
        EXPECT_EQ(plan(name)[punches], 0) << name;
        EXPECT_GT(plan(name)[highKicks], 4) << name;
    }
}

TEST_F(RecruitsTest, CandidatesStayUntilNewOnesArePaidFor) {
    const std::int64_t first = Candidates().front()->Id;
    // Asking again brings the same people; the tests that call Candidates twice rely on this.
    EXPECT_EQ(Candidates().front()->Id, first);
    const std::int32_t credits = Credits();
    const auto others = Ask(manager, Operations::ForceRefreshRecruitsOp, {.SpentCredits = true}).Fighters;
    EXPECT_GT(others.front()->Id, first);
    EXPECT_EQ(Credits(), credits - 10);
    // No ad was watched before this, so the claim alone must not bring new candidates.
    EXPECT_THROW(Ask(manager, Operations::ForceRefreshRecruitsOp, {.WatchedAd = true}), Refusal);
}

// Contracts pass these clothes on to the new fighter, so one with a price would be had for
// nothing.
TEST_F(RecruitsTest, CandidatesBringNoClothesForCredits) {
    for (const auto& candidate : Candidates())
        for (const std::int32_t asset : candidate->CustomisationAssetIds)
            EXPECT_EQ(Process::Get<Wardrobe>().Find(asset)->CreditPrice, 0) << asset;
}

TEST_F(RecruitsTest, ANewLookCostsOnlyWhatChanged) {
    // Team returns a temporary, so the fighter is copied before info refers to it.
    const Fighter fighter = Team().front();
    const FighterInfoDTO& info = *fighter.Info;
    UpdateFighterCustomizationRequest request{.FighterId = fighter.Id,
                                              .FirstName = info.FirstName,
                                              .LastName = info.LastName,
                                              .AssetIds = info.AssetIds,
                                              .Colors = info.AssetColors,
                                              .CityId = info.CityId};
    // Enough for all the purchases below, so that no refusal is due to an empty purse.
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, 1000}}); });
    const std::int32_t credits = Credits();
    Ask(manager, Operations::UpdateFighterCustomizationOp, request);
    // A request that repeats the present look is accepted and costs nothing.
    EXPECT_EQ(Credits(), credits);
    request.LastName = "Pemberton";
    Ask(manager, Operations::UpdateFighterCustomizationOp, request);
    EXPECT_EQ(Credits(), credits - 50);
    EXPECT_EQ(Team().front().Info->LastName, "Pemberton");

    request.AssetIds.push_back(foreignShirt);
    EXPECT_THROW(Ask(manager, Operations::UpdateFighterCustomizationOp, request), Refusal);
    Ask(manager, Operations::UnlockCustomizationItemsOp, {.AssetIds = {foreignShirt}});
    // 50 for the name and 60 for the shirt. The refused request in between must not have cost
    // anything either.
    EXPECT_EQ(Credits(), credits - 110);
    Ask(manager, Operations::UpdateFighterCustomizationOp, request);
    // Putting on the unlocked shirt is free, as it has been paid for already.
    EXPECT_EQ(Credits(), credits - 110);
}

TEST_F(RecruitsTest, ThePromisedFighterComesOnceAndInTheirOwnClothes) {
    // Serves only to find a candidate whose class is still empty. A contract has no weight, so
    // that is looked up among the candidates by id.
    const RecruitFighterRequest like = Contract();
    float weight = 0;
    for (const auto& candidate : Candidates())
        if (candidate->Id == like.Id) weight = candidate->Weight;
    // The class decides the gender, so that the request doesn't contradict its own weight.
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(ClassOf(weight));
    const ClaimBonusFighterRequest request{.Age = 25,
                                           .CityId = like.CityId,
                                           .FirstName = "Odalric",
                                           .Height = 180,
                                           .LastName = "Pemberton",
                                           .Weight = weight,
                                           .Gender = row->GenderGroupId,
                                           .SkinType = 1,
                                           .AssetIds = std::vector{5226, 5227},
                                           .Skills = {{9, 144}, {1, 80}, {7, 64}, {10, 32}},
                                           .FighterBackgroundId = 1};
    EXPECT_THROW(Ask(manager, Operations::ClaimBonusFighterOp, request), Refusal) << "no fighter was promised";
    Transact([&](Transaction& tx) { Bonuses::PromiseFighter(tx.PlayerOf(manager)); });
    // Differs from the good request only in weight, which puts the fighter into a class the gym
    // already has. The promise is still open afterwards, as the next request shows.
    ClaimBonusFighterRequest another = request;
    another.Weight = Team().front().Info->Weight;
    EXPECT_THROW(Ask(manager, Operations::ClaimBonusFighterOp, another), Refusal) << "other weight classes are empty";
    Ask(manager, Operations::ClaimBonusFighterOp, request);
    // 144 + 80 + 64 + 32, eight times the points of an ordinary contract.
    EXPECT_EQ(Team().back().SumSkills, 320);
    EXPECT_EQ(Team().back().Info->AssetIds, request.AssetIds);
    Transact([&](Transaction& tx) { Bonuses::PromiseFighter(tx.PlayerOf(manager)); });
    EXPECT_THROW(Ask(manager, Operations::ClaimBonusFighterOp, request), Refusal) << "only once per player";
}
}
}
