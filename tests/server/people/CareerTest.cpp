/*
 * Examines 600 generated careers as a population: whether they fill tiers, regions, classes and
 * teams, and whether they develop plausibly. A career is made from a seed and can be asked about
 * any moment, so the tests move no clock; they add days, in seconds, to the career's own Before().
 * Since the seeds are fixed, the limits are checked against the same people in each run.
 */
#include "server/people/Career.h"

#include "base/core/Files.h"
#include "base/core/Seconds.h"
#include "server/people/Schooling.h"
#include "shared/data/Storage.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "support/Folders.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

namespace tolvex::server {

namespace {

constexpr int managers = 600;

// The storage must be loaded before the careers are made and asked, because their tiers and
// nationalities are looked up in its tables. A missing file throws at value() and fails the test
// at once. The fixture is built anew for each test.
struct CareerTest : testing::Test {
    Process process;
    std::vector<Career> all;

    CareerTest() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        for (int seed = 1; seed <= managers; ++seed)
            all.emplace_back(seed);
    }
};

}

// A player finds managers of their tier at once, and also half a year later.
TEST_F(CareerTest, EveryTierAndRegionHasManagers) {
    for (const double later : {0.0, 180.0}) {
        std::map<int, int> tiers;
        std::map<int, int> regions;
        for (const Career& career : all) {
            // Each career counts from its own Before(), so the later round shows everybody 180
            // days on, not one common date.
            ++tiers[career.Tier(career.Before() + later * day)];
            ++regions[Storage::GetGrid<NationalityGSI>()->Get(career.Nationality())->RegionId];
        }
        // A tier without managers has no entry in the map, so the loop below can't notice it; the
        // number of entries does. An even spread would give 75 managers to each tier.
        EXPECT_EQ(tiers.size(), 8U);
        for (const auto& [tier, count] : tiers)
            EXPECT_GE(count, 25) << "tier " << tier << " after " << later << " days";
        EXPECT_EQ(regions.size(), 13U); // all but that of nobody
    }
}

TEST_F(CareerTest, EveryClassHasFightersOfEveryLevel) {
    std::map<std::pair<int, int>, int> found;
    std::size_t fighters = 0;
    for (const Career& career : all) {
        const auto tier = Storage::GetGrid<GymTierGSI>()->Get(career.Tier(career.Before()));
        EXPECT_LE(career.Fighters().size(), tier->MaxRoster);
        fighters += career.Fighters().size();
        // Level counts from zero and the cast drops any fraction, so a result of 4 or 4.9 is
        // counted as level 5.
        for (const Career::Fighter& fighter : career.Fighters())
            ++found[{fighter.weightClass, static_cast<int>(career.Level(career.Before(), fighter)) + 1}];
    }
    // Between five and seven fighters on average, which means 3000 to 4200 in all.
    EXPECT_NEAR(static_cast<double>(fighters) / managers, 6, 1);
    // All 144 pairs of class and level must occur. A missing pair is created with a count of zero
    // by the lookup and so reported as such.
    for (int weightClass = 1; weightClass <= 8; ++weightClass)
        for (int level = 1; level <= 18; ++level)
            EXPECT_GT((found[{weightClass, level}]), 0) << "class " << weightClass << ", level " << level;
}

// A quick fight chooses among the four next fighters on each side.
TEST_F(CareerTest, BeginnersHaveEnoughEqualsInEveryClass) {
    constexpr std::size_t next = 4;
    for (const double later : {0.0, 300.0, 1000.0})
        for (const int points : {45, 68, 82, 200, 400})
            for (int weightClass = 1; weightClass <= 8; ++weightClass) {
                std::vector<int> stronger;
                for (const Career& career : all)
                    for (const Career::Fighter& fighter : career.Fighters())
                        if (fighter.weightClass == weightClass)
                            stronger.push_back(
                                Schooling::PointsAt(career.Level(career.Before() + later * day, fighter)));
                // What remains is at least as strong as the beginner. After sorting, the fourth
                // entry is the weakest limit that still includes four opponents.
                std::erase_if(stronger, [&](int other) { return other < points; });
                std::ranges::sort(stronger);
                ASSERT_GE(stronger.size(), next);
                // The fourth may be stronger by a quarter at most, rounded down: for 45 points the
                // limit is 56, for 68 it is 85.
                EXPECT_LE(stronger[next - 1], points * 5 / 4)
                    << "class " << weightClass << ", " << points << " points, after " << later << " days";
            }
}

// Level five is 4 here, as levels count from zero. Managers whose team is 0 belong to none and are
// left out.
TEST_F(CareerTest, EveryTeamCanFillAllClassesFromLevelFive) {
    std::map<std::int64_t, std::set<int>> classes;
    for (const Career& career : all)
        for (const Career::Fighter& fighter : career.Fighters())
            if (career.Team() != 0 && career.Level(career.Before(), fighter) >= 4)
                classes[career.Team()].insert(fighter.weightClass);
    // Teams without any such fighter would be missing from the map, so their number is checked
    // before their classes.
    EXPECT_EQ(classes.size(), static_cast<std::size_t>(Career::teams));
    for (const auto& [team, filled] : classes)
        EXPECT_EQ(filled.size(), 8U) << "team " << team;
}

TEST_F(CareerTest, ManagersImproveAndOvertakeEachOther) {
    int risen = 0;
    int overtaken = 0;
    // Prestige may not fall within a week. Trophies may, as long as more than 200 of the 600
    // managers gain some.
    for (std::size_t i = 0; i < all.size(); ++i) {
        const auto at = [&](std::size_t who, double days) { return all[who].Trophies(all[who].Before() + days * day); };
        EXPECT_GE(all[i].Prestige(all[i].Before() + 7 * day), all[i].Prestige(all[i].Before()));
        risen += at(i, 7) > at(i, 0);
        // Compares neighbours by seed and counts the pairs whose order has changed after a week; a
        // tie counts as not being ahead.
        if (i > 0) overtaken += (at(i, 7) > at(i - 1, 7)) != (at(i, 0) > at(i - 1, 0));
    }
    EXPECT_GT(risen, managers / 3);
    EXPECT_GT(overtaken, 5);
}

// So the most successful player always has rivals, even after years.
TEST_F(CareerTest, SomeManagersNeverStopImproving) {
    // The best may be a different manager each time; what matters is the height of the top.
    // Together the three steps demand more than 1.8 times the first value after 600 days.
    const auto best = [&](double days) {
        std::int32_t most = 0;
        for (const Career& career : all)
            most = std::max(most, career.Trophies(career.Before() + days * day));
        return most;
    };
    EXPECT_GT(best(150), 1.5 * best(0));
    EXPECT_GT(best(300), 1.1 * best(150));
    EXPECT_GT(best(600), 1.1 * best(300)) << "prestige has reached its limit";
}

TEST_F(CareerTest, NamesAreUnique) {
    std::set<std::string> names;
    std::set<std::string> gyms;
    for (const Career& career : all) {
        names.insert(career.ManagerName());
        gyms.insert(career.GymName());
        // Asking twice must give the same name, so a name can't be drawn afresh with each call.
        EXPECT_EQ(career.ManagerName(), career.ManagerName());
    }
    // Some repetition is accepted: more than 570 different names and more than 480 different gyms
    // among 600.
    EXPECT_GT(names.size(), managers * 95U / 100);
    EXPECT_GT(gyms.size(), managers * 80U / 100);
}

// No points are lost to rounding or to the limit of a skill.
TEST_F(CareerTest, SkillsAddUp) {
    // The small sums would show points lost to rounding. At 12000 the limit matters: with 1000 at
    // most for a skill, at least twelve skills are needed to hold them all.
    for (const int points : {40, 63, 970, 9500, 12000})
        for (std::uint8_t style = 0; style <= 6; ++style) {
            std::int32_t sum = 0;
            for (const auto& [skill, value] : Schooling::FightSkills(points, style, 0.7)) {
                EXPECT_LE(value, 1000);
                sum += value;
            }
            EXPECT_EQ(sum, points);
        }
}

}
