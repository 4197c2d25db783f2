/*
 * Computes many fights with the real tables and checks both the single records and the statistics
 * over them. The fixture's own Fight gives each fight a new seed, passes its record through
 * BrokenRule and only then counts it, so the statistics rest on valid records. Tests that compare
 * fights one by one call ComputeFight directly with chosen seeds. The limits on percentages are
 * wide enough for chance but catch a shift in balance.
 */
#include "server/combat/FightComputation.h"

#include "base/core/Format.h"
#include "server/combat/AllBonuses.h"
#include "server/combat/Dice.h"
#include "server/combat/FightRecordRules.h"
#include "server/combat/Sparring.h"
#include "shared/tables/CustomRecruitTacticsPresetsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <gtest/gtest.h>

namespace tolvex::server {

namespace {

// Fights that use the game's own tables. Each one is also checked against the rules of records.
class FightComputationTest : public testing::Test, protected Sparring {
protected:
    // Hides the function of the same name in Sparring. Seeds go on from call to call within a
    // test, so repeated setups get different fights, yet each run of the test gets the same ones.
    Tally Fight(const FightSetup& setup, int count) {
        Tally tally;
        for (int i = 0; i < count; ++i) {
            const FightDTO fight = ComputeFight(*rules, setup, ++seed);
            const std::string broken = BrokenRule(*rules, setup, fight);
            EXPECT_EQ(broken, "") << "seed " << seed;
            // One broken record is enough: the loop ends so that the same mistake isn't reported
            // hundreds of times, and the record stays out of the tally.
            if (!broken.empty()) break;
            tally.Add(fight);
            CountTakedowns(fight);
        }
        return tally;
    }
    // Fighters of all styles, as in the game.
    Tally FightAll(double red, double blue, int countOfEachPair) {
        Tally tally;
        for (std::uint8_t one = 1; one <= styles; ++one)
            for (std::uint8_t other = 1; other <= styles; ++other)
                tally += Fight({.red = Make(red, one), .blue = Make(blue, other)}, countOfEachPair);
        return tally;
    }

    // All strikes and the state of both fighters after them.
    static std::string Tell(const FightDTO& fight) {
        std::string told;
        for (const auto& round : fight.Rounds)
            for (const auto& step : round->FightSteps)
                told += Format("{0} {1} {2} {3}, ", int{step->StorageMoveId}, int{step->MoveOutcomeTypeId},
                               step->Stats[0]->Health, step->Stats[1]->Health);
        return told;
    }

    // Each test has its own fixture, so its first fight has seed 1. A failure names the seed, with
    // which the fight can be computed again.
    std::int32_t seed = 0;
    // By red.
    int takedownsTried = 0, takedowns = 0;

private:
    // Relies on the check before it: the first stats are red's and the move exists, so neither is
    // tested here again.
    void CountTakedowns(const FightDTO& fight) {
        for (const auto& round : fight.Rounds)
            for (const auto& step : round->FightSteps) {
                const bool isTry =
                    step->Stats[0]->Initiative && rules->Move(step->StorageMoveId)->group == MoveGroup::Takedowns;
                takedownsTried += isTry;
                // Needs the failing outcomes to come before Crit in the enum, with Success and
                // Crit at its end.
                takedowns += isTry && step->MoveOutcomeTypeId >= static_cast<int>(MoveOutcomeEnum::Crit);
            }
    }
};

}

TEST_F(FightComputationTest, EveryKindOfFightKeepsTheRulesOfRecords) {
    // A fixed seed makes the same 1200 setups in every run.
    Dice dice(1);
    const auto somebody = [&](double level) {
        // Blue's level is red's plus a random difference and can leave the range of levels, so it
        // is clamped here.
        Corner corner = Make(std::clamp(level, 0.3, 19.9), static_cast<std::uint8_t>(dice.Between(0, 7)));
        // Some fighters come in hurt, with 10 to 100 percent of their health; the others keep the
        // health that Make gave them.
        if (dice.Happens(0.2)) corner.health = corner.maxHealth * dice.Between(0.1, 1);
        return corner;
    };
    for (int i = 0; i < 1200 && !HasFailure(); ++i) {
        const double level = dice.Between(0.3, 19.9);
        FightSetup setup{.red = somebody(level), .blue = somebody(level + dice.Around(3))};
        setup.weightClass = static_cast<std::uint8_t>(dice.Between(1, 9));
        setup.rounds = dice.Happens(0.2) ? 1 : 3;
        setup.roundTime = dice.Happens(0.1) ? 180 : 60;
        Fight(setup, 1);
    }
}

TEST_F(FightComputationTest, EqualFightersEndFightsInEveryWayAtEveryLevel) {
    using enum FightResultTypesEnum;
    for (const double level : {0.5, 3.5, 7.5, 13.5, 19.5}) {
        SCOPED_TRACE(level);
        const Tally tally = FightAll(level, level, 15);
        // The second number is a margin to both sides: wins 43 to 57 percent, points 31 to 65,
        // knockouts 25 to 51, submissions 7 to 25.
        EXPECT_NEAR(tally.Win(), 50, 7);
        EXPECT_NEAR(tally.Percent({Points}), 48, 17);
        EXPECT_NEAR(tally.Percent({KO, TKO}), 38, 13);
        EXPECT_NEAR(tally.Percent({Submission}), 16, 9);
        EXPECT_LT(tally.Percent({Draw}), 2);
        for (int round = 1; round <= 3; ++round)
            EXPECT_GT(tally.endsInRound[round], 12) << round;
    }
}

TEST_F(FightComputationTest, EachExtraLevelWinsMoreFights) {
    // Extra levels, then the lowest and highest allowed win rate. Level 4.5 against 2.5 is two
    // levels more and must win 68 to 94 percent.
    const std::tuple<double, double, double> cases[] = {{1, 57, 82}, {2, 68, 94}, {4, 80, 100}};
    for (const double level : {2.5, 13.5})
        for (const auto& [more, least, most] : cases) {
            const double win = FightAll(level + more, level, 10).Win();
            EXPECT_TRUE(win >= least && win <= most) << level << " + " << more << ": " << win;
        }
}

TEST_F(FightComputationTest, PlansDecideHowFightersFight) {
    constexpr std::uint8_t standingTakedown = 2, standingPunches = 3, takedownDefense = 15, balancedDefense = 24;
    FightSetup setup{.red = Make(7.5), .blue = Make(7.5)};
    const auto fight = [&] {
        // The counters belong to the fixture and would otherwise add up over the three series. The
        // rate is a whole percent: 30 successes in 80 tries give 37.
        takedownsTried = takedowns = 0;
        Fight(setup, 200);
        return std::pair(takedownsTried, 100 * takedowns / takedownsTried);
    };
    const int usual = fight().first;
    setup.red.plan[standingPunches] = 0;
    setup.red.plan[standingTakedown] = 10;
    const auto [wanted, successful] = fight();
    EXPECT_GT(wanted, usual * 1.5);
    // Red keeps the takedown plan, so a lower success rate can come only from blue's new defense,
    // chance aside. From 37 percent it must fall to 34 or less.
    setup.blue.plan[balancedDefense] = 0;
    setup.blue.plan[takedownDefense] = 1;
    EXPECT_LT(fight().second, successful - 2);
}

// The game recommends it for fight clubs.
TEST_F(FightComputationTest, AnAggressivePlanWinsMoreShortFights) {
    constexpr std::uint8_t aggressive = 1, balanced = 18;
    FightSetup setup{.red = Make(7.5), .blue = Make(7.5), .rounds = 1, .roundTime = 60};
    setup.red.plan[balanced] = 0;
    setup.red.plan[aggressive] = 1;
    // Over 600 even fights the standard error is about 2 percent, which is why this test needs
    // more fights than the others for so small a lead.
    EXPECT_GT(Fight(setup, 600).Win(), 52);
}

TEST_F(FightComputationTest, NoPlanWinsAgainstAll) {
    for (const auto& [key, preset] : Storage::GetGrid<CustomRecruitTacticsPresetsGSI>()->Values()) {
        FightSetup setup{.red = Make(7.5), .blue = Make(7.5)};
        // Only the plan is borrowed from a fighter of the preset's style. The skills stay those of
        // an all-rounder, so the result shows the plan alone.
        setup.red.plan = Make(7.5, preset->FightStyleId).plan;
        EXPECT_NEAR(Fight(setup, 150).Win(), 50, 15) << int{key};
    }
}

TEST_F(FightComputationTest, EveryTalentCardAndAbilityChangesFights) {
    auto bonuses = AllBonuses();
    for (const Bonus& bonus : Bonus::Of(*Storage::GetGrid<LeagueDivisionsGSI>()->Get(1)))
        bonuses.emplace_back("division " + Enumeration::Name(bonus.effect), bonus);

    // The fights without a bonus, one for each seed. A bonus is tried with the same seeds, so any
    // difference in the told fight comes from the bonus and not from the dice.
    std::vector<std::string> without;
    FightSetup setup{.red = Make(7.5), .blue = Make(7.5)};
    for (std::int32_t number = 0; number < 100; ++number)
        without.push_back(Tell(ComputeFight(*rules, setup, number)));
    for (const auto& [name, bonus] : bonuses) {
        setup.red.bonuses = {bonus};
        bool isFelt = false;
        // Stops at the first fight that differs; a bonus that rarely matters gets up to 100
        // chances to show itself.
        for (std::int32_t number = 0; number < 100 && !isFelt; ++number) {
            const FightDTO fight = ComputeFight(*rules, setup, number);
            EXPECT_EQ(BrokenRule(*rules, setup, fight), "") << name << ", seed " << number;
            isFelt = Tell(fight) != without[static_cast<std::size_t>(number)];
        }
        EXPECT_TRUE(isFelt) << name;
    }
}

TEST_F(FightComputationTest, OnlyTheSameSeedGivesTheSameFight) {
    const FightSetup setup{.red = Make(7.5), .blue = Make(7.5)};
    EXPECT_EQ(Tell(ComputeFight(*rules, setup, 7)), Tell(ComputeFight(*rules, setup, 7)));
    EXPECT_NE(Tell(ComputeFight(*rules, setup, 7)), Tell(ComputeFight(*rules, setup, 8)));
}

}
