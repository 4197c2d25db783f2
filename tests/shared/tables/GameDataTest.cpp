/*
 * Loads the tables that the game ships with and checks that their rows agree with each other and
 * with the rules that read them. The fixture fills the global Storage, from which the tests take
 * their grids; nothing is written by hand here, so a failure usually points to data rather than
 * code. Most checks follow an id from one table to another or walk a sequence that must have no
 * gaps. Messages carry the row's key or name, because one test covers many rows.
 */
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "shared/data/IndexedObject.h"
#include "shared/data/Storage.h"
#include "shared/messages/AssetDatabase.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ChestGSI.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/ItemCategoriesGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/ManagerPerksGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/OpponentsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/SituationGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/SubscriptionGSI.h"
#include "shared/tables/TrainingTypeGSI.h"
#include "shared/tables/UnlocksGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <map>
#include <set>

namespace tolvex {

namespace {

// Checks the game's real tables for everything that the rules require.
class GameDataTest : public testing::Test {
protected:
    // GoogleTest builds a new fixture for each test, so the blob is read and loaded again every
    // time. Members are constructed before this body runs, so process already exists during
    // loading.
    GameDataTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }

    Process process;
};

}

// The tutorial needs an end that players can reach, so the quest that the helper picks as the last
// one has to be enabled.
TEST_F(GameDataTest, HasAFinalTutorialQuest) {
    const auto last = QuestGSIExt::GetFinalOnboardingQuest(*Storage::GetGrid<QuestGSI>());
    EXPECT_TRUE(last->Enabled);
}

// Each chapter of the story requires only features that earlier chapters have unlocked, and ends with a stronger
// opponent.
TEST_F(GameDataTest, TheStoryCanBeFinished) {
    const auto keyOf = [](Unlocks feature) { return static_cast<std::int32_t>(feature); };
    // Holds the features that a player has at the current point of the story. It starts with None,
    // for quests that need no feature, and with the default unlocks.
    std::set<std::int32_t> open{keyOf(Unlocks::None)};
    for (const auto& [id, row] : Storage::GetGrid<UnlocksGSI>()->Values())
        if (row->Default) open.insert(id);
    const auto quests = Storage::GetGrid<QuestGSI>();
    // The map sorts the chapters by number, which the walk below relies on. Two rows with the same
    // number would collapse into one entry, and the count of 12 would then reveal the loss.
    std::map<std::int32_t, RowPointer<QuestGRSI>> chapters;
    for (const auto& row : QuestGSIExt::WithAction(*quests, QuestAction::CompleteChapterX))
        chapters[row->ActionValue] = row;
    EXPECT_EQ(chapters.size(), 12U);
    // Lives outside the loop, so opponents are compared across chapters as well as within one.
    float strength = 0;
    for (const auto& [number, chapter] : chapters) {
        SCOPED_TRACE(number);
        // A chapter completes after ActionCount quests. If that number differed from its list, it
        // would end too early or never.
        EXPECT_EQ(chapter->ActionCount, std::ssize(chapter->QuestIds));
        for (const std::int16_t id : chapter->QuestIds) {
            const auto quest = quests->Get(id);
            EXPECT_TRUE(open.contains(keyOf(QuestHelper::FeatureFor(quest->Action)))) << id;
            EXPECT_TRUE(quest->Reward.empty()) << id << ": only its chapter pays";
            // Gym tiers count from 1, so tier 3 maps to GymT1 + 2. This relies on the unlock
            // values of the gym tiers being consecutive. Tiers beyond GymT4 are not checked.
            const std::int32_t gym = keyOf(Unlocks::GymT1) + quest->ActionValue - 1;
            if (quest->Action == QuestAction::BuyGymTierX && gym <= keyOf(Unlocks::GymT4))
                EXPECT_TRUE(open.contains(gym)) << id;
            for (const std::int16_t before : quest->NavigationValues)
                EXPECT_NE(std::ranges::count(chapter->QuestIds, before), 0) << id << " needs another chapter";
            // Only fights against a custom fighter have an opponent to compare, so checks meant
            // for every quest must stand above this line.
            if (quest->Action != QuestAction::DefeatCustomFighterX) continue;
            // The level is three links away: the quest names a fight, the fight a character and
            // the character an opponent.
            const auto fight = Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(quest->ActionValue);
            const auto character = Storage::GetGrid<CharactersGSI>()->Get(fight->CharacterId);
            const float level =
                Storage::GetGrid<OpponentsGSI>()->Get(static_cast<std::int32_t>(character->FighterId))->Level;
            // Strictly greater, so two opponents of equal level in a row fail too.
            EXPECT_GT(level, strength) << character->Name();
            strength = level;
        }
        // Added only after all quests of the chapter are checked, so a quest cannot depend on what
        // its own chapter unlocks.
        open.insert(chapter->Unlocks.begin(), chapter->Unlocks.end());
    }
}

TEST_F(GameDataTest, EveryNationHasNamesForItsFighters) {
    const auto names = Storage::GetGrid<NameGeneratorGSI>();
    for (const auto& [nationality, row] : Storage::GetGrid<NationalityGSI>()->Values()) {
        if (!row->IsValidNationality()) continue;
        for (const std::uint8_t gender : {1, 2}) {
            std::set<std::string> men;
            // A name joins a part of type 1 with one of type 3. Among 100 random pairs, more than
            // 50 must differ, which fails if either nation or gender has too few parts to combine.
            // The set starts empty for each gender.
            for (int i = 0; i < 100; ++i)
                men.insert(names->GeneratePartialName(nationality, gender, 1) + " " +
                           names->GeneratePartialName(nationality, gender, 3));
            EXPECT_GT(men.size(), 50U) << row->LocKey << " " << int{gender};
        }
        // GeneratePartialName borrows from other nationalities when names are missing, so the
        // draws above cannot show a gap. This looks at the nation's own row instead, and tests the
        // pointer before using it.
        EXPECT_TRUE(names->Get({nationality, 1}) && !names->Get({nationality, 1})->MaleName.empty()) << row->LocKey;
    }
}

TEST_F(GameDataTest, EveryFightSkillOpensMovesAndEveryMoveEndsSomewhere) {
    const auto situations = Storage::GetGrid<SituationGSI>();
    // Collects the attack skills of executable moves. It has to be complete before the second loop
    // compares the skills with it.
    std::set<std::uint8_t> opening;
    for (const auto& [key, move] : Storage::GetGrid<MoveGSI>()->Values()) {
        if (move->Executable) opening.insert(move->AttackSkillId);
        EXPECT_TRUE(move->MoveGroupGRSI() && move->AttackeSkillGRSI()) << move->LocKey;
        // A move can succeed, miss or be blocked, and each outcome sends the attacker and the
        // defender to a situation of their own. All six ids must have a row, or the fight could
        // not go on from there.
        for (const std::uint8_t situation :
             {move->SituationChangeSuccessAttackerId, move->SituationChangeSuccessDefenderId,
              move->SituationChangeMissAttackerId, move->SituationChangeMissDefenderId,
              move->SituationChangeBlockAttackerId, move->SituationChangeBlockDefenderId})
            EXPECT_TRUE(situations->Get(situation)) << move->LocKey << " " << int{situation};
    }
    const auto skills = Storage::GetGrid<SkillGSI>();
    for (const std::uint8_t skill : SkillGSIExt::FightSkills(*skills)) {
        // FightSkills also returns skills that only defend. No move attacks with those, so they
        // are skipped.
        if (!skills->Get(skill)->AttackType) continue;
        EXPECT_TRUE(opening.contains(skill)) << skills->Get(skill)->LocKey;
    }
}

TEST_F(GameDataTest, ItemsClimbTierByTier) {
    const auto items = Storage::GetGrid<ItemGSI>();
    const auto categories = Storage::GetGrid<ItemCategoriesGSI>();
    const auto types = Storage::GetGrid<TrainingTypeGSI>();
    // Each group is ordered by tier, so neighbours must differ by exactly one. Tiers 1, 2, 4 would
    // fail at the 4, because 2 + 1 is 3. A group with a single item has nothing to compare.
    for (const auto& [name, tiers] : items->GetItemGroupMapping())
        for (std::size_t i = 1; i < tiers.size(); ++i)
            EXPECT_EQ(tiers[i]->Tier, tiers[i - 1]->Tier + 1) << name;
    for (const auto& [key, item] : items->Values()) {
        EXPECT_TRUE(categories->Get(item->ItemCategoryId)) << item->LocKey;
        for (const std::uint8_t type : item->TrainingTypeIds)
            EXPECT_TRUE(types->Get(type)) << item->LocKey;
    }
}

TEST_F(GameDataTest, EveryLevelThatCanBeBoughtHasAPrice) {
    // Level 0 is the state before any purchase, so prices are needed from level 1 up to and
    // including MaxLevels.
    const auto perks = Storage::GetGrid<ManagerPerksGSI>();
    const auto prices = Storage::GetGrid<ManagerPerksLevelsPriceGSI>();
    for (const auto& [perk, row] : perks->Values())
        for (int level = 1; level <= row->MaxLevels; ++level)
            EXPECT_FALSE(prices->GetLevelUpgradeCost(perk, level).empty()) << row->LocKey << " " << level;

    // Gathers the known levels of each ability. insert reports false in second for a level that is
    // already there, so two rows for the same ability and level fail.
    std::map<int, std::set<int>> levels;
    for (const auto& [key, row] : Storage::GetGrid<FighterAbilityLevelsGSI>()->Values())
        EXPECT_TRUE(levels[row->AbilityId].insert(row->Level).second) << int{row->AbilityId} << " " << row->Level;
    // With distinct levels that start at 1, the highest equals their number only if none is
    // missing: {1, 2, 4} has the highest level 4 but only three entries.
    for (const auto& [ability, known] : levels)
        EXPECT_EQ(*known.rbegin(), static_cast<int>(known.size())) << ability;

    // A gym tier without rows of its own falls back to tier 1, and a missing fallback throws.
    // Asking for tier 99 shows that these ads pay something even for tiers that the table does not
    // list.
    const auto rewards = Storage::GetGrid<AdV2RewardGSI>();
    for (const VideoAd ad : {VideoAd::GetCredits_MainScreen, VideoAd::DailyGift, VideoAd::SpeedupTraining})
        EXPECT_NO_THROW(rewards->GetMaxReward(ad, 99)) << Enumeration::Name(ad);
}

// Buying and reselling an item must not be a source of money, even at the largest discount.
TEST_F(GameDataTest, NobodyEarnsByBuyingAndSellingEquipment) {
    constexpr auto dealmaker = ManagerPerks::perk_dealmaker;
    const auto perk = Storage::GetGrid<ManagerPerksGSI>()->Get(static_cast<std::uint8_t>(dealmaker));
    // The perk lowers only the buying price, since GetSellPrice takes no perk levels. Its highest
    // level is therefore the hardest case: an item for 95 that costs 86 after the discount may
    // sell for at most 86.
    const PerkLevels best{{dealmaker, perk->MaxLevels}};
    for (const auto& [key, item] : Storage::GetGrid<ItemGSI>()->Values()) {
        const ItemIdCount sold = ItemGRSIExt::GetSellPrice(*item);
        // A price can name several currencies. Only the part in the currency of the sale can be
        // compared, and an item without such a part is passed over.
        for (const ItemIdCount& paid : ItemGRSIExt::GetPrice(*item, best))
            if (paid.ItemId == sold.ItemId) EXPECT_LE(sold.Count, paid.Count) << item->LocKey;
    }
}

TEST_F(GameDataTest, GivesNoFreeAssetsAsRewards) {
    // Collects the assets that unlock by themselves for every player; a reward made of one of
    // these would be worth nothing.
    std::set<std::int32_t> everybodys;
    for (const ZeroAssetEntryDTO& entry :
         IndexedObject::Read<ZeroAssetDatabaseDTO>(Files::Read(InBuild("share/data/assets.bin")).value()).AssetEntries)
        if (entry.AutoUnlock) everybodys.insert(entry.Id);
    // With an empty set, every check below would pass without testing anything.
    EXPECT_FALSE(everybodys.empty());
    // The grid type cannot be deduced from assetsOf, so an empty type_identity object carries it.
    // std::invoke accepts both pointers to members and lambdas, which lets each table name its own
    // source of assets.
    const auto check = [&]<class Grid>(std::type_identity<Grid>, auto assetsOf) {
        for (const auto& [key, row] : Storage::GetGrid<Grid>()->Values())
            for (const std::int32_t asset : std::invoke(assetsOf, *row))
                EXPECT_FALSE(everybodys.contains(asset))
                    << Enumeration::Name(Grid::Table) << " " << row->InnerKey() << " gives " << asset;
    };
    check(std::type_identity<CampaignMilestoneRewardsGSI>(), &CampaignMilestoneRewardsGRSI::RewardCustomizationItems);
    check(std::type_identity<ChestGSI>(), &ChestGRSI::RewardCustomizationItems);
    check(std::type_identity<GameEventMilestoneRewardGSI>(), &GameEventMilestoneRewardGRSI::PremiumAssetContents);
    check(std::type_identity<GameEventToplistRewardGSI>(), &GameEventToplistRewardGRSI::AssetContents);
    check(std::type_identity<IapGSI>(), &IapGRSI::AssetContents);
    check(std::type_identity<QuestGSI>(), &QuestGRSI::RewardCustomizationItems);
    // The value of a VIP reward is a list of assets only for cosmetic items. Rows of other types
    // give an empty list, so that their values are not read as asset ids.
    check(std::type_identity<VipLevelRewardGSI>(), [](const VipLevelRewardGRSI& row) {
        return row.RewardType == VipRewardType::CosmeticItem ? row.GetValueAsAssets() : std::vector<std::int32_t>();
    });
}

// The id that links the tables depends on the product type: a subscription points back to the
// product by its key, while holiday products and fight passes name an event. Other types are not
// checked.
TEST_F(GameDataTest, LinksProductsToExistingEventsAndSubscriptions) {
    const auto events = Storage::GetGrid<GameEventGSI>();
    const auto subscriptions = Storage::GetGrid<SubscriptionGSI>();
    for (const auto& [key, product] : Storage::GetGrid<IapGSI>()->Values()) {
        if (product->Type == IapType::Subscription)
            EXPECT_TRUE(subscriptions->First(&SubscriptionGRSI::IapId, key)) << product->LocKey;
        if (product->Type == IapType::Holiday || product->Type == IapType::SeasonalFightPass)
            EXPECT_TRUE(events->Get(product->EventId)) << product->LocKey;
    }
    for (const std::int32_t perk : {GameEventPerksGSI::ItemPrestigeIncreasePercent,
                                    GameEventPerksGSI::GymCashIncreasePercent, GameEventPerksGSI::StaminaFactor})
        EXPECT_TRUE(Storage::GetGrid<GameEventPerksGSI>()->Get(perk)) << perk;
}

// The announced bonus of an event must have an effect, and only while the event is running.
TEST_F(GameDataTest, AppliesTheBonusesOfEvents) {
    using Perk = GameEventPerksGSI;
    const ItemIdCounts price{{CurrencyType::Cash, 100}};
    // Returns the factor for a perk as a function of time. The perk is captured by value, because
    // the parameter is gone once the outer lambda returns.
    const auto gain = [](std::int32_t perk) {
        return [perk](DateTime now) { return PlayerPerks::GainDuringEvent(perk, now); };
    };
    // Gives the cash price instead of a factor, so a discount of 25 percent turns 100 into 75. The
    // inner lambda refers to price, which outlives every call in this test.
    const auto cost = [&](std::int32_t perk) {
        return [&, perk](DateTime now) {
            return static_cast<float>(PlayerPerks::PriceDuringEvent(perk, price, now).front().Count);
        };
    };
    struct Case {
        std::int32_t perk;
        // gain and cost return different closure types, and std::function lets one table hold
        // both.
        std::function<float(DateTime)> rule;
        float usual;
        float onItsDays;
    };
    for (const auto& [perk, rule, usual, onItsDays] :
         {Case{Perk::BaseStatIncreasePercent, gain(Perk::BaseStatIncreasePercent), 1, 1.5},
          Case{Perk::FightSkillIncreasePercent, gain(Perk::FightSkillIncreasePercent), 1, 1.5},
          Case{Perk::FightPrestigeFactor, gain(Perk::FightPrestigeFactor), 1, 2},
          Case{Perk::FightClubCashIncreasePercent, gain(Perk::FightClubCashIncreasePercent), 1, 1.25},
          Case{Perk::MentalTrainingDiscountPercent, cost(Perk::MentalTrainingDiscountPercent), 100, 75},
          Case{Perk::CardStoreDiscountPercent, cost(Perk::CardStoreDiscountPercent), 100, 80}}) {
        const auto row = Storage::GetGrid<GameEventPerksGSI>()->Get(perk);
        // Asserted rather than expected, because the lines below read through the pointer.
        ASSERT_TRUE(row);
        SCOPED_TRACE(row->LocKey);
        const auto event = Storage::GetGrid<GameEventGSI>()->Get(row->EventId);
        // Five hours after the start lies inside an event that lasts longer than that. Five hours
        // after its end, the usual value must be back, so a bonus that never expires fails as
        // well.
        EXPECT_FLOAT_EQ(rule(event->StartTime + TimeSpan::FromHours(5)), onItsDays);
        EXPECT_FLOAT_EQ(rule(event->StartTime + event->Duration + TimeSpan::FromHours(5)), usual);
    }
}

TEST_F(GameDataTest, EveryOverrideChangesARowThatExists) {
    for (const auto& [key, change] : Storage::GetGrid<CohortOverrideGSI>()->Values()) {
        SCOPED_TRACE(change->Cohort + " " + change->Type + " " + change->OverrideId + " " + change->Property);
        // Overrides name their table, row and column as text, so a typing error shows up only when
        // these names are resolved. The table is resolved first, and the assertion stops the test
        // if that fails, because the other two checks need it.
        const auto table = Enumeration::Parse<StorageKeyType>(change->Type);
        ASSERT_TRUE(table);
        EXPECT_TRUE(Storage::Implementation()->GetGrid(*table, {change->Cohort})->GetRow(change->OverrideId));
        // An override may leave the property empty; only a given one must be a column of the
        // table.
        EXPECT_TRUE(change->Property.empty() || GridClass::Find(*table)->Row().Find(change->Property));
    }
}

TEST_F(GameDataTest, ContainsTheConfigurationAndLeagueDataThatRulesNeed) {
    using enum ConfigTypes;
    // Each of these durations must be positive; a missing or zero setting would leave the rule
    // without a time span.
    for (const ConfigTypes key :
         {tvt_roster_lockin_time, tvt_gameplan_lockin_time, arena_gameplan_lockin, stash_fill_time,
          official_tournament_watchable_button_duration, stash_collect_time, otp_avaliable_time,
          discount_popup_startup_cooldown, private_tournament_expiration_time,
          private_tournament_watchable_button_duration, adperk_expiration_time})
        EXPECT_GT(ConfigHelper::GetTimeSpan(key).Ticks, 0) << Enumeration::Name(key);
    // These modifiers must not be zero.
    for (const ConfigTypes key :
         {iap_scaling_campaign_tokens_modifier, iap_scaling_gym_tier_modifier, iap_scaling_constant_modifier})
        EXPECT_NE(ConfigHelper::Get(key), 0) << Enumeration::Name(key);

    // Starts above any real requirement so that the first division passes. Each later one must
    // need fewer trophies than the one before.
    double above = 1e9;
    for (const auto& [key, division] : Storage::GetGrid<LeagueDivisionsGSI>()->Values()) {
        EXPECT_LT(division->Trophies, above) << division->LocKey;
        above = division->Trophies;
    }
    // The last division must need nothing, so that a player with 0 trophies belongs somewhere. An
    // empty table fails here too, because the start value is still in place.
    EXPECT_EQ(above, 0);
}

}
