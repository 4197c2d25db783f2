/*
 * Selects the VIP rewards for a level and reads their values as items, assets or an income
 * modifier. Disabled rows are left out of the grid's lookups. StringValue holds a comma-separated
 * list whose meaning depends on RewardType, so callers choose the matching reader.
 */
#include "shared/tables/VipLevelRewardGSI.h"

#include "base/core/Errors.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(VipLevelRewardGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, VipLevel);
    MEMBER(2, RewardType);
    MEMBER(3, Value);
    MEMBER(4, StringValue);
    MEMBER(5, ReplacePrevious);
    MEMBER(6, Enabled);
}
GRID(VipLevelRewardGSI);

void VipLevelRewardGRSI::Override(const CohortOverrideGRSI& change) {
    // A text that names no known type keeps the current one.
    if (change.Property == "RewardType") RewardType = ReadText<VipRewardType>(change.StringValue).value_or(RewardType);
    if (change.Property == "VipLevel") VipLevel = change.IntValue();
    // Flags arrive as numbers, and any number other than 1 turns them off.
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
    if (change.Property == "ReplacePrevious") ReplacePrevious = change.IntValue() == 1;
}

ItemIdCounts VipLevelRewardGRSI::GetValueAsItems(VipRewardType type) const {
    ItemIdCounts items;
    if (RewardType != type) return items;
    for (const std::string_view part : Text::Split(StringValue, ',')) {
        // Parts without an underscore are skipped, so "1001_50,77" gives just the first item. A
        // part with an underscore that can't be read throws below.
        if (part.find('_') == std::string_view::npos) continue;
        const auto item = ItemIdCountArrayExt::ToItemIdCount(Text::Trim(part));
        if (!item) throw FormatError("VIP reward " + std::to_string(InnerKey()) + " has no items: " + StringValue);
        items.insert(items.end(), item->begin(), item->end());
    }
    return items;
}

std::vector<std::int32_t> VipLevelRewardGRSI::GetValueAsAssets() const {
    std::vector<std::int32_t> assets;
    // Parts that are not numbers are dropped without an error: "12, 15,x" gives 12 and 15.
    for (const std::string_view part : Text::Split(StringValue, ','))
        if (const auto asset = ReadText<std::int32_t>(Text::Trim(part))) assets.push_back(*asset);
    return assets;
}

std::vector<RowPointer<VipLevelRewardGRSI>> VipLevelRewardGSI::GetLevelRewards(int viplevel) const {
    std::vector<RowPointer<VipLevelRewardGRSI>> rewards;
    for (const auto& [key, row] : Values())
        if (row->Enabled && row->VipLevel == viplevel) rewards.push_back(row);
    return rewards;
}

std::vector<RowPointer<VipLevelRewardGRSI>> VipLevelRewardGSI::GetAllRewards(int viplevel) const {
    std::vector<RowPointer<VipLevelRewardGRSI>> replacing;
    std::vector<RowPointer<VipLevelRewardGRSI>> adding;
    for (const auto& [key, row] : Values()) {
        if (!row->Enabled || row->VipLevel > viplevel) continue;
        if (!row->ReplacePrevious) {
            adding.push_back(row);
            continue;
        }
        // This list keeps at most one row per type, the one of the highest level. With replacing
        // rows of one type at levels 2 and 5, level 4 gets the first and level 6 only the second.
        // At equal levels the row found first stays. Rows that add up are kept even if a replacing
        // row has the same type.
        const auto same = std::ranges::find(replacing, row->RewardType, &VipLevelRewardGRSI::RewardType);
        if (same == replacing.end())
            replacing.push_back(row);
        else if (row->VipLevel > (*same)->VipLevel)
            *same = row;
    }
    replacing.insert(replacing.end(), adding.begin(), adding.end());
    return replacing;
}

float VipLevelRewardGSI::GetVipGymIncomeModifier(int vipLevel) const {
    // Gym income is never added up here: the highest reached level counts, whatever its
    // ReplacePrevious says.
    RowPointer<VipLevelRewardGRSI> highest;
    for (const auto& [key, row] : Values())
        if (row->Enabled && row->RewardType == VipRewardType::GymIncome && row->VipLevel <= vipLevel &&
            (!highest || row->VipLevel > highest->VipLevel))
            highest = row;
    // Value is a percentage, so 15 becomes 0.15. Without a reward the modifier is 0.
    return highest ? static_cast<float>(highest->Value / 100) : 0;
}

}
