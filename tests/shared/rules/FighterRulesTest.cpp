/*
 * Checks the rules for levels, weight classes, stamina, health, activities and training against
 * small tables written in the tests. The fixture adds tables for levels and caps; a test adds the
 * others it needs or replaces these, then calls Load before it asks for results that depend on
 * them. Rules that depend on time read the server time, which the tests set themselves. The
 * expected numbers follow from the rows, so a changed row also needs new expectations.
 */
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/BaseStatCapsGSI.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/FighterLevelGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/TableTest.h"

namespace tolvex {

namespace {

class FighterRulesTest : public TableTest {
protected:
    // SkillPoints is the number of points at which a level ends: below 100 is level 1, from 100
    // level 2, and from 250 level 3, one above the last row.
    FighterRulesTest() {
        Add<FighterLevelGSI>("key | Level | SkillPoints", "1 | 1 | 100", "2 | 2 | 250");
        Add<BaseStatCapsGSI>("key | Points", "1 | 30", "2 | 50");
    }
};

}

TEST_F(FighterRulesTest, CalculatesLevelsFromSkillPoints) {
    using namespace FighterSkillHelper;
    Load();
    const std::pair<int, int> levels[] = {{0, 1}, {99, 1}, {100, 2}, {249, 2}, {250, 3}};
    for (const auto& [points, level] : levels)
        EXPECT_EQ(GetFighterLevel(points), level) << points;
    // 150 points lie on level 2, which reaches from 100 to 250. Level 1 has no row before it and
    // starts at 0.
    EXPECT_EQ(GetFighterLevelRange(150), LevelRange(100, 250));
    EXPECT_EQ(GetFighterLevelRange(50).ToString(), "LevelRange(0, 100)");
    EXPECT_EQ(GetAverageFighterLevel(std::vector{50, 300}), 1);
    EXPECT_EQ(GetAverageFighterLevel({}), 0);
    EXPECT_EQ(GetBaseStatCap(2), 50);
    // Level 9 has no row and takes the cap of the last one; level 0 takes that of the first.
    EXPECT_EQ(GetBaseStatCap(9), 50);
    EXPECT_EQ(GetBaseStatCap(0), 30);

    // A newer version of the table takes effect at once.
    Add<FighterLevelGSI>("key | Level | SkillPoints", "1 | 1 | 10");
    // With the new row, level 1 ends at 10 points, so 50 points now give level 2 instead of 1.
    Load();
    EXPECT_EQ(GetFighterLevel(50), 2);
}

TEST_F(FighterRulesTest, ShowsTheProgressWithinALevel) {
    using namespace FighterSkillHelper;
    // Replaces the fixture's rows: level 2 starts at 100 points, level 3 at 250 and level 4 at
    // 450.
    Add<FighterLevelGSI>("key | Level | SkillPoints", "1 | 1 | 100", "2 | 2 | 250", "3 | 3 | 450", "4 | 4 | 700");
    Load();
    struct Case {
        std::int32_t points;
        std::uint8_t level;
        std::int32_t unassigned;
        std::int32_t gained;
        std::int32_t threshold;
    };
    // Unassigned points count as well: 180 + 20 is 100 above the start of level 2, out of 250 -
    // 100 = 150. On level 4, 300 points are measured within level 3: 50 of 200. Once 450 is
    // reached there, the gained points are the whole sum and the threshold is 0.
    const Case cases[] = {{40, 1, 0, 40, 100},  {100, 2, 0, 0, 150}, {180, 2, 20, 100, 150},
                          {90, 3, 0, 0, 200},   // after a reset, the fighter has fewer points than the level's start
                          {300, 4, 0, 50, 200}, // on the highest level, but without its points after a reset
                          {450, 4, 0, 450, 0},  {400, 4, 50, 450, 0}};
    for (const Case& one : cases) {
        EXPECT_EQ(GetCurrentSkillpoints(one.points, one.level, one.unassigned), one.gained) << one.points;
        EXPECT_EQ(GetSkillpointsThresholdForNextLevel(one.points, one.level, one.unassigned), one.threshold)
            << one.points;
    }
    // 175 points are 75 of the 150 between 100 and 250.
    EXPECT_EQ(LevelBarFillValue(175, 2), 0.5F);
    // The threshold is 0 on the highest level, so the bar must be full without a division by it.
    EXPECT_EQ(LevelBarFillValue(450, 4), 1);
}

TEST(WeightClassHelperTest, AllowsOnlyFriendlyRematchesAfterAFighterHasChangedTheClass) {
    // Equal classes may meet in an unranked fight; with classes 3 and 4, just the friendly
    // category is allowed.
    EXPECT_TRUE(WeightClassHelper::MayMeet(3, 3, FightCategory::QuickFightUnranked));
    EXPECT_FALSE(WeightClassHelper::MayMeet(3, 4, FightCategory::QuickFightUnranked));
    EXPECT_FALSE(WeightClassHelper::MayMeet(3, 4, FightCategory::QuickFightRanked));
    EXPECT_TRUE(WeightClassHelper::MayMeet(3, 4, FightCategory::QuickFightFriendly));
}

TEST_F(FighterRulesTest, NewFightersJoinTheWeightClassesWithTheFewest) {
    Add<WeightClassGSI>("key | MaxWeight", "1 | 57", "2 | 61", "3 | 66");
    Load();
    using WeightClassHelper::OpenToRecruits;
    // The argument maps a class to its number of fighters. A class that isn't in it has none, so
    // class 2 alone is open in the second case. In the third case, classes 2 and 3 share the
    // lowest number, 1, and both are open.
    EXPECT_EQ(OpenToRecruits({}), (std::vector<std::uint8_t>{1, 2, 3}));
    EXPECT_EQ(OpenToRecruits({{1, 2}, {3, 1}}), std::vector<std::uint8_t>{2});
    EXPECT_EQ(OpenToRecruits({{1, 2}, {2, 1}, {3, 1}}), (std::vector<std::uint8_t>{2, 3}));
}

TEST_F(FighterRulesTest, RecoversStaminaFasterDuringItsEvent) {
    Add<GameEventGSI>("key | Type | StartTime | EndTime", "1 | GymPumpWeekend | 2024-05-01 | 2024-06-01");
    Add<GameEventPerksGSI>("key | Value", "1 | 0", "2 | 0", "3 | 0", "4 | 0", "5 | 1.5");
    Load();
    // The date lies within the event, so the value 1.5 of the fifth perk applies, but only if the
    // argument is true. On June 10 the event is over and the multiplier is 1 again.
    SetServerTime(DateTime::Utc(2024, 5, 10));
    EXPECT_EQ(FighterSkillHelper::GetStaminaMultiplier(true), 1.5F);
    EXPECT_EQ(FighterSkillHelper::GetStaminaMultiplier(false), 1);
    SetServerTime(DateTime::Utc(2024, 6, 10));
    EXPECT_EQ(FighterSkillHelper::GetStaminaMultiplier(true), 1);
}

TEST_F(FighterRulesTest, HealthGrowsWithLevelAndCondition) {
    Add<ConfigGSI>("key | Value", "fighters_health | 1000.5", "strength_per_hp | 200",
                   "hp_growth_by_level_coefficient | 100");
    Load();
    // Without level and condition the base of 1000.5 remains, and its fraction is lost in the
    // integer result.
    EXPECT_EQ(GameBalanceHandler::GetFighterMaxHealth(0, 0), 1000);
    // 200 * (e^0.5 - 1) + 100 * (e^0.4 - 1) + 1000.5
    EXPECT_EQ(GameBalanceHandler::GetFighterMaxHealth(10, 1000), 1179);
    // The exponential growth would leave the range of an integer at level 1000, so the result
    // stops at 2^30 - 1.
    EXPECT_EQ(GameBalanceHandler::GetFighterMaxHealth(1000, 0), 1'073'741'823);
}

TEST_F(FighterRulesTest, ActivitiesAreFlags) {
    using namespace FighterActivityHelper;
    using enum ActivityStateType;
    // Fightclub together with Tournament counts as preparation, but not together with Resting.
    EXPECT_TRUE(IsInFightClubPreparation(Flags(Locked, Fightclub, Tournament)));
    EXPECT_FALSE(IsInFightClubPreparation(Flags(Locked, Fightclub, Resting)));
    // Training blocks the skills only in combination with Locked.
    EXPECT_TRUE(IsBlockedFromManipulatingSkills(Flags(Locked, Training)));
    EXPECT_FALSE(IsBlockedFromManipulatingSkills(Flags(Training)));
    // A resting fighter shouldn't be locked, whereas Fightclub justifies the lock.
    EXPECT_TRUE(IsSupposedToBeUnlocked(Flags(Locked, Resting)));
    EXPECT_FALSE(IsSupposedToBeUnlocked(Flags(Locked, Fightclub)));
}

TEST_F(FighterRulesTest, AFighterWhoIsAboutToFightForTheTeamKeepsTheirSkills) {
    using namespace FighterActivityHelper;
    using enum ActivityStateType;
    // TvTLockIn makes the difference here: TvTActive without it still permits a change, as the
    // last case shows. Training prevents a change even for a fighter who is Free.
    EXPECT_FALSE(MayAssignOrResetSkillpoints(Flags(Free, TvTActive, TvTLockIn)));
    EXPECT_FALSE(MayAssignOrResetSkillpoints(Flags(Free, Training)));
    EXPECT_TRUE(MayAssignOrResetSkillpoints(Flags(Free, TvTActive, Resting)));
}

TEST_F(FighterRulesTest, ATeamNeedsItsReservesOnlyWhileItHasMatches) {
    using enum TeamVsTeamPhase;
    const auto needs = [](auto state, TeamVsTeamPhase phase) {
        return FighterActivityHelper::IsNeededByTeam(FighterActivityHelper::Flags(state), phase);
    };
    // A reserve is needed from the qualification on, but not during approval.
    EXPECT_FALSE(needs(ActivityStateType::TvTPassive, Approval));
    EXPECT_TRUE(needs(ActivityStateType::TvTPassive, Qualification));
    EXPECT_TRUE(needs(ActivityStateType::TvTActive, Championship));
    EXPECT_FALSE(needs(ActivityStateType::Free, Championship)) << "the team is out";
}

TEST_F(FighterRulesTest, CalculatesThePriceOfCompletingAQueue) {
    // The item with which the price is paid is a setting of the whole table and not of a row.
    AddOwn<TrainingTypeGSI>("CompleteTrainingBaseItemId", "1001");
    Add<TrainingTypeGSI>("key | SkillId", "1 | 1");
    Add<ConfigGSI>("key | Value", "complete_training_fee | 20");
    Load();
    const DateTime now = DateTime::Utc(2024, 5, 10);
    SetServerTime(now);
    const std::int32_t at = CustomDate::ToCustomDate(now);
    // The arguments are the seconds since the queue began and the seconds until it ends; a
    // negative second number means that it has already ended.
    const auto price = [&](int trainings, int begun, int left) {
        return TrainingHelper::GetTrainingSpendItem(*Grid<TrainingTypeGSI>(), trainings, at - begun, at + left, {});
    };
    // Four trainings in 1500 + 900 seconds take 600 each. The remaining 900 seconds are one and a
    // half trainings, which count as 2.
    EXPECT_EQ(TrainingHelper::GetRemainigTrainingsInQueue(4, at - 1500, at + 900), 2);
    // An empty queue must give 0 without dividing its duration by the number of trainings.
    EXPECT_EQ(TrainingHelper::GetRemainigTrainingsInQueue(0, at - 1500, at - 900), 0);
    // Three trainings at the fee of 20 cost 60. A queue that has already ended still costs the fee
    // for one.
    EXPECT_EQ(price(3, 0, 1800), ItemIdCount(1001, 60));
    EXPECT_EQ(price(3, 3600, -1800), ItemIdCount(1001, 20));

    // This setting makes the price depend on the remaining time.
    Add<ConfigGSI>("key | Value", "variable_skiptime_cost | 1");
    Load();
    EXPECT_EQ(price(2, 300, 900).Count, 10); // 4 for the remaining 300 s of the first training, 6 for the second one
    // Nothing has elapsed yet, so both trainings of 600 seconds cost 6 each.
    EXPECT_EQ(price(2, 0, 1200).Count, 12) << "a new training costs the full price";
    // The price doesn't fall below 1, even if no time remains.
    EXPECT_EQ(price(2, 3600, -1800).Count, 1);
    EXPECT_EQ(price(1, 0, 0).Count, 1);
}

TEST_F(FighterRulesTest, TrainingIsShortenedByItems) {
    EXPECT_EQ(TrainingHelper::TrainingTimeInMinutes(30, 25, 10), 30);
    // The start is in seconds and the duration in minutes: 1000 + 30 * 60 = 2800.
    EXPECT_EQ(TrainingHelper::TrainingFinishAt(1000, 30, 25, 10), 2800);
}

TEST_F(FighterRulesTest, LimitsTrainingByEveryCap) {
    Add<SkillGSI>("key | AttackType | CoreStatType", "1 | true | false", "2 | true | false", "3 | false | true");
    Add<ConfigGSI>("key | Value", "maximum_total_skills | 100");
    Add<EquipmentTierGSI>("key | Tier | MaxSkillPoints", "1 | 1 | 60", "2 | 2 | 90");
    Add<ItemGSI>("key | Tier | TrainingTypeIds", "1 | 2 | 1,2", "2 | 1 | 1", "3 | 2 | 3");
    Load();
    // Items 1 and 2 both support training type 1, and the better tier counts: tier 2 allows 90
    // points. Item 3 doesn't support this type, so it gives a cap of 0.
    EXPECT_EQ(TrainingHelper::EquipmentsCap({1, 2}, 1), 90);
    EXPECT_EQ(TrainingHelper::EquipmentsCap({2}, 1), 60);
    EXPECT_EQ(TrainingHelper::EquipmentsCap({3}, 1), 0);

    TrainerGRSI trainer;
    trainer.TrainingSkillIdPoint = {{1, 80}, {3, 80}};
    trainer.TrainingPoints = 5;
    TrainerTierGRSI tier;
    // The bonuses of the steps that a skill has reached add up. With 20 points these are 1 and 2,
    // but not the 9 that starts at 50.
    tier.SkillBonus = {{0, 1}, {20, 2}, {50, 9}};
    EquipmentTierGRSI equipment;
    equipment.MaxSkillPoints = 60;
    equipment.SkillBonus = {{0, 3}};
    // An empty result becomes the pair -1, -1, which keeps a refused training apart from one that
    // adds 0 points.
    const auto train = [&](std::uint8_t skill, const TrainingHelper::Skills& skills, int sum = 0) {
        TrainingTypeGRSI training;
        training.SkillId = skill;
        const auto result =
            TrainingHelper::GetTrainingSkillIncreases2(sum, skills, trainer, training, tier, equipment, {}, 1, 1);
        return result.empty() ? std::pair(-1, -1) : std::pair(result.at(skill).ByTrainer, result.at(skill).Extra);
    };
    EXPECT_EQ(train(1, {{1, 20}, {2, 10}}), std::pair(5, 6)); // 5 from the trainer; bonuses: 3 + 1 + 2
    // 20 + 73 leaves 7 points up to the total of 100. The trainer's 5 come first, so 2 remain of
    // the bonus of 6.
    EXPECT_EQ(train(1, {{1, 20}, {2, 73}}), std::pair(5, 2)); // at most 100 points in total
    // The total of 100 is already reached, which gives no result at all.
    EXPECT_EQ(train(1, {{1, 20}, {2, 80}}), std::pair(-1, -1));
    // The equipment allows 60 points, so 57 can grow by 3, and nothing is left for the bonus.
    EXPECT_EQ(train(1, {{1, 57}, {2, 10}}), std::pair(3, 0)); // limited by the equipment
    // A skill that is already above the equipment's cap keeps its points: the increase is 0 and
    // not negative.
    EXPECT_EQ(train(1, {{1, 70}, {2, 10}}), std::pair(0, 0));
    // Skill 3 is a core stat and falls under the cap for the fighter's level: 30 on level 1, which
    // leaves 3. A sum of 100 skill points means level 2 with a cap of 50, so 27 + 5 + 6 = 38 fits.
    EXPECT_EQ(train(3, {{3, 27}}), std::pair(3, 0));      // limited by level 1
    EXPECT_EQ(train(3, {{3, 27}}, 100), std::pair(5, 6)); // limited by level 2
    EXPECT_EQ(train(2, {{2, 10}}), std::pair(-1, -1));    // the trainer doesn't teach this skill
}

}
