/*
 * Checks how items form tiers, what they cost and return, and how they produce prestige over time.
 * Hand-written rows are loaded first, and the rules are then asked with different bonuses and
 * moments. The prestige test moves the server time from before an event into it, and its helpers
 * measure back from that time, so they must be called after SetServerTime.
 */
#include "support/TableTest.h"

#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"

namespace tolvex {

namespace {

class ItemTest : public TableTest {};

}

TEST_F(ItemTest, GroupsRowsWithTheSameNameAsTiers) {
    // These values belong to the table as a whole and not to a row: all items sell for half their
    // price, in currency 1000.
    AddOwn<ItemGSI>("SellPercent | SellCurrencyId", "50 | 1000");
    // The rack tiers are out of order on purpose. Sorted by tier, their keys are 2, 3, 1, so index
    // 1 of the group is key 3.
    Add<ItemGSI>("key | Name | Tier | Price", "1 | rack | 3 | 1000_400", "2 | rack | 1 | 1000_3",
                 "3 | rack | 2 | 1001_5,1000_200", "4 | plant | 1 | 1001_9", "5 | bell | 1 | 1000_30000000");
    Load();
    const auto items = Grid<ItemGSI>();
    EXPECT_EQ(items->GetMaxTierOfItem("rack"), 3);
    EXPECT_EQ(items->GetMaxTierOfItem("unknown"), 1);
    EXPECT_EQ(items->GetItemGroupMapping().at("rack")[1]->InnerKey(), 3);
    EXPECT_EQ(items->GetTierItemsByName(2, "rack").at(0)->InnerKey(), 3);
    // The last number limits the next tier: from 1 to 2 is allowed with 2, but from 2 to 3 is not.
    // Tier 3 is the top, so even 9 does not help.
    EXPECT_TRUE(items->CanUpgradeItem("rack", 1, 2));
    EXPECT_FALSE(items->CanUpgradeItem("rack", 2, 2));
    EXPECT_FALSE(items->CanUpgradeItem("rack", 3, 9));
    EXPECT_TRUE(items->MoreThanOneItemInGroup(*items->Get(1)));
    EXPECT_FALSE(items->MoreThanOneItemInGroup(*items->Get(4)));

    EXPECT_EQ(items->GetTotalUpgradePrice(2), Items("1000_3"));
    EXPECT_EQ(items->GetTotalUpgradePrice(3), Items("1000_3"));
    // Adds up the tiers below the item and leaves out its own 400: 3 + 200 of currency 1000 and 5
    // of 1001. A first tier has none below it and gives its own price, and an unknown key gives
    // nullopt.
    EXPECT_EQ(items->GetTotalUpgradePrice(1), Items("1000_203,1001_5"));
    EXPECT_EQ(items->GetTotalUpgradePrice(99), std::nullopt);

    // Half of 3 is cut to 1. Item 4 has no price in the selling currency but still brings the
    // minimum of 1.
    for (const auto& [key, price] : {std::pair(2, 1), std::pair(3, 100), std::pair(4, 1), std::pair(5, 15000000)})
        EXPECT_EQ(ItemGRSIExt::GetSellPrice(*items->Get(static_cast<std::int16_t>(key))),
                  ItemIdCount(CurrencyType::Cash, price));
    EXPECT_EQ(items->GetNextUpgradeItem(*items->Get(2))->InnerKey(), 3);
    EXPECT_EQ(items->GetNextUpgradeItem(*items->Get(1)), nullptr);
}

TEST_F(ItemTest, ProducesPrestigeUpToTheLimit) {
    Add<ItemGSI>("key | GeneratePrestige | PrestigeLimit | IsDecoration | Price", "1 | 10 | 100 | false | 1000_95",
                 "2 | 10 | 100 | true | 1000_95", "3 | 0 | 100 | false |");
    Add<GameEventGSI>("key | Type | StartTime | EndTime", "1 | ItemPrestigeBoost | 2060-02-01 | 2060-03-01");
    Add<GameEventPerksGSI>("key | Value", "1 |", "2 |", "3 | 20");
    Add<ManagerPerksLevelsPriceGSI>("key | PerkId | Level | CumulativeBonus", "1 | 6 | 1 | 0.1");
    Load();
    const auto items = Grid<ItemGSI>();
    const DateTime now = DateTime::Utc(2060, 1, 1);
    SetServerTime(now);
    const auto prestige = [&](std::int16_t key, double hours, const PrestigeBonuses& bonuses) {
        return ItemGRSIExt::Regenerate(*items->Get(key), CustomDate::ServerNow() - TimeSpan::FromHours(hours), bonuses);
    };
    EXPECT_EQ(prestige(1, 3, {}), 30);
    EXPECT_EQ(prestige(1, 20, {}), 100);
    EXPECT_EQ(prestige(1, 3, {.Vip = 50}), 45);
    // VIP and manager shares add up before the ad factor: 100 * (1 + 0.5 + 0.5) * 2 = 400. At 40
    // per hour, 20 hours would give 800, so the limit decides.
    EXPECT_EQ(prestige(1, 20, {.Vip = 50, .ManagerPerk = 0.5, .AdPerk = 2}), 400);
    EXPECT_EQ(ItemGRSIExt::GetPrestigeLimit(*items->Get(1), {.Vip = 50}), 150);

    const auto hoursToFull = [&](std::int16_t key, double hours) {
        return ItemGRSIExt::TimeToFull(*items->Get(key), CustomDate::ServerNow() - TimeSpan::FromHours(hours), {});
    };
    // After 4 hours 40 of 100 are there, and the missing 60 take 6 hours at 10 per hour. An item
    // that produces nothing never fills, which the largest time span stands for.
    EXPECT_NEAR(hoursToFull(1, 4).TotalHours(), 6, 0.001);
    EXPECT_EQ(hoursToFull(1, 11), TimeSpan());
    EXPECT_EQ(hoursToFull(3, 4), TimeSpan{INT64_MAX});

    SetServerTime(DateTime::Utc(2060, 2, 2));
    // The event raises the limit by 20 percent to 120. Skipping events or being a decoration keeps
    // it at 100.
    EXPECT_EQ(prestige(1, 20, {}), 120);
    EXPECT_EQ(prestige(1, 20, {.SkipGameEvent = true}), 100);
    EXPECT_EQ(prestige(2, 20, {}), 100);

    const PerkLevels levels{{ManagerPerks::perk_dealmaker, 1}};
    // 95 less 10 percent is 85.5, charged as 86. Decorations get no discount.
    EXPECT_EQ(ItemGRSIExt::GetPrice(*items->Get(1), levels), Items("1000_86"));
    EXPECT_EQ(ItemGRSIExt::GetPrice(*items->Get(2), levels), Items("1000_95"));
}

}
