/*
 * Checks how prices, rewards and training costs follow from table rows together with cohorts, gym
 * tiers, perks and VIP levels. Each test adds the rows it needs, calls Load and then asks the
 * table fetched with Grid. Many tables look up the nearest suitable row instead of an exact key,
 * so the checks sit just below, on and above the limits. Rows are out of order or disabled in
 * places to show that a lookup does not depend on a tidy table.
 */
#include "support/TableTest.h"

#include "shared/rules/RewardHelper.h"
#include "shared/tables/BankItemGSI.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/CohortScalingMapGSI.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/CurrencyScalingGSI.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/DailyRankingRewardsGSI.h"
#include "shared/tables/DefaultCountableItemDGSI.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/PromoCodeRewardGSI.h"
#include "shared/tables/PurchasePathNodeGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainingCostGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

namespace tolvex {

namespace {

class EconomyTest : public TableTest {
protected:
    // Sets how many leading digits of a scaled amount are kept; with 2, 12345 becomes 12000.
    void AddRoundDigits(std::string_view digits) {
        Add<ConfigGSI>("key | Value", std::string("iap_scaling_round_digits | ").append(digits));
    }
};

}

TEST_F(EconomyTest, ScalesRewardsByTheFirstKnownCohort) {
    // Columns A and B are scaling plans, and the next table assigns cohorts to them. Rows marked
    // Starting apply to the amounts a player begins with, the others to rewards.
    Add<CurrencyScalingGSI>("key | CurrencyId | Starting | Default | A | B", "1 | 1000 | false | 1 | 1.5 | 3",
                            "2 | 1000 | true | 2 | 1.25 | 1");
    Add<CohortScalingMapGSI>("key | CurrencyScalingPlan | Cohort", "1 | B | rich", "2 | A | test");
    Add<DefaultCountableItemDGSI>("key | Count", "1000 | 1000", "1001 | 5");
    AddRoundDigits("2");
    Load();
    const auto scaled = [](std::string_view items, const Cohorts& cohorts) {
        return ItemIdCountArrayExt::ToText(RewardHelper::GetScaledCurrency(Items(items), cohorts));
    };
    // Plan A turns 3 into 4.5, which ends as 4. Currency 1001 has no scaling row and keeps its
    // amount.
    EXPECT_EQ(scaled("1000_3,1001_50", {"test"}), "1000_4,1001_50");
    // Plan B of the cohort rich applies, 3 * 3 = 9, although test is named first. Only one plan is
    // used, never both.
    EXPECT_EQ(scaled("1000_3", {"test", "rich"}), "1000_9");
    // A cohort without a plan falls back to the Default column, here 1.
    EXPECT_EQ(scaled("1000_3", {"unknown"}), "1000_3");
    // Single precision would change this to 2147483648.
    EXPECT_EQ(scaled("1000_2147483647", {}), "1000_2147483647");
    // Three times the largest 32-bit number stays at that number instead of overflowing.
    EXPECT_EQ(scaled("1000_2147483647", {"rich"}), "1000_2147483647");
    EXPECT_TRUE(RewardHelper::GetScaledCurrency({}, {}).empty());

    const auto starting = Grid<DefaultCountableItemDGSI>();
    // The starting row counts here: 1000 * 1.25 = 1250, shortened to two digits as 1200. A
    // currency without a scaling row keeps its count, and one without a default row gives 0.
    EXPECT_EQ(starting->GetDefaultCountableItem(1000, {"test"}), 1200);
    EXPECT_EQ(starting->GetDefaultCountableItem(1001, {"test"}), 5);
    EXPECT_EQ(starting->GetDefaultCountableItem(1002, {"test"}), 0);
}

TEST_F(EconomyTest, PacksAndDailyRewardsGrowWithTheGymTier) {
    Add<GymTierGSI>("key | DailyObjectivesCashMultiplier | DailyObjectivesPrestigeMultiplier", "1 | 1 | 1",
                    "2 | 1.5 | 3");
    Add<BankItemGSI>("key | Resources", "1 | 1000_12345,1001_50,1002_10");
    // The keys do not follow the points, and the milestone at 100 has no reward.
    Add<DailyQuestRewardsGSI>("key | Points | Reward", "7 | 200 | 1000_1234", "5 | 50 | 1000_1", "6 | 100 |");
    AddRoundDigits("2");
    Load();
    const auto pack = Grid<BankItemGSI>()->Get(1);
    EXPECT_EQ(pack->GetScaledResources(1), Items("1000_12000,1001_50,1002_10"));
    // Tier 2 multiplies currency 1000 by 1.5 and 1002 by 3, while 1001 does not grow. A tier
    // without a row throws.
    EXPECT_EQ(pack->GetScaledResources(2), Items("1000_18000,1001_50,1002_30"));
    EXPECT_THROW(pack->GetScaledResources(3), ArgumentError);

    const auto milestones = Grid<DailyQuestRewardsGSI>();
    // From 60 points the next milestone is 100, but it has no reward, so the one at 200 is
    // returned. Beyond the last milestone that last one stays.
    EXPECT_EQ(milestones->GetDailyRewardsForPoints(60)->Points, 200);
    EXPECT_EQ(milestones->GetDailyRewardsForPoints(500)->Points, 200);
    // 1234 * 1.5 is 1851; unlike the pack, a milestone keeps all its digits.
    EXPECT_EQ(milestones->Get(7)->GetScaledResources(2, {}), Items("1000_1851"));
    // The ranking table has no rows here, so there is nothing to fall back on.
    EXPECT_THROW(Grid<DailyRankingRewardsGSI>()->GetDailyRankingReward(1), InvalidOperationError);
}

TEST_F(EconomyTest, GivesChampionshipTicketsOnlyOnDaysWithAChampionship) {
    Add<DailyRankingRewardsGSI>("key | Division | Reward", "1 | 3 | 1000_10,1030_1");
    // One visible and six hidden days make the event repeat weekly, open from noon to noon.
    Add<GameEventGSI>("key | Type | StartTime | EndTime | Duration | HiddenDuration | IsRepeating",
                      "1 | ChampionshipDivision | 2060-01-01T12:00:00 | 2061-01-01 | 1d | 6d | true");
    Load();
    const auto reward = [&](DateTime now) {
        SetServerTime(now);
        // Division 2 has no row of its own and gets the one of division 3.
        return ItemIdCountArrayExt::ToText(
            Grid<DailyRankingRewardsGSI>()->GetDailyRankingReward(2)->GetScaledRewards({}));
    };
    EXPECT_EQ(reward(DateTime::Utc(2059, 12, 31, 23)), "1000_10");
    // The event opens only at noon, but the whole day of its start already counts. On the second
    // day the ticket remains until the event closes at noon.
    EXPECT_EQ(reward(DateTime::Utc(2060, 1, 1, 1)), "1000_10,1030_1");
    EXPECT_EQ(reward(DateTime::Utc(2060, 1, 2, 11)), "1000_10,1030_1");
    EXPECT_EQ(reward(DateTime::Utc(2060, 1, 2, 13)), "1000_10");
}

TEST_F(EconomyTest, PerksLowerPricesAndTimes) {
    Add<ManagerPerksLevelsPriceGSI>("key | PerkId | Level | CumulativeBonus | UpgradeCost", "1 | 5 | 1 | 0.1 |",
                                    "2 | 12 | 1 | 0.1 |", "3 | 6 | 1 | 0.5 | 1000_100",
                                    "4 | 6 | 2 | 0.75 | 1000_200,1001_5", "5 | 6 | 3 | 0.8 | 1000_300",
                                    "6 | 15 | 1 | 0.5 |");
    Add<TrainerGSI>("key | Price | TrainingSkillIdPoint", "1 | 1000_95,1001_95 | 7:100");
    Add<GymTypeGSI>("key | Price", "1 | 1000_95,1001_95");
    Add<TrainingCostGSI>("key | TrainingTime", "1 | 30");
    Load();
    const PerkLevels levels{{ManagerPerks::perk_renowned_influencer, 1},
                            {ManagerPerks::perk_art_of_the_deal, 1},
                            {ManagerPerks::perk_coaching_experience3, 1}};
    const auto trainer = Grid<TrainerGSI>()->Get(1);
    // The trainer perk lowers only currency 1000: 95 * 0.9 = 85.5, rounded to 86. The gym perk
    // below lowers both currencies.
    EXPECT_EQ(TrainerGRSIExt::GetPrice(*trainer, levels), Items("1000_86,1001_95"));
    EXPECT_EQ(TrainerGRSIExt::GetPrice(*trainer, {}), trainer->Price);
    EXPECT_EQ(TrainerGRSIExt::GetTotalSkillPoint(*trainer), 100);
    EXPECT_EQ(GymGRSIExt::GetPrice(*Grid<GymTypeGSI>()->Get(1), levels), Items("1000_86,1001_86"));
    // The perk bonus of 0.5 halves the 30 of the only row.
    EXPECT_EQ(TrainingCostGRSIExt::GetTrainingTime(0, {}, levels), 15);

    const auto prices = Grid<ManagerPerksLevelsPriceGSI>();
    // The cost in a row is paid for leaving its level. Reaching level 3 therefore adds rows 1 and
    // 2, 100 + 200 and 5, but not the 300 of level 3 itself.
    EXPECT_EQ(prices->GetTotalUpgradePrice(6, 3), Items("1000_300,1001_5"));
    EXPECT_TRUE(prices->GetTotalUpgradePrice(6, 1).empty());
    EXPECT_EQ(prices->GetLevelBonus(6, 2), 0.75F);
    // An unknown level simply has no bonus, but asking for its cost is an error.
    EXPECT_EQ(prices->GetLevelBonus(6, 4), 0);
    EXPECT_THROW(prices->GetLevelUpgradeCost(6, 4), OutOfRangeError);
}

TEST_F(EconomyTest, PricesAnUpgradeByItsRemainingTime) {
    Add<EquipmentTierGSI>("key | UpgradeTimeSeconds | UpgradeCost", "1 | 3600 | 7", "2 | 0 | 7");
    Load();
    const auto tiers = Grid<EquipmentTierGSI>();
    // Half of the hour is left, so half of the price is due: 3.5, rounded to 4.
    EXPECT_EQ(tiers->Get(1)->GetUpgradeCost(TimeSpan::FromMinutes(30)), 4);
    EXPECT_EQ(tiers->Get(1)->GetUpgradeCost({}), 0);
    // A tier without upgrade time costs nothing, which also avoids dividing by zero.
    EXPECT_EQ(tiers->Get(2)->GetUpgradeCost(TimeSpan::FromMinutes(30)), 0);
}

TEST_F(EconomyTest, UsesThePromoCodeRewardOfTheNextLowerGymTier) {
    Add<PromoCodeRewardGSI>("key | CodeId | GymTier", "1 | 1 | 3", "2 | 1 | 1", "3 | 1 | 5", "4 | 1 | 3", "5 | 2 | 9");
    Load();
    // Gives the key of the row found, or 0 for a null pointer, so all cases compare as numbers.
    const auto key = [&](std::int32_t code, int tier) {
        const auto row = Grid<PromoCodeRewardGSI>()->GetByGymTier(code, tier);
        return row ? row->InnerKey() : 0;
    };
    // Rows 1 and 4 have the same code and tier; the first one is used.
    EXPECT_EQ(key(1, 3), 1);
    EXPECT_EQ(key(1, 4), 1);
    EXPECT_EQ(key(1, 9), 3);
    // No row lies at or below tier 0, so the lowest tier of the code serves instead. Code 2 gets
    // its row for tier 9 in the same way, and only an unknown code finds nothing.
    EXPECT_EQ(key(1, 0), 2);
    EXPECT_EQ(key(2, 1), 5);
    EXPECT_EQ(key(3, 1), 0);

    PurchasePathNodeGRSI node;
    // 66536 is 65536 + 1000, so it gives the same currency as 1000 once cut to 16 bits.
    for (const auto& [type, currency] : {std::pair(1000, CurrencyType::Cash), std::pair(999, CurrencyType::None),
                                         std::pair(66536, CurrencyType::Cash)}) {
        node.RewardsType = type;
        EXPECT_EQ(node.RewardsCurrency(), currency) << type;
    }
}

TEST_F(EconomyTest, UsesTheLastTrainingCostThatSkillPointsReach) {
    Add<TrainingCostGSI>("key | Skillpoints | StaminaCost | TrainingTime", "1 | 10 | 2 | 10", "2 | 100 | 5 | 60");
    // The override replaces one property of row 2 for cohort A. The cost is a whole number, so 7.9
    // counts as 7.
    Add<CohortOverrideGSI>("key | Cohort | Type | OverrideId | Property | Value",
                           "1 | A | TrainingCosts | 2 | StaminaCost | 7.9");
    Add<ConfigGSI>("key | Value", "training_time_lowlevel | 50", "training_time_midlevel | 100",
                   "training_time_highlevel | 200", "training_time_lowlevel_multiplier | 0.5",
                   "training_time_midlevel_multiplier | 0.75", "training_time_highlevel_multiplier | 2");
    Load();
    const auto costs = Grid<TrainingCostGSI>();
    // Below the first row training is free.
    EXPECT_EQ(costs->GetCost(9, {}), 0);
    EXPECT_EQ(costs->GetCost(99, {}), 2);
    EXPECT_EQ(costs->GetCost(100, {}), 5);
    EXPECT_EQ(costs->GetCost(100, {"A"}), 7);
    // The row gives the base time and the limits give the factor: below 50 points 10 * 0.5, below
    // 100 points 10 * 0.75, below 200 points 60 * 2, and from 200 on the plain 60. A limit itself
    // already belongs to the next range.
    for (const auto& [points, minutes] :
         {std::pair(9, 0.0), std::pair(49, 5.0), std::pair(50, 7.5), std::pair(100, 120.0), std::pair(200, 60.0)})
        EXPECT_EQ(costs->GetTrainingTime(points, {}), minutes) << points;
}

TEST_F(EconomyTest, AddsVipRewardsUnlessOneReplacesThem) {
    Add<VipLevelGSI>("key | Points", "1 | 100", "2 | 300", "3 | 900");
    // Rows 1 and 2 replace earlier rewards of their type, row 3 is disabled, and the packs in rows
    // 4 and 5 add up.
    Add<VipLevelRewardGSI>("key | VipLevel | RewardType | Value | StringValue | ReplacePrevious | Enabled",
                           "1 | 2 | GymIncome | 10 | | true | true", "2 | 4 | GymIncome | 25 | | true | true",
                           "3 | 3 | GymIncome | 90 | | true | false",
                           "4 | 1 | LevelUpPack | | 1001_50, 1000_2000 ,nothing | false | true",
                           "5 | 3 | LevelUpPack | | 1001_x | false | true");
    Load();
    const auto levels = Grid<VipLevelGSI>();
    for (const auto& [points, level] : {std::pair(99, 0), std::pair(100, 1), std::pair(899, 2), std::pair(5000, 3)})
        EXPECT_EQ(levels->GetVipLevel(points), level) << points;
    EXPECT_EQ(levels->GetMaxLevel(), 3);

    const auto rewards = Grid<VipLevelRewardGSI>();
    EXPECT_EQ(rewards->GetVipGymIncomeModifier(1), 0);
    // The 90 of level 3 is disabled, so the 10 percent of level 2 still holds. Level 5 has 25
    // percent and not 35, because row 2 replaces row 1.
    EXPECT_EQ(rewards->GetVipGymIncomeModifier(3), 0.1F);
    EXPECT_EQ(rewards->GetVipGymIncomeModifier(5), 0.25F);
    std::vector<std::int64_t> all;
    for (const auto& reward : rewards->GetAllRewards(4))
        all.push_back(reward->InnerKey());
    // Row 2 has pushed out row 1, row 3 is disabled, and both packs remain.
    EXPECT_EQ(all, (std::vector<std::int64_t>{2, 4, 5}));
    EXPECT_EQ(rewards->GetLevelRewards(3).size(), 1U);
    // Spaces around an entry are ignored and the entry without an amount is skipped. An amount
    // that is no number, as in row 5, is an error. Asking for another reward type gives an empty
    // list.
    EXPECT_EQ(rewards->Get(4)->GetValueAsItems(VipRewardType::LevelUpPack), Items("1001_50,1000_2000"));
    EXPECT_TRUE(rewards->Get(4)->GetValueAsItems(VipRewardType::GymIncome).empty());
    EXPECT_THROW(rewards->Get(5)->GetValueAsItems(VipRewardType::LevelUpPack), FormatError);
}

}
