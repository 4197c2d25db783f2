/*
 * Checks by simulated fights that no style, bonus or plan is far stronger than the others, and by
 * direct look at the plans that they fit the skills they are made from. The fight tests compare
 * win rates in percent with limits that leave room for chance, so a change of a few percent can
 * pass unnoticed. The plan tests run no fights and are exact.
 */
#include "server/combat/AllBonuses.h"
#include "server/combat/Sparring.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/AllTacticsEnum.h"

#include <gtest/gtest.h>

namespace tolvex::server {
namespace {

constexpr double level = 7.5;

// Finds large mistakes quickly. The benchmark of the same name measures exactly what each bonus brings.
struct BalanceTest : testing::Test, Sparring {
    // Wins in percent of fighters of all styles with this bonus.
    double WinWith(const Bonus& bonus, int count) const {
        return Fight(
                   [&](int i) {
                       // Red's style changes with each fight and blue's after every full turn of
                       // red's, so all pairs come up in styles * styles fights. If there were 7
                       // styles, fight 9 would pair index 9 % 7 = 2 with index 9 / 7 = 1.
                       const auto style = [&](int number) {
                           return fighters[static_cast<std::size_t>(number % styles)];
                       };
                       FightSetup setup{.red = style(i), .blue = style(i / styles)};
                       setup.red.bonuses = {bonus};
                       return setup;
                   },
                   count)
            .Win();
    }

    // Index 0 holds style 1. The initializer may call Make because the Sparring base is complete
    // before the members are made.
    std::vector<Corner> fighters = [this] {
        std::vector<Corner> made;
        for (std::uint8_t style = 1; style <= styles; ++style)
            made.push_back(Make(level, style));
        return made;
    }();
};

TEST_F(BalanceTest, EachStyleFearsAnotherAndNoneBeatsAll) {
    constexpr int fights = 200;
    double wins[styles][styles] = {};
    for (std::size_t one = 0; one < styles; ++one)
        for (std::size_t other = one + 1; other < styles; ++other) {
            const FightSetup setup{.red = fighters[one], .blue = fighters[other]};
            wins[one][other] = Fight([&](int) { return setup; }, fights).Win();
            // Each pair fights only once, and the other half of the table is the complement.
            wins[other][one] = 100 - wins[one][other];
        }
    for (std::size_t one = 0; one < styles; ++one) {
        double sum = 0, least = 100;
        for (std::size_t other = 0; other < styles; ++other) {
            if (other == one) continue;
            sum += wins[one][other];
            least = std::min(least, wins[one][other]);
        }
        EXPECT_LT(sum / (styles - 1), 58) << "style " << one + 1;
        // At least one opponent must hold the style below 47 percent, however good its average is.
        EXPECT_LT(least, 47) << "style " << one + 1;
    }
}

TEST_F(BalanceTest, NoTalentCardOrAbilityDecidesFightsOrHarmsItsFighter) {
    constexpr int fights = 60;
    // With 60 even fights the standard error is 50 / sqrt(60), about 6.5 percent. At 2.5 errors a
    // bonus passes with 33.75 to 74.25 percent of wins.
    constexpr double most = 8, error = 6.5; // in percent
    for (const auto& [name, bonus] : AllBonuses()) {
        const double gain = WinWith(bonus, fights) - 50;
        EXPECT_LT(gain, most + 2.5 * error) << name;
        EXPECT_GT(gain, -2.5 * error) << name;
    }
}

TEST_F(BalanceTest, AllRoundersWinAsOftenWithTheirUsualPlanAsWithThatOfAnyStyle) {
    constexpr double high = 14.5;
    const auto winWith = [&](const Schooling::Plan& plan) {
        FightSetup setup{.red = Make(high)};
        // Only the tactics named in the plan are replaced; red's skills stay the same, so the
        // results differ by plan alone.
        for (const auto& [tactic, points] : plan)
            setup.red.plan[tactic] = points;
        Tally tally;
        for (std::uint8_t style = 1; style <= styles; ++style) {
            setup.blue = Make(high, style);
            tally += Fight([&](int) { return setup; }, 100);
        }
        return tally.Win();
    };
    // The margin of 6 covers chance: with 50 percent for the usual plan, a style's plan may reach
    // 55 but not 56.
    const double usual = winWith(Schooling::PlanFor(Schooling::SkillsAt(high, 0, 0)));
    for (std::uint8_t style = 1; style <= styles; ++style)
        EXPECT_GT(usual, winWith(Schooling::PlanOf(style)) - 6) << "style " << int{style};
}

TEST_F(BalanceTest, TheUsualPlanSuitsTheStyleAndHasNoContradictions) {
    using enum AllTacticsEnum;
    constexpr std::uint8_t wrestling = 1, jiuJitsu = 2;
    for (std::uint8_t style = 0; style <= styles; ++style)
        for (const double reached : {0.3, 4.5, 14.5})
            for (const double bent : {0.3, 1.0}) {
                const Schooling::Plan plan = Schooling::PlanFor(Schooling::SkillsAt(reached, style, bent));
                const auto pointsFor = [&](AllTacticsEnum tactic) {
                    return plan.At(static_cast<std::uint8_t>(tactic));
                };
                const int takedowns = pointsFor(StandingTakedown) + pointsFor(ClinchTakedown);
                const std::string fighter = "style " + std::to_string(style) + ", level " + std::to_string(reached);
                // A product of zero means that at least one of the two is unused: a fighter who
                // wants takedowns must not also plan to get up from the ground.
                EXPECT_EQ(takedowns * pointsFor(GetOffTheGround), 0) << fighter;
                EXPECT_EQ(pointsFor(GoIntoClinch) * pointsFor(GetOutOfClinch), 0) << fighter;
                if (style != wrestling && style != jiuJitsu) EXPECT_EQ(takedowns, 0) << fighter;
            }
}

TEST_F(BalanceTest, OneGoodSkillDoesntDecideWhetherTheUsualPlanHasTakedowns) {
    using enum AllSkillsEnum;
    // The order must match that of the points below, as both are read with the same index.
    constexpr AllSkillsEnum skills[]{Takedown, GroundGrapplingPositions, Submissions, Punches, LowKicks, HighKicks,
                                     Knees};
    // The rows differ in few skills to show what tips the decision. Punches or kicks raised to 300
    // leave the grappler's takedowns in the plan, while all four strikes at 300 remove them.
    constexpr struct {
        const char* who;
        std::int32_t points[7];
        bool takesDown;
    } fighters[]{
        {"a grappler", {280, 170, 330, 110, 120, 100, 110}, true},
        {"a wrestler who is weak in submissions", {215, 155, 74, 106, 108, 112, 118}, true},
        {"a grappler who has learned to punch", {280, 170, 330, 300, 120, 100, 110}, true},
        {"a grappler who has learned to kick", {280, 170, 330, 110, 300, 100, 110}, true},
        {"a grappler who has learned all strikes", {280, 170, 330, 300, 300, 300, 300}, false},
        {"an all-rounder", {160, 150, 150, 150, 150, 150, 150}, false},
        {"a boxer who has learned to grapple", {300, 300, 300, 340, 120, 110, 110}, true},
    };
    for (const auto& [who, points, takesDown] : fighters) {
        Schooling::Skills known;
        for (std::size_t i = 0; i < std::size(skills); ++i)
            known[static_cast<std::uint8_t>(skills[i])] = points[i];
        const Schooling::Plan plan = Schooling::PlanFor(known);
        EXPECT_EQ(plan.At(static_cast<std::uint8_t>(AllTacticsEnum::StandingTakedown)) > 0, takesDown) << who;
    }
}

}
}
