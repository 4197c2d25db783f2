/*
 * Checks what can happen to a fighter in a gym: belts, clothes, training, levels, game plans,
 * talents, stamina, weight class and removal. The fixture opens a world, adds an experienced
 * manager and remembers one fighter, whom most tests use. They bring that fighter into a state
 * with Change, which skips the checks of the requests, then send a request as a player would and
 * read the result with Now. The ids in manager and fighter are all that is kept between
 * transactions, and some tests point fighter at another one.
 */
#include "server/fighters/Roster.h"

#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "server/foundation/Adds.h"
#include "server/gym/Gym.h"
#include "server/player/Wallet.h"
#include "server/store/Ranking.h"
#include "server/store/Table.h"
#include "server/tournaments/Trees.h"
#include "server/training/Training.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "support/StoredWorld.h"

#include <gmock/gmock.h>
#include <map>

namespace tolvex::server {
namespace {

// An experienced manager and the best of their nine fighters.
struct RosterTest : StoredWorld {
    std::int64_t manager = 0;
    std::int64_t fighter = 0;

    RosterTest() {
        Open();
        manager = AddManager("veteran");
        Transact([&](Transaction& tx) {
            // Each round overwrites the id, so the last fighter in the order of Roster::All
            // remains.
            for (const Fighter* one : Roster::All(tx.PlayerOf(manager)))
                fighter = one->Id;
        });
    }
    // Reads the stored fighter anew at each call and returns a copy. A value kept from before a
    // request therefore doesn't change with it.
    Fighter Now() {
        return Transact([&](Transaction& tx) { return *tx.Read<Fighter>(fighter); });
    }
    // Gives direct access to player and fighter in one transaction. No rule is checked here, so a
    // test can set up states that no request would allow.
    void Change(const std::function<void(Player&, Fighter&)>& change) {
        Transact([&](Transaction& tx) { change(tx.PlayerOf(manager), *tx.Change<Fighter>(fighter)); });
    }
    // With any suitable machine and trainer.
    StartTrainingRequest PlanFor(std::uint8_t skill) {
        // Looks only at machines that have a place in the gym and at trainers who can teach the
        // skill. If several fit, the last one wins; if none does, the field keeps its initial
        // value and the request will hardly be accepted.
        StartTrainingRequest plan{.FighterId = fighter, .SkillId = skill, .Multiplier = 1};
        Change([&](Player& player, Fighter&) {
            for (const GymItemDTO& item : player.Get<GymState>().Items)
                if (item.PositionX &&
                    std::ranges::count(Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId)->TrainingTypeIds, skill) >
                        0)
                    plan.GymItemId = item.Id;
            for (const GymTrainerDTO& trainer : player.Get<GymState>().Trainers)
                if (Storage::GetGrid<TrainerGSI>()->Get(trainer.StorageTrainerId)->TrainingSkillIdPoint.Find(skill))
                    plan.StorageTrainerId = trainer.StorageTrainerId;
        });
        return plan;
    }
    // Takes plain ints so that the tests can write short lists, and narrows them here. The plan is
    // for the arena unless a test changes the name.
    UpdateFighterTacticRequest PlanWith(std::initializer_list<std::pair<int, int>> points) {
        UpdateFighterTacticRequest request;
        request.FighterId = fighter;
        request.Gameplan = "Arena";
        for (const auto& [tactic, value] : points)
            request.Tactics.Set(static_cast<std::uint8_t>(tactic), static_cast<std::uint8_t>(value));
        return request;
    }
};

TEST_F(RosterTest, BeltsAreCountedByKindAndShownOnTheFighter) {
    using enum FightCategory;
    Change([](Player&, Fighter& one) {
        // Two kinds in mixed order: the second club belt has to be added to the first although
        // another kind was won in between.
        for (const FightCategory kind : {FightClub, QuickFightRanked, FightClub})
            one.Award({.FightCategory = kind});
    });
    std::map<FightCategory, std::int32_t> wins;
    for (const FighterTournamentTierStatisticDTO& belts : Now().TournamentStatistics)
        wins[belts.TournamentFightCategory] += belts.TournamentTierWins;
    EXPECT_EQ(wins, (std::map<FightCategory, std::int32_t>{{FightClub, 2}, {QuickFightRanked, 1}}));
    EXPECT_EQ(Now().Info->LatestFighterTournamentWin.size(), 2U) << "the newest of each kind";
    Change([](Player&, Fighter& one) { one.LoseTitle(QuickFightRanked); });
    // Losing the title takes the belt off the fighter's display but not out of the count of wins.
    EXPECT_EQ(Now().BeltsOf(QuickFightRanked), 1);
    ASSERT_EQ(Now().Info->LatestFighterTournamentWin.size(), 1U);
    EXPECT_EQ(Now().Info->LatestFighterTournamentWin.front()->FightCategory, FightClub);
}

TEST_F(RosterTest, AFighterCanPutOnAgainWhatTheyHaveTakenOff) {
    constexpr std::int32_t shorts = 5002; // they came with the fighter
    // Set directly, so that these shorts are all the fighter wears and no purchase is recorded.
    Change([](Player&, Fighter& one) { one.Info->AssetIds = {shorts}; });
    const auto wear = [&](std::vector<std::int32_t> clothes) {
        const FighterInfoDTO info = *Now().Info;
        Ask(manager, Operations::UpdateFighterCustomizationOp,
            {.FighterId = fighter,
             .FirstName = info.FirstName,
             .LastName = info.LastName,
             .AssetIds = clothes,
             .CityId = info.CityId});
    };
    wear({});
    // Nothing is unlocked between the two requests. If only the clothes worn at present counted as
    // owned, this would be refused.
    wear({shorts});
    EXPECT_EQ(Now().Info->AssetIds, std::vector{shorts});
}

// With one at each level, fighters would train cheap skills from the start again and again.
TEST_F(RosterTest, EveryFifthLevelBringsAFreeReset) {
    // Both sums start at zero, so that the fighter climbs from the bottom and each level is
    // reached once.
    Change([](Player&, Fighter& one) { one.SumSkills = one.MaxSumSkills = 0; });
    for (std::uint8_t level = 2; level <= 11; ++level)
        Change([&](Player& player, Fighter& one) {
            // Without this, the reset granted at level 5 would still be there at level 6 and look
            // like a new one.
            one.FreeFighterResetExpireDate.reset();
            // For level 5 this takes the points of level 4. Rise must then grant a reset, but not
            // in the rounds before and after.
            one.SumSkills = FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(level - 1));
            Roster::Rise(player, one);
            EXPECT_EQ(one.FreeFighterResetExpireDate.has_value(), level % 5 == 0) << "level " << int{level};
        });
}

TEST_F(RosterTest, ResetSkillPointsCanBeSpentAgain) {
    const Fighter before = Now();
    constexpr std::uint8_t punches = 2;
    // What the reset has to give back; compared below with the unassigned points.
    const std::int32_t held = before.Skills.At(punches);
    ResetFighterSkillsRequest reset;
    reset.FighterId = fighter;
    // No skill is named yet, which makes this a request to reset all of them.
    EXPECT_THROW(Ask(manager, Operations::ResetFighterSkillsOp, reset), Refusal) << "a full reset is only a gift";
    reset.StorageSkillId = punches;
    // Sets both the state of the fighter and the list of trainings, since the two have to agree.
    const auto train = [&](std::int16_t skill) {
        Change([&](Player& player, Fighter& one) {
            one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Training);
            player.Get<TrainingState>().Trainings = {TrainingDTO{.FighterId = fighter, .SKillId = skill}};
        });
    };
    train(punches);
    EXPECT_THROW(Ask(manager, Operations::ResetFighterSkillsOp, reset), Refusal) << "the skill is being trained";
    // Training another skill doesn't stand in the way, so the same request now succeeds.
    train(punches + 1);
    Ask(manager, Operations::ResetFighterSkillsOp, reset);
    // Ends the made-up training. Otherwise the next refusal could be due to it and not to the
    // empty skill.
    Change([&](Player& player, Fighter& one) {
        one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
        player.Get<TrainingState>().Trainings.clear();
    });
    EXPECT_EQ(Now().Skills.At(punches), 0);
    EXPECT_THROW(Ask(manager, Operations::ResetFighterSkillsOp, reset), Refusal) << "it would be paid for nothing";
    EXPECT_EQ(Now().UnassignedFighterSkillPoints, held);
    EXPECT_EQ(Now().MaxSumSkills, before.MaxSumSkills) << "the level stays";
    // The profile shows the highest sum ever reached, not what is left after the reset.
    EXPECT_EQ(Ask(manager, Operations::FighterProfileInfoOp, {.FighterId = fighter}).SkillPoints, before.MaxSumSkills)
        << "other players see the same";

    DistributeSkillPointsRequest give;
    give.FighterId = fighter;
    // One more than was given back, the smallest amount that has to be refused.
    give.SkillPoints[punches] = held + 1;
    EXPECT_THROW(Ask(manager, Operations::DistributeSkillPointsOp, give), Refusal) << "not enough points";
    give.SkillPoints[punches] = 10;
    Ask(manager, Operations::DistributeSkillPointsOp, give);
    EXPECT_EQ(Now().Skills.At(punches), 10);
    EXPECT_EQ(Now().UnassignedFighterSkillPoints, held - 10);
    // With 200 points in all and 30 in punches, the reset leaves 170, and spending 10 makes it
    // 180.
    EXPECT_EQ(Now().SumSkills, before.SumSkills - held + 10);
}

TEST_F(RosterTest, DistributedSkillPointsCanRaiseTheLevel) {
    constexpr std::uint8_t punches = 2;
    constexpr std::uint8_t condition = 5;
    std::uint8_t level = 0;
    Change([&](Player& player, Fighter& one) {
        // One point short of the next level, so the five points given below must carry the fighter
        // over it.
        one.SumSkills = one.MaxSumSkills = FighterSkillHelper::GetFighterLevelRange(one.SumSkills).ToSkillPoints - 1;
        level = FighterSkillHelper::GetFighterLevel(one.SumSkills);
        one.Skills[punches] = 0;
        one.UnassignedFighterSkillPoints = 5;
        // Runs before the health is read, so that the later growth comes from the request alone.
        Roster::Rise(player, one);
    });
    const std::int32_t before = Now().MaxHealth;
    DistributeSkillPointsRequest give;
    give.FighterId = fighter;
    give.SkillPoints[punches] = 5;
    Ask(manager, Operations::DistributeSkillPointsOp, give);
    // Stops here if the level didn't rise, since the comparisons of health would mean nothing
    // then.
    ASSERT_EQ(FighterSkillHelper::GetFighterLevel(Now().MaxSumSkills), level + 1);
    EXPECT_GT(Now().MaxHealth, before);
    // Health follows from level and condition. Only punches were raised, so the growth is due to
    // the level.
    EXPECT_EQ(Now().MaxHealth, GameBalanceHandler::GetFighterMaxHealth(level + 1, Now().Skills.At(condition)));
}

TEST_F(RosterTest, TrainingStopsAtTheLevelLimitOfATournament) {
    constexpr std::uint8_t punches = 2;
    StartTrainingRequest plan = PlanFor(punches);
    Change([&](Player& player, Fighter& one) {
        player.Get<TrainingState>().Trainings.clear();
        one.Skills[punches] = 10;
        // The last point of this level: whatever a training brings would now go beyond it.
        one.SumSkills = FighterSkillHelper::GetFighterLevelRange(one.SumSkills).ToSkillPoints - 1;
        one.ActivityState = static_cast<std::int32_t>(ActivityStateType::PrivateTournament);
    });
    const auto joins = [&] {
        // Only asks whether the fighter may enter a tournament; a refusal comes as an exception.
        // The fighter isn't marked as taking part.
        Transact([&](Transaction& tx) { Trees::FindEntrant(tx.PlayerOf(manager), fighter, FightCategory::FightClub); });
    };
    // In a tournament the fighter must stay within the level, and no point is left for training.
    EXPECT_THROW(Ask(manager, Operations::StartTrainingOp, plan), Refusal);
    Change([](Player&, Fighter& one) { one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free); });
    // The same fighter with the same points may enter while nothing is being trained.
    joins();
    plan.Multiplier = 2; // several trainings in a row are allowed, but not any number
    StartTrainingRequest endless = plan;
    endless.Multiplier = 100;
    EXPECT_THROW(Ask(manager, Operations::StartTrainingOp, endless), Refusal);
    Ask(manager, Operations::StartTrainingOp, plan);
    // No expectation is needed: an exception would fail the test. A running training leaves the
    // fighter free for the campaign.
    Transact([&](Transaction& tx) { Roster::FindFree(tx.PlayerOf(manager), fighter, FightCategory::Campaign); });
    // The running training would lift the fighter over the limit during the tournament, so
    // entering is refused now.
    EXPECT_THROW(joins(), Refusal);

    // The fighter joined before a perk made this training worth more.
    const std::int32_t last = Now().SumSkills;
    Change([](Player& player, Fighter& one) {
        // Makes room for exactly one point. If the level ends at 99, the fighter has 98 and may
        // only get back to 99, however much the training is worth.
        one.SumSkills -= 1;
        // Adds the tournament to the training instead of replacing it, a combination the requests
        // above refuse.
        one.ActivityState |= static_cast<std::int32_t>(ActivityStateType::PrivateTournament);
        DeliverTrainings(player);
    });
    EXPECT_EQ(Now().SumSkills, last) << "the last point before the next level";
}

// Players see the points before they start a training, and often collect them the next day.
TEST_F(RosterTest, TrainingGivesThePointsOfTheMomentWhenItBegan) {
    constexpr std::uint8_t punches = 2;
    // Waits, trains and returns the points gained. The skill is set back to 10 each time, so that
    // two results can be compared although the gain may depend on what the fighter already knows.
    const auto trained = [&](TimeSpan begins, TimeSpan lasts) {
        DeviceClock::Advance(begins);
        CatchUp();
        Change([&](Player& player, Fighter& one) {
            player.Get<TrainingState>().Trainings.clear();
            one.Skills[punches] = 10;
            one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
        });
        Ask(manager, Operations::StartTrainingOp, PlanFor(punches));
        DeviceClock::Advance(lasts);
        CatchUp();
        Ask(manager, Operations::FinishTrainingOp, {.FighterId = fighter});
        return Now().Skills.At(punches) - 10;
    };
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::FightskillBoost);
    const TimeSpan untilEvent = event->GetNextInstance(CustomDate::ServerNow()) - CustomDate::ServerNow();
    // Begins an hour before the event and is collected an hour into it. This must bring the
    // ordinary points.
    const std::int32_t usual = trained(untilEvent - TimeSpan::FromHours(1), TimeSpan::FromHours(2));
    // The clock now stands an hour into the event. This training begins at once and is collected a
    // day later, so the extra points can only come from its beginning.
    EXPECT_GT(trained({}, TimeSpan::FromDays(1)), usual) << "an event that is over when the player returns";
}

TEST_F(RosterTest, APlanHasTenPointsForEachPosition) {
    // The points of tactics 2 and 3 make ten: 4 + 6. With 5 + 6 below, the plan is refused.
    Ask(manager, Operations::UpdateFighterTacticOp, PlanWith({{18, 1}, {24, 1}, {2, 4}, {3, 6}}));
    EXPECT_EQ(Now().GamePlans.At("Arena").At(3), 6);
    // Saving the arena plan must not create a default plan along with it.
    EXPECT_FALSE(Now().GamePlans.Find("Default"));
    for (const auto& wrong : {PlanWith({{18, 1}, {24, 1}, {2, 5}, {3, 6}}), PlanWith({{18, 1}, {1, 1}, {24, 1}}),
                              PlanWith({{24, 1}, {3, 6}})})
        EXPECT_THROW(Ask(manager, Operations::UpdateFighterTacticOp, wrong), Refusal);
    auto forAll = PlanWith({{8, 1}, {22, 1}, {3, 10}});
    forAll.ReplaceAll = true;
    Change([](Player&, Fighter& one) { one.Role = FighterRole::Gladiator; });
    // The same points for a single plan. Two names are tried that a gladiator may not change.
    auto forOne = forAll;
    forOne.ReplaceAll = false;
    for (const char* name : {"Arena", ""}) {
        forOne.Gameplan = name;
        EXPECT_THROW(Ask(manager, Operations::UpdateFighterTacticOp, forOne), Refusal) << name;
    }
    // With ReplaceAll the request is accepted, but it reaches only the plans that suit the role.
    forAll.Gameplan = "Gladiator";
    Ask(manager, Operations::UpdateFighterTacticOp, forAll);
    EXPECT_EQ(Now().GamePlans.At("Gladiator").At(3), 10);
    EXPECT_EQ(Now().GamePlans.At("Arena").At(3), 6) << "gladiators have no arena fights";
    Change([](Player&, Fighter& one) { one.Role = FighterRole::User; });
    // The same request again, now from an ordinary fighter: it has to fill each plan in the list
    // of names, including the arena plan that kept its 6 before.
    Ask(manager, Operations::UpdateFighterTacticOp, forAll);
    for (const std::string_view name : TacticConstants::GetAllGameplanNames())
        EXPECT_EQ(Now().GamePlans.At(std::string(name)).At(3), 10);
}

TEST_F(RosterTest, TheFirstTalentsAreFreeAndOneCanBeEquipped) {
    UnlockTalentRequest unlock;
    unlock.Rarity = TalentType::common;
    const auto drawn = Ask(manager, Operations::UnlockTalentOp, unlock).TalentIds;
    EXPECT_EQ(drawn.size(), 5U);
    EquipTalentRequest equip;
    equip.FighterId = fighter;
    equip.Rarity = TalentType::common;
    equip.TalentId = drawn.front();
    // Replaces the whole state, so the fighter is busy with this one thing only.
    const auto isBusyWith = [this](ActivityStateType state) {
        Change([state](Player&, Fighter& one) { one.ActivityState = static_cast<std::int32_t>(state); });
    };
    // The talent itself could be equipped, as the same request shows once the fighter is free.
    isBusyWith(ActivityStateType::TvTLockIn);
    EXPECT_THROW(Ask(manager, Operations::EquipTalentOp, equip), Refusal) << "the team relies on these talents";
    isBusyWith(ActivityStateType::Free);
    Ask(manager, Operations::EquipTalentOp, equip);
    EXPECT_EQ(Now().FighterTalents.front()->TalentId, drawn.front());
    // The id still belongs to a common talent, so the rarity claimed in the request has to be
    // checked against it.
    equip.Rarity = TalentType::rare;
    EXPECT_THROW(Ask(manager, Operations::EquipTalentOp, equip), Refusal) << "the talent is common";
    // From now on each talent costs points.
    Change([](Player& player, Fighter&) {
        const std::int32_t points = Wallet::Count(player, CurrencyType::CommonTalentPoints);
        // Empties the purse of talent points, so that the next draw can't be paid. With no points
        // there is nothing to take.
        if (points > 0) Wallet::Pay(player, {{CurrencyType::CommonTalentPoints, points}});
    });
    EXPECT_THROW(Ask(manager, Operations::UnlockTalentOp, unlock), Refusal);
}

TEST_F(RosterTest, ANewLevelAllowsOneFreeTalentChange) {
    // Takes a fighter below level 10 instead of the fixture's. If there were none, the 0 would
    // make the first request fail.
    fighter = 0;
    Transact([&](Transaction& tx) {
        for (const Fighter* one : Roster::All(tx.PlayerOf(manager)))
            if (FighterSkillHelper::GetFighterLevel(one->MaxSumSkills) < 10) fighter = one->Id;
    });
    UnlockTalentRequest unlock;
    unlock.Rarity = TalentType::common;
    const auto drawn = Ask(manager, Operations::UnlockTalentOp, unlock).TalentIds;
    // Equips a talent and returns its price, measured as the difference in credits before and
    // after.
    const auto paidFor = [&](std::int16_t talent) {
        const auto credits = [&] {
            std::int32_t count = 0;
            Change([&](Player& player, Fighter&) { count = Wallet::Count(player, CurrencyType::Credits); });
            return count;
        };
        const std::int32_t before = credits();
        EquipTalentRequest equip;
        equip.FighterId = fighter;
        equip.Rarity = TalentType::common;
        equip.TalentId = talent;
        Ask(manager, Operations::EquipTalentOp, equip);
        return before - credits();
    };
    EXPECT_EQ(paidFor(drawn[0]), 0) << "the slot was empty";
    EXPECT_GT(paidFor(drawn[1]), 0);
    Change([](Player& player, Fighter& one) {
        // Goes just past the points of the present level, so that Rise finds a new level and
        // grants the free change.
        one.SumSkills =
            FighterSkillHelper::GetMaxSkillPointsForLevel(FighterSkillHelper::GetFighterLevel(one.MaxSumSkills)) + 1;
        Roster::Rise(player, one);
    });
    EXPECT_EQ(paidFor(drawn[2]), 0);
    // The free change was used up by the talent before, so the price applies again.
    EXPECT_GT(paidFor(drawn[3]), 0);
}

TEST_F(RosterTest, AFighterWhoIsNeededCannotBeRemoved) {
    const auto remove = FighterRemoveRequest::For(fighter);
    Change([](Player&, Fighter& one) {
        // Adds the tournament to whatever the fighter is doing; this one flag has to be enough for
        // a refusal.
        one.ActivityState |= static_cast<std::int32_t>(ActivityStateType::OfficialTournament);
    });
    EXPECT_THROW(Ask(manager, Operations::FighterRemoveOp, remove), Refusal);
    Change([](Player&, Fighter& one) { one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free); });
    // The fighter is free now, so only the owner is wrong.
    EXPECT_THROW(Ask(AddManager("somebody else"), Operations::FighterRemoveOp, remove), Refusal);
    Ask(manager, Operations::FighterRemoveOp, remove);
    // A removed fighter stays in the store without an owner, which is why Now can still read it.
    EXPECT_EQ(Now().UserId, std::nullopt);
}

// Opponents such as server-made gladiators are stored with computed ids.
TEST_F(RosterTest, NewFightersContinueBelowComputedIdsAndNeverGetTheIdOfAnother) {
    // Stores a copy of the fixture's fighter as a new one and returns the id the store gave it.
    const auto add = [&] {
        return Transact([&](Transaction& tx) { return tx.Add(Fighter(*tx.Read<Fighter>(fighter))).Id; });
    };
    const std::int64_t first = add();
    Transact([&](Transaction& tx) {
        // Takes away the newest ordinary id and puts a far higher, computed one in the table.
        // Looking for the highest stored id would go wrong either way.
        tx.Remove<Fighter>(first);
        ASSERT_NE(tx.Change<Fighter>(Table::FirstComputedId + manager), nullptr);
    });
    const std::int64_t second = add();
    // The next number follows the removed one: it is neither used again nor taken from above the
    // computed id.
    EXPECT_EQ(second, first + 1);
    Transact([&](Transaction& tx) { tx.Remove<Fighter>(second); });
    // Opening again after the newest fighter was removed shows whether the counter outlives the
    // rows it was used for.
    Open();
    Transact([](Transaction& tx) { Adds<Population, Transaction>::To(tx, {.Managers = 700}); });
    const auto newest = Transact([&](Transaction& tx) {
        // Leaves out the computed ids, which would otherwise come first in this order.
        return tx.ReadFirst<Fighter>("WHERE Id < ? ORDER BY Id DESC", Table::FirstComputedId)->Id;
    });
    EXPECT_GT(newest, second + 1) << "those of new managers";
    EXPECT_EQ(add(), newest + 1);
    // None of the many new fighters may have been given the id of the removed one.
    Transact([&](Transaction& tx) { EXPECT_EQ(tx.Read<Fighter>(second), nullptr); });
}

// Worlds of earlier versions have such fighters.
TEST_F(RosterTest, AFighterWithALargeIdCanBeRemoved) {
    fighter = Transact([&](Transaction& tx) {
        Fighter& large = *tx.Change<Fighter>(Table::FirstComputedId + manager);
        // The assignment below copies the whole fighter including the id, so the large id is kept
        // here and put back afterwards.
        const std::int64_t id = large.Id;
        large = *tx.Read<Fighter>(fighter);
        large.Id = id;
        // The fixture's fighter is now the large one, so Now and the request both refer to it.
        return id;
    });
    Ask(manager, Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter));
    EXPECT_EQ(Now().UserId, std::nullopt);
}

TEST_F(RosterTest, MenCanOnlySwitchToMensWeightClasses) {
    const auto switchTo = [&](std::uint8_t weightClass) {
        return Ask(manager, Operations::SwitchWeightClassOp, {.FighterId = fighter, .Weightclass = weightClass});
    };
    // Two of the nine fighters are flyweights; each other class has one.
    Transact([&](Transaction& tx) {
        // The last flyweight found is used. The other one stays, so the switch doesn't empty the
        // class.
        for (const Fighter* one : Roster::All(tx.PlayerOf(manager)))
            if (one->WeightClass == 1) fighter = one->Id;
    });
    EXPECT_THROW(switchTo(8), Refusal);
    for (const auto competition :
         {ActivityStateType::Fightclub, ActivityStateType::OfficialTournament, ActivityStateType::PrivateTournament}) {
        // Each competition is tried alone. Class 2 is a permitted target, as the switch below
        // shows, so only the state causes the refusal.
        Change([&](Player&, Fighter& one) { one.ActivityState = static_cast<std::int32_t>(competition); });
        EXPECT_THROW(switchTo(2), Refusal) << "the opponents are flyweights";
    }
    Change([](Player&, Fighter& one) { one.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free); });
    switchTo(2);
    EXPECT_EQ(Now().WeightClass, 2);
    Transact([&](Transaction& tx) {
        // Place 0 means that the fighter isn't in the ranking. The switch has to take them out of
        // the old class and enter them in the new one.
        EXPECT_EQ(Ranking::OfClass(tx.GetDatabase(), 1).PlaceOf(fighter), 0);
        EXPECT_GT(Ranking::OfClass(tx.GetDatabase(), 2).PlaceOf(fighter), 0);
    });
    EXPECT_THROW(switchTo(3), Refusal) << "only one switch per fighter";
}

TEST_F(RosterTest, StaminaCostsMoreWithEachPurchaseOnADay) {
    Change([](Player& player, Fighter& one) {
        one.LastStaminaValue = 0;
        // Counting from now on, no stamina has regained itself, so the fighter really starts at
        // zero.
        one.StaminaRecalculationDate = player.Tx.Now();
        Wallet::Give(player, {{CurrencyType::Credits, 1000}, {CurrencyType::Stamina, 1}});
    });
    const auto credits = [&] {
        std::int32_t count = 0;
        Change([&](Player& player, Fighter&) { count = Wallet::Count(player, CurrencyType::Credits); });
        return count;
    };
    BuyStaminaRequest buy;
    buy.FighterId = fighter;
    // Starts at zero, so that even the first purchase has to cost something; from then on each
    // must cost more than the one before.
    std::int32_t paid = 0;
    for (int purchase = 1; purchase <= 10; ++purchase) {
        const std::int32_t before = credits();
        EXPECT_EQ(Ask(manager, Operations::BuyStaminaOp, buy).PurchaseCount, purchase);
        EXPECT_GT(before - credits(), paid);
        paid = before - credits();
    }
    // From zero, ten purchases have to bring at least 500, or 50 each on average.
    EXPECT_GE(Now().LastStaminaValue, 500);
    EXPECT_THROW(Ask(manager, Operations::BuyStaminaOp, buy), Refusal) << "the daily limit is reached";

    UseItemsRequest drink;
    drink.ItemId = static_cast<std::int16_t>(CurrencyType::Stamina);
    drink.Count = 1;
    drink.Target = fighter;
    const double before = Now().LastStaminaValue;
    Ask(manager, Operations::UseItemsOp, drink);
    // One drink is worth at least 40 points, and it works although no more stamina can be bought
    // that day.
    EXPECT_GE(Now().LastStaminaValue, before + 40);
    // A negative count must not turn the use of an item into a gain.
    drink.Count = -1;
    EXPECT_THROW(Ask(manager, Operations::UseItemsOp, drink), Refusal);
    drink.ItemId = static_cast<std::int16_t>(CurrencyType::Credits);
    // A valid count again, so that only the kind of item can be the reason for the refusal.
    drink.Count = 1;
    EXPECT_THROW(Ask(manager, Operations::UseItemsOp, drink), Refusal) << "credits aren't a drink";
}

}
}
