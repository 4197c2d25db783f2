/*
 * Checks lookups that pick one row by rank, score, weight or name, and what they answer when
 * nothing fits. The tables are built so that the wrong choice would give a different key or
 * amount. Missing matches are handled differently from table to table: some return null or an
 * empty list, some a row with key 0, some a default, and some throw. Callers depend on these
 * differences, so each one is pinned down here.
 */
#include "support/TableTest.h"

#include "base/core/Errors.h"
#include "shared/rules/StorageHelper.h"
#include "shared/tables/AdPerksGSI.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "shared/tables/AdsGSI.h"
#include "shared/tables/AdsUserCohortsGSI.h"
#include "shared/tables/ArenaTypeGSI.h"
#include "shared/tables/ChestGSI.h"
#include "shared/tables/CustomizationCategoryCostGSI.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/TeamChallengeFightersGSI.h"
#include "shared/tables/TeamChallengeRewardBonusesGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"
#include "shared/tables/WorldGroupGSI.h"

namespace tolvex {

namespace {

class LookupTest : public TableTest {};

}

TEST_F(LookupTest, ChoosesVideoRewardsByWeightAndGymTier) {
    Add<AdV2RewardGSI>("key | AdType | GymTier | Weight | Rewards", "1 | DailyGift | 1 | 3 | 1000_10,1001_5",
                       "2 | DailyGift | 1 | 1 | 1000_20", "3 | DailyGift | 2 | 1 | 1000_7",
                       "4 | CollectStashBoost | 3 | 1 | 1000_7");
    Load();
    const auto rewards = Grid<AdV2RewardGSI>();
    // Tier 2 has a row of its own, so only that one can be drawn.
    EXPECT_EQ(rewards->GetWeightedReward(VideoAd::DailyGift, 2), Items("1000_7"));
    // Tier 4 has no rows and falls back to tier 1, where 20 is the most. The boost below has rows
    // only for tier 3, so tier 1 finds neither its own nor a fallback and throws.
    EXPECT_EQ(rewards->GetMaxReward(VideoAd::DailyGift, 4), Items("1000_20"));
    EXPECT_THROW(rewards->GetGymTierReward(VideoAd::CollectStashBoost, 1), ArgumentError);
    // Weights 3 and 1 should pick row 1 in three of four draws, about 3000 of 4000. The standard
    // deviation is about 27, so a tolerance of 200 makes a chance failure practically impossible.
    int heavier = 0;
    for (int i = 0; i < 4000; ++i)
        heavier += rewards->GetGymTierReward(VideoAd::DailyGift, 4)->InnerKey() == 1;
    EXPECT_NEAR(heavier, 3000, 200);
}

TEST_F(LookupTest, WatchedVideosRaiseAPerk) {
    AdPerkGRSI perk;
    // Each number is the count of further ads for the next level, not a total: levels start at 5,
    // 5 + 10 = 15 and 15 + 20 = 35 ads.
    perk.PerkLevels = {5, 10, 20};
    perk.PerkModifiers = {0.1, 0.2};
    EXPECT_EQ(perk.TotalAdsToMax(), 35);
    struct Case {
        int watched;
        int level;
        double modifier;
    };
    // The cases sit on both sides of a threshold: 14 ads are still level 1, and 15 reach level 2.
    // Level 3 has no entry in PerkModifiers, which gives 0 instead of reading past the end.
    for (const Case& one : {Case{4, 0, 0}, Case{5, 1, 0.1}, Case{14, 1, 0.1}, Case{15, 2, 0.2}, Case{100, 3, 0}}) {
        EXPECT_EQ(perk.GetLevel(one.watched), one.level);
        EXPECT_EQ(perk.GetModifier(one.watched), one.modifier);
    }
}

TEST_F(LookupTest, FindsAdCohortsAndPlacements) {
    Add<AdsUserCohortsGSI>("key | EcpmMax", "1 | 0.5", "2 | 2", "3 | 10");
    Add<AdsGSI>("key | IronSourceId | GymTier", "5 | DailyGift | 3", "6 | 8 | 2", "7 | dailygift | 1");
    Load();
    // A cohort includes its own maximum, so 0.5 is still cohort 1. Values above the last maximum
    // stay in the last cohort.
    for (const auto& [ecpm, cohort] : {std::pair(0.5F, 1), std::pair(0.6F, 2), std::pair(50.0F, 3)})
        EXPECT_EQ(Grid<AdsUserCohortsGSI>()->GetCohortId(ecpm), cohort) << ecpm;
    EXPECT_EQ(Grid<AdsGSI>()->GetAdStorageID(VideoAd::DailyGift, 3)->InnerKey(), 5);
    // No row has tier 9, and the answer is row 6 with tier 2, not row 5 with tier 3. Row 6 also
    // shows that the column accepts the number of an ad in place of its name.
    EXPECT_EQ(Grid<AdsGSI>()->GetAdStorageID(VideoAd::DailyGift, 9)->InnerKey(), 6);
    EXPECT_EQ(Grid<AdsGSI>()->GetAdStorageID(VideoAd::AdPerk, 3), nullptr);
}

TEST_F(LookupTest, UsesEnglishModelNamesInEveryLanguage) {
    Add<ArenaTypeGSI>("key | LocKey", "1 | hall", "2 | park", "3 | hall_at_night");
    Add<GymTypeGSI>("key | LocKey | Tier", "1 | boxing | 2", "2 | house | 9");
    Add<GymTierGSI>("key | CashCollectionPerMemberPerMinute | MemberLimit", "1 | |", "2 | 0.5 | 20");
    Load();
    StorageHelper::SetEnglishLanguage("English");
    // Gives different texts for English and for other languages, so a model name built from the
    // displayed language would be noticed. Both hall keys become "Hall" in English.
    StorageHelper::SetLocalizationResolver(
        [](StorageKeyType, std::string_view key, std::string_view, std::string_view language, bool) -> std::string {
            if (language != "English") return std::string(key) + " auf Deutsch";
            return key == "boxing" ? "Boxing Gym" : key == "house" ? "The gym House" : key == "park" ? "Park" : "Hall";
        });
    const auto arenas = Grid<ArenaTypeGSI>();
    // Arenas with the same English name share the model of the first one, so row 3 uses Arena1.
    EXPECT_EQ(arenas->Get(3)->ModelName(), "Arena1");
    EXPECT_EQ(arenas->Get(2)->ModelName(), "Arena2");
    EXPECT_EQ(arenas->Get(2)->Name(), "park auf Deutsch");
    const auto gyms = Grid<GymTypeGSI>();
    // The word "gym" is removed in any case, and so are the spaces: "The gym House" becomes
    // TheHouse.
    EXPECT_EQ(gyms->Get(1)->ModelName(), "Boxing_v1");
    EXPECT_EQ(gyms->Get(2)->ModelName(), "TheHouse_v1");
    // 0.5 per member and minute * 20 members * 60 minutes = 600. Tier 9 has no row, so that gym
    // earns 0.
    EXPECT_EQ(gyms->Get(1)->MaxIncomePerHour(), 600);
    EXPECT_EQ(gyms->Get(2)->MaxIncomePerHour(), 0);
}

TEST_F(LookupTest, HandlesUnknownKeyNamesByTable) {
    EXPECT_EQ(ChestGSI().ParseKey("SevenDayQuest_1"), ChestType::SevenDayQuest_1);
    EXPECT_EQ(ChestGSI().ParseKey(""), ChestType::None);
    EXPECT_EQ(CustomizationCategoryCostGSI().ParseKey("beard"), CustomizationCategory::Beard);
    // An unknown category becomes Beard, whereas the fight categories below throw for a name in
    // the wrong case.
    EXPECT_EQ(CustomizationCategoryCostGSI().ParseKey("Nose"), CustomizationCategory::Beard);
    EXPECT_EQ(FightCategoryGatingGSI().ParseKey("42"), FightCategory::FightClub);
    EXPECT_THROW(FightCategoryGatingGSI().ParseKey("fightclub"), ArgumentError);
}

TEST_F(LookupTest, FindsTheRewardRangeOfAPlace) {
    Add<GameEventToplistRewardGSI>("key | EventId | EventPartition | Position", "1 | 1 | | 10", "2 | 1 | | 1",
                                   "3 | 1 | | 100", "4 | 1 | gymtier_1 | 5");
    Load();
    const auto rewards = Grid<GameEventToplistRewardGSI>();
    const auto key = [&](std::string_view partition, int place) {
        return rewards->GetPositionReward(1, partition, place)->InnerKey();
    };
    // A row covers the places up to its Position, and the nearest one counts, whatever the row
    // order: place 2 belongs to the row for 10. Beyond 100, the result is a row with key 0, not
    // null.
    for (const auto& [place, row] :
         {std::pair(-1, 2), std::pair(1, 2), std::pair(2, 1), std::pair(11, 3), std::pair(101, 0)})
        EXPECT_EQ(key("gymtier_2", place), row) << place;
    // gymtier_2 has no rows and uses those without a partition. gymtier_1 has its own, and then
    // these alone count: place 6 gets nothing, although the general rows would cover it.
    EXPECT_EQ(key("gymtier_1", 1), 4);
    EXPECT_EQ(key("gymtier_1", 6), 0);
    EXPECT_TRUE(rewards->HasToplist(1));
    EXPECT_FALSE(rewards->HasToplist(2));
}

TEST_F(LookupTest, ChoosesTheBestDivisionReached) {
    Add<LeagueDivisionsGSI>("key | Trophies | ArenaEloPoints", "1 | 2000 | 30", "2 | 1000 | 20", "3 | 0 | 10");
    Add<TeamVsTeamDivisionGSI>("key | Requirement", "1 | 100", "2 | 500", "3 | 0");
    Add<WorldGroupGSI>("key | WorldIds", "1 | 4", "2 | 5,6");
    Load();
    const auto league = Grid<LeagueDivisionsGSI>();
    // The highest requirement that is met wins, and meeting it exactly is enough. A score of -5
    // meets none and gets the first row.
    for (const auto& [trophies, division] : {std::pair(1500, 2), std::pair(2000, 1), std::pair(0, 3), std::pair(-5, 1)})
        EXPECT_EQ(league->GetFighterDivision(trophies)->InnerKey(), division) << trophies;
    EXPECT_EQ(league->GetArenaEloPointsSum(2), 30);
    EXPECT_EQ(league->GetArenaEloPointsSum(5), 0);

    // The same rule holds here with unsorted rows. A score below every requirement gets row 3,
    // which needs 0.
    for (const auto& [score, division] : {std::pair(500, 2), std::pair(499, 1), std::pair(-1, 3)})
        EXPECT_EQ(Grid<TeamVsTeamDivisionGSI>()->GetDivisionId(score), division) << score;

    EXPECT_EQ(Grid<WorldGroupGSI>()->WorldToWorldGroup(6), 2);
    // The result lists the whole group, including the world that was asked for. A world in no
    // group gives an empty list.
    EXPECT_EQ(Grid<WorldGroupGSI>()->WorldToWorldGroupWorlds(6), (std::vector<std::int64_t>{5, 6}));
    EXPECT_TRUE(Grid<WorldGroupGSI>()->WorldToWorldGroupWorlds(7).empty());
}

TEST_F(LookupTest, RewardsBossDamageAndDefeat) {
    Add<TeamChallengeFightersGSI>("key | Stage | Reward", "1 | 4 | 1001_5,1000_10");
    // Ranks 0 to 2 are paid from row 1, even though row 2 has the exact rank 1. A rank above 3 or
    // below 0 gets nothing, and row 3 belongs to another stage.
    Add<TeamChallengeRewardBonusesGSI>("key | Stage | DamageRank | Reward", "1 | 4 | 3 | 1000_8", "2 | 4 | 1 | 1000_15",
                                       "3 | 5 | 1 | 1000_99");
    Add<VipLevelRewardGSI>("key | Value", "1 | 20");
    Load();
    const auto boss = Grid<TeamChallengeFightersGSI>()->Get(1);
    const auto vip = Grid<VipLevelRewardGSI>()->Get(1);
    EXPECT_EQ(boss->GetReward(100, 50, 1, nullptr, {}), Items("1000_8"));
    EXPECT_EQ(boss->GetReward(100, 50, 0, nullptr, {}), Items("1000_8"));
    // A second argument of 0 means the boss is defeated, which adds its own reward to the rank
    // bonus. VIP then adds 20 percent: (10 + 8) * 1.2 = 21.6 counts as 22, and 5 * 1.2 = 6.
    EXPECT_EQ(boss->GetReward(100, 0, 2, vip, {}), Items("1000_22,1001_6"));
    EXPECT_TRUE(boss->GetReward(100, 50, 4, nullptr, {}).empty());
    EXPECT_TRUE(boss->GetReward(100, 50, -1, nullptr, {}).empty());
    // With 0 as the first argument, only the boss's own reward is paid and the rank bonus is left
    // out.
    EXPECT_EQ(boss->GetReward(0, 0, 1, nullptr, {}), Items("1000_10,1001_5"));
}

}
