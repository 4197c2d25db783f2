/*
 * Checks how an override changes one column of a row and which override wins when a player belongs
 * to several cohorts. The first test runs a list of cases through Apply, which clears row 1,
 * writes a single change into it and reads the column back as text. The other two fill the tables
 * from text rows and query the override grid or ConfigHelper. Rows have to be added before Load,
 * because the grids that are queried afterwards come from what it loaded.
 */
#include "support/TableTest.h"

#include "base/core/ValueText.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/ConfigGSI.h"

namespace tolvex {

namespace {

// Number and text both go into the same change, and the column decides which of them it reads.
// GameEvents.IsDisabled, for example, refuses the number 1 with an empty text but accepts " TRUE
// ".
struct OverrideCase {
    StorageKeyType table;
    std::string_view property;
    double value;
    std::string_view text;
    // The column after the override; "error" when it is refused.
    std::string_view expected;
};

class OverrideTest : public TableTest {
protected:
    // Applies one override to an empty row and returns the changed column.
    static std::string Apply(const OverrideCase& one) {
        CohortOverrideGRSI change;
        change.Property = one.property;
        change.Value = one.value;
        change.StringValue = one.text;
        // Each change carries the same items, so reward and price columns expect ["1000,7"]
        // although their cases give neither a number nor a text.
        change.CountableItems = Items("1000_7");
        const GridClass& grid = *GridClass::Find(one.table);
        const auto table = Storage::Implementation()->GetGrid(one.table);
        // Many cases share a table and its row 1. Without the reset, a column could still show
        // what an earlier case wrote.
        table->ResetRowFromBaseStorage("1");
        // The array only points at the local change, which outlives the call to OverrideRow.
        const CohortOverrideGRSI* const changes[]{&change};
        // Only an Error counts as a refusal. Any other exception leaves Apply and fails the test.
        try {
            table->OverrideRow("1", changes);
        } catch (const Error&) {
            return "error";
        }
        // A case must name an existing column, since the result of the lookup is dereferenced
        // directly.
        const Member& column = *grid.Row().Find(one.property);
        // The temporary pointer from GetRow lives until the end of this statement, so the row is
        // still there while WriteText reads the column.
        return WriteText(*column.type, column.In(table->GetRow("1").get()));
    }
};

}

// Columns of the same kind do not share one rule, so a change to a common parser can break a
// single column. Whole numbers are either rounded with halves going up (2.5 gives 3) or cut off
// (99.9 gives 99, -0.7 gives 0). For some flags 0.6 is true and 1.6 is false, as if the number
// were rounded and compared with 1, while ForceNavigate takes 1.6 as true.
TEST_F(OverrideTest, ParsesOverridesByColumnType) {
    using enum StorageKeyType;
    // Lists differ in what they forgive: Assets drops gaps and duplicates but refuses "x",
    // QuestIds keeps duplicates and refuses a gap, Unlocks skips whatever it cannot read, and
    // BackgroundImage keeps the empty entry. An unknown name is an error for DiscountType and
    // Action but becomes None for RewardType. SkillPoints and CurrencyScaling.Default stay 0, so
    // an override does not reach them.
    const OverrideCase cases[]{
        {ArenaEloMilestoneRewards, "Reward", 0, "", R"(["1000,7"])"},
        {BaseStatCaps, "Points", 149.5, "", "150"},
        {BonusFighterSetup, "Assets", 0, "12,,7,12", "[12,7]"},
        {BonusFighterSetup, "Assets", 0, "12,x", "error"},
        {BonusFighterSetup, "SkillPoints", 9, "", "0"},
        {CampaignMilestoneRewards, "Reward", 0, "", R"(["1000,7"])"},
        {CampaignMilestoneRewards, "Requirement", 99.9, "", "99"},
        {CareerFundReward, "Enabled", 0.6, "", "true"},
        {CareerFundReward, "Enabled", 1.6, "", "false"},
        {Characters, "FighterId", 1234.9, "", "1234"},
        {CurrencyScaling, "A", 1.5, "", "1.5"},
        {CurrencyScaling, "Default", 1.5, "", "0"},
        {DefaultCountableItems, "Count", 2.9, "", "2"},
        {DisciplineFighterLevels, "DisciplineSlotCount", 2.5, "", "3"},
        {DisciplineFighterLevels, "FighterLevel", -0.7, "", "0"},
        {EquipmentTiers, "UpgradeCost", 9.9, "", "9"},
        {EquipmentTiers, "UpgradeTimeSeconds", 59.9, "", "59"},
        {GymTiers, "RequiredPrestigeToUnlock", 9.5, "", "10"},
        {GameEvents, "IsDisabled", 0, " TRUE ", "true"},
        {GameEvents, "IsDisabled", 1, "", "error"},
        {GrowthFundReward, "Enabled", 1.2, "", "true"},
        {GrowthFundReward, "Enabled", 1.5, "", "false"},
        {Iap, "BackgroundImage", 0, "a,,b", R"(["a","","b"])"},
        {Iap, "DiscountType", 0, "BestValue", "BestValue"},
        {Iap, "DiscountType", 0, "bestvalue", "error"},
        {Iap, "DiscountValue", 2.25, "", "2.25"},
        {Iap, "ItemContents", 0, "", R"(["1000,7"])"},
        {Iap, "ReferencePriceUSD", 4.99, "", "4.99"},
        {Items, "GeneratePrestige", 0.5, "", "0.5"},
        {Items, "Price", 0, "", R"(["1000,7"])"},
        {Items, "Name", 0, "rack", "rack"},
        {PushMessages, "IsEnabled", 0.4, "", "false"},
        {PushMessages, "IsEnabled", 0.5, "", "true"},
        {Quests, "Action", 0, "BuyItem", "BuyItem"},
        {Quests, "Action", 0, "4", "BuyItem"},
        {Quests, "Action", 0, "BuyNothing", "error"},
        {Quests, "ActionCount", 2.9, "", "3"},
        {Quests, "ActionValue", 2.9, "", "2"},
        {Quests, "Enabled", 0.6, "", "true"},
        {Quests, "Enabled", 1.6, "", "false"},
        {Quests, "ForceNavigate", 1.6, "", "true"},
        {Quests, "Reward", 0, "", R"(["1000,7"])"},
        {Quests, "QuestIds", 0, "3,4,3", "[3,4,3]"},
        {Quests, "QuestIds", 0, "3,,4", "error"},
        {Quests, "Unlocks", 0, "3,,3,x,4", "[3,4]"},
        {StaminaLevelCaps, "StaminaPerMinute", 0.25, "", "0.25"},
        {Trainers, "Enabled", 0, "true", "true"},
        {Trainers, "Enabled", 1, "yes", "error"},
        {TrainingCosts, "StaminaCost", 4.5, "", "5"},
        {TrainingCosts, "TrainingTime", 4.5, "", "4.5"},
        {Unlocks, "Default", 0, "True", "true"},
        {VipLevelRewards, "RewardType", 0, "GymIncome", "GymIncome"},
        {VipLevelRewards, "RewardType", 0, "Riches", "None"},
        {VipLevelRewards, "VipLevel", 3.5, "", "4"},
    };
    // The rows hold nothing but a key, so the other columns start from their defaults. A table
    // with several cases is simply added again with the same row.
    for (const OverrideCase& one : cases)
        AddRows(one.table, "key", {"1"});
    Load();
    for (const OverrideCase& one : cases)
        EXPECT_EQ(Apply(one), one.expected)
            << Enumeration::Name(one.table) << " " << one.property << " " << one.value << " " << one.text;
}

// The order of the cohorts in the request decides, not the order of the rows. Within one cohort
// the earlier row wins: rows 2 and 3 both set the price for B, and 3 is returned, not 4.
TEST_F(OverrideTest, UsesTheFirstCohortAndTheFirstRow) {
    Add<CohortOverrideGSI>("key | Cohort | Type | OverrideId | Property | Value | StringValue | CountableItems",
                           "1 | A | Iap | 7 | Price | 2 | |", "2 | B | Iap | 7 | Price | 3 | 3,5,8 | 1000_9",
                           "3 | B | Iap | 7 | Price | 4 | |", "4 | B | Iap | 7 | Flag | 1 | |",
                           "5 | B | Iap | 8 | Price | 5 | 3,,8 |");
    Load();
    const auto overrides = Grid<CohortOverrideGSI>();
    // The fallback of -1 occurs in no row, so getting it back means that no override matched.
    const auto value = [&](const Cohorts& cohorts, std::string_view id) {
        return overrides->GetValue(cohorts, StorageKeyType::Iap, id, -1, "Price");
    };
    EXPECT_EQ(value({"B", "A"}, "7"), 3);
    EXPECT_EQ(value({"A", "B"}, "7"), 2);
    // C has no rows, so the search moves on to A.
    EXPECT_EQ(value({"C", "A"}, "7"), 2);
    EXPECT_EQ(value({}, "7"), -1);
    EXPECT_EQ(value({"A"}, "8"), -1);
    // Without a match a multiplier is 1, which leaves the multiplied amount as it is.
    EXPECT_EQ(overrides->GetMultiplier({}, StorageKeyType::Iap, "7", "Price"), 1);
    EXPECT_EQ(overrides->GetStringValue({"B"}, StorageKeyType::Iap, "7", "-", "Price"), "3,5,8");
    EXPECT_EQ(overrides->GetItems({"B"}, StorageKeyType::Iap, "7", {}, "Price"), Items("1000_9"));
    EXPECT_EQ(overrides->GetStringValue({"A"}, StorageKeyType::Iap, "7", "-", "Price"), "-") << "it only has a number";
    EXPECT_EQ(overrides->GetItems({"A"}, StorageKeyType::Iap, "7", Items("1000_1"), "Price"), Items("1000_1"));
    EXPECT_TRUE(overrides->GetFlag({"B"}, StorageKeyType::Iap, "7", "Flag"));
    // The price of B is 3, so a flag is not simply any number other than zero.
    EXPECT_FALSE(overrides->GetFlag({"B"}, StorageKeyType::Iap, "7", "Price"));

    const auto unlocks = [&](const Cohorts& cohorts, std::string_view id) {
        return overrides->GetUnlocksFromStringValue(cohorts, StorageKeyType::Iap, id, {1});
    };
    // A comes first but its row has no text, so the list is taken from B. The number lookup above
    // stops at A for the same cohorts.
    EXPECT_EQ(unlocks({"A", "B"}, "7"), (std::vector{3, 5, 8}));
    EXPECT_EQ(unlocks({"A"}, "7"), std::vector{1});
    // The gap in "3,,8" is an error here, not a skipped entry.
    EXPECT_THROW(unlocks({"B"}, "8"), FormatError);
}

// Overrides of configuration values name the setting in OverrideId and leave Property empty.
TEST_F(OverrideTest, AppliesCohortsToTheConfiguration) {
    Add<ConfigGSI>("key | Value | StringValue", "fighters_health | 0.5 | half", "stash_fill_time | | 1d12h");
    Add<CohortOverrideGSI>("key | Cohort | Type | OverrideId | Property | Value | StringValue",
                           "1 | A | Configs | fighters_health | | 3 | three",
                           "2 | B | Configs | fighters_health | | 4 |");
    Load();
    EXPECT_EQ(ConfigHelper::Get(ConfigTypes::fighters_health), 0.5F);
    EXPECT_TRUE(ConfigHelper::GetBool(ConfigTypes::fighters_health));
    EXPECT_EQ(ConfigHelper::Get(ConfigTypes::fighters_health, {"B", "A"}), 4);
    EXPECT_EQ(ConfigHelper::Get(ConfigTypes::fighters_health, {"C"}), 0.5F);
    EXPECT_EQ(ConfigHelper::GetString(ConfigTypes::fighters_health, {"A"}), "three");
    // The row of B matches and has no text, and the result is empty instead of falling back to
    // "half" from the base table.
    EXPECT_EQ(ConfigHelper::GetString(ConfigTypes::fighters_health, {"B"}), "");
    // A setting without a row reads as 0, but its missing text cannot be parsed as a time span and
    // throws below.
    EXPECT_EQ(ConfigHelper::Get(ConfigTypes::round_max_time), 0);
    EXPECT_EQ(ConfigHelper::GetTimeSpan(ConfigTypes::stash_fill_time).TotalHours(), 36);
    EXPECT_THROW(ConfigHelper::GetTimeSpan(ConfigTypes::round_max_time), FormatError);
    // A table that is requested for several cohorts uses the override of the last one in alphabetical order.
    EXPECT_EQ(Grid<ConfigGSI>({"B", "A"})->Get(ConfigTypes::fighters_health)->Value, 4);
}

}
