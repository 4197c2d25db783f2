/*
 * Checks the income, timing and price rules of a gym against small text tables. The fixture's
 * constructor adds the tables shared by the tests; a test may add more and then calls Load before
 * it asks a rule that reads them. Rules that take the time as an argument get the fixed date in
 * now, while the others read the server time that SetServerTime sets beforehand. Expected values
 * are written as formulas over the table rows, so changing a row means changing the sums that use
 * it.
 */
#include "shared/rules/DisciplineHelper.h"
#include "shared/rules/GymHelper.h"
#include "shared/rules/MemberHelper.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemsGenerationsFormulaGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "support/TableTest.h"

#include <cmath>

namespace tolvex {

namespace {

// The weight of an item follows from its tier as 0.15 + 0.00175 * e^(1.37 * tier). Tier 1 gives
// about 0.1569, and tier 2, with e^2.74, about 0.1771.
constexpr double weight1 = 0.15 + 0.00175 * 3.93535; // e^1.37
constexpr double weight2 = 0.15 + 0.00175 * 15.48699;

class GymRulesTest : public TableTest {
protected:
    // Item 3 is the only decoration. Items 1 and 3 share tier 1 and so weight1, while item 2 has
    // tier 2 and weight2.
    GymRulesTest() {
        Add<ConfigGSI>("key | Value | StringValue", "stash_fill_time | 0 | 8h", "stash_fill_multiplier | 2 |",
                       "gym_stash_boost_multiplier | 1.5 |");
        Add<GymTypeGSI>("key | Tier | GenerativeFloorspace", "1 | 1 | 6");
        Add<GymTierGSI>("key | CashCollectionPerMemberPerMinute | MemberLimit | CashStashLimit", "1 | 2 | 10 | 500");
        Add<ItemGSI>("key | Tier | Size | CashMultiplier | IsDecoration", "1 | 1 | 5 | 1 | false",
                     "2 | 2 | 3 | 1 | false", "3 | 1 | 10 | 1 | true");
        Add<ItemsGenerationsFormulaGSI>("key | CurrencyID | ConstantA | ConstantB | ConstantC",
                                        "1 | 1000 | 100 | 0.001 | 0", "2 | 1017 | 100 | 1000 | 7");
    }

    // Returns what the items with these ids earn in exactly one day, so the expected values need
    // no time factor.
    static double PerDay(CurrencyType currency, const std::vector<std::int16_t>& ids, int floorspace,
                         double priority = 1) {
        GymHelper::Items items;
        for (const std::int16_t id : ids)
            items.push_back(Grid<ItemGSI>()->Get(id));
        return GymHelper::CalculateItemsStash(currency, TimeSpan::FromDays(1), priority, items, floorspace, false);
    }

    const DateTime now = DateTime::Utc(2024, 5, 10);
    TimeSpan Hours(double hours) const { return TimeSpan::FromHours(hours); }
};

}

TEST_F(GymRulesTest, FillsTheStashForALimitedTime) {
    Load();
    // Both arguments are hours before now: the last calculation and the last collection.
    const auto time = [&](double calculated, double collected) {
        return GymHelper::GetStashCalculationTimeSpan(now, now - Hours(calculated), now - Hours(collected));
    };
    // The stash fills for 8 hours after a collection. Collected 10 hours ago, it was full 2 hours
    // ago, just when it was last calculated, so nothing is left to add.
    EXPECT_EQ(time(2, 10), TimeSpan());
    // Here the calculation came 7 hours after the collection, which leaves one of the 8 hours.
    EXPECT_EQ(time(3, 10), Hours(1));
    EXPECT_EQ(time(1, 2), Hours(1));
    // Even 100 hours without a calculation count as no more than the fill time.
    EXPECT_EQ(time(100, 1), Hours(8));
}

TEST_F(GymRulesTest, LimitsItemIncomeByFloorSpace) {
    Load();
    // The item has size 10, but only the 4 units of floor space that exist earn anything.
    EXPECT_NEAR(PerDay(CurrencyType::Cash, {3}, 4), 2 * 350 * 4 * weight1, 0.01);
    // Item 2 takes 3 of the 6 units, so item 1 earns with the remaining 3 of its 5.
    EXPECT_NEAR(PerDay(CurrencyType::Cash, {2, 1}, 6), 2 * 350 * 3 * (weight1 + weight2), 0.01);
    // Decorations have their own floor space.
    EXPECT_NEAR(PerDay(CurrencyType::Cash, {2, 3}, 3), 2 * 350 * 3 * (weight1 + weight2), 0.01);
    // A priority of zero stops the income, and so does a missing multiplier for the currency in
    // the next check.
    EXPECT_EQ(PerDay(CurrencyType::Cash, {2}, 6, 0), 0);
    EXPECT_EQ(PerDay(CurrencyType::QiPoints, {2}, 6), 0);
}

TEST_F(GymRulesTest, LargeGymsEarnOnACurve) {
    // The expected value uses size 4 and multiplier 2 from this row, not the size 5 of the
    // fixture's item 1.
    Add<ItemGSI>("key | Tier | Size | FocusPointsMultiplier", "1 | 1 | 4 | 2");
    Load();
    // The formula row for currency 1017 supplies 100, 1000 and 7. The logarithm of about 1255 is
    // 7.135, so the result is 2 * (713.5 + 7), about 1441.
    EXPECT_NEAR(PerDay(CurrencyType::QiPoints, {1}, 10), 2 * (100 * std::log(1000 * 2 * 4 * weight1) + 7), 0.01);
}

TEST_F(GymRulesTest, MembersAndItemsFillTheStash) {
    Load();
    GymHelper::Amounts stash{{1000, 50}};
    const GymHelper::Amounts priority{{1000, 1}};
    // Id 99 has no row in the item table and must be skipped without disturbing its neighbours.
    GymHelper::CalculateStash(stash, priority, now - Hours(2), now - Hours(2), now, {1, 99, 2}, 1, {});
    // 2 per minute, plus the items' income for two hours; the larger item comes second.
    EXPECT_NEAR(*stash.Find(1000), 50 + 240 + 2.0 / 24 * 2 * 350 * 3 * (weight1 + weight2), 0.01);
    // The stash started with one currency; the calculation adds entries for others.
    EXPECT_EQ(stash.Size(), 6U);

    // No time has passed in this call, and gym type 77 in the next one has no row. Neither may
    // change the cash.
    GymHelper::CalculateStash(stash, priority, now, now, now, {1}, 1, {});
    GymHelper::CalculateStash(stash, priority, now - Hours(2), now - Hours(2), now, {1}, 77, {});
    EXPECT_NEAR(*stash.Find(1000), 50 + 240 + 2.0 / 24 * 2 * 350 * 3 * (weight1 + weight2), 0.01);
}

TEST_F(GymRulesTest, MembersPayByTheMinuteUpToALimit) {
    Load();
    SetServerTime(now);
    const std::int32_t at = CustomDate::ToCustomDate(now);
    // Time is counted in whole minutes, so 59 seconds yield nothing and the 7 in the stash stay as
    // they are.
    MemberHelper::Members members{.LastCalculation = at - 59, .Stash = 7};
    EXPECT_FALSE(MemberHelper::Calculate(1, members, 0, 0, 0));
    members.LastCalculation = at - 600;
    EXPECT_TRUE(MemberHelper::Calculate(1, members, 0.5F, 0, 0));
    // Ten minutes at 2 per member for 10 members make 200. The boost of 0.5 raises that to 300,
    // and the old 7 are added without a boost.
    EXPECT_EQ(members.Stash, 10 * 2 * 10 * 1.5 + 7);
    EXPECT_EQ(members.Count, 10);
    // The tolerance of one second allows for the clock moving on during the test.
    EXPECT_NEAR(members.LastCalculation, at, 1);
    members.LastCalculation = at - 60'000;
    EXPECT_TRUE(MemberHelper::Calculate(1, members, 0.5F, 0, 0));
    // 1000 minutes would bring 30000, but the stash ends at its limit of 500, which the boost
    // raises to 750 as well.
    EXPECT_EQ(members.Stash, 750);

    // 11 * 1.5 is 16.5 and becomes 17. Two billion times 1.5 does not fit into 32 bits, which must
    // throw instead of wrapping round.
    EXPECT_EQ(CollectableHelper::GetBoostedGymCashAmount(11), 17);
    EXPECT_ANY_THROW(CollectableHelper::GetBoostedGymCashAmount(2'000'000'000));
}

TEST_F(GymRulesTest, RefreshesTheCardStoreAtFixedTimes) {
    // At 01:30 a store that changes every 60 minutes is halfway through the instance from 01:00 to
    // 02:00.
    SetServerTime(DateTime::Utc(2022, 1, 1, 1, 30));
    EXPECT_EQ(DisciplineHelper::GetCurrentStoreInstance(60), DateTime::Utc(2022, 1, 1, 1));
    EXPECT_EQ(DisciplineHelper::GetCurrentStoreInstanceEnd(60), DateTime::Utc(2022, 1, 1, 2));
    EXPECT_NEAR(DisciplineHelper::GetCurrentStoreInstanceUntilEnd(60).TotalMinutes(), 30, 0.1);
    // A length of zero must still give a date and not end in a division by zero.
    EXPECT_EQ(DisciplineHelper::GetCurrentStoreInstance(0), DateTime::Utc(2022, 1, 1));
}

TEST_F(GymRulesTest, ImprovesTheChancesOfCardsByPerksAndEvents) {
    // The drop rates add up to 100, so they read directly as percentages.
    Add<DisciplineRarityGSI>("key | LocKey | DropRate", "1 | common | 88", "2 | epic | 10", "3 | legendary | 2");
    Add<ManagerPerksLevelsPriceGSI>("key | PerkId | Level | CumulativeBonus", "1 | 22 | 3 | 0.5");
    Add<GameEventGSI>("key | Type | StartTime | EndTime | Duration", "1 | BuyDiscipline | 2024-05-10T00:00:00 | "
                                                                     "2024-05-12T00:00:00 | 2d");
    Add<GameEventPerksGSI>("key | EventId | Value | IsMultilplayedValue", "1 | 1 | 2 | true");
    Load();
    const auto expect = [](const PerkLevels& perks, double epic, double legendary) {
        const auto chances = DisciplineHelper::GetDrawChances(perks);
        EXPECT_NEAR(chances.Epic, epic, 1e-6);
        EXPECT_NEAR(chances.Legendary, legendary, 1e-6);
        // Common cards take whatever the other two leave, so the three chances still add up to 1
        // after a bonus.
        EXPECT_NEAR(chances.Common, 1 - epic - legendary, 1e-6);
    };
    SetServerTime(now - Hours(1));
    expect({}, 0.1, 0.02);
    // The perk's bonus of 0.5 multiplies both rare chances by 1.5: 0.1 becomes 0.15 and 0.02
    // becomes 0.03.
    expect({{ManagerPerks::perk_DisciplineAdept, 3}}, 0.15, 0.03);
    // The event began at midnight, an hour ago. Its factor of 2 raises only the legendary chance,
    // to 0.04, and leaves the epic one at 0.1.
    SetServerTime(now + Hours(1));
    expect({}, 0.1, 0.04);
}

TEST_F(GymRulesTest, SubtractsTheRecyclingRewardFromUpgradeCosts) {
    Add<DisciplineCostsGSI>("key | Rarity | Tier | UpgradeCost | RecycleRewards", "1 | 1 | 1 | 1024_10 | 1024_5",
                            "2 | 1 | 2 | 1024_20 | 1024_8", "3 | 1 | 3 | | 1024_12", "4 | 2 | 1 | 1025_99 |");
    Load();
    EXPECT_EQ(DisciplineHelper::GetfullDisciplinePointsBonus(1, 3), ItemIdCount(1024, 19));
    // Tier 1 has no upgrade behind it, so the result is empty. Rarity 2 has no row for tier 2, and
    // asking for it throws.
    EXPECT_EQ(DisciplineHelper::GetfullDisciplinePointsBonus(1, 1), ItemIdCount());
    EXPECT_ANY_THROW(DisciplineHelper::GetfullDisciplinePointsBonus(2, 2));
}

}
