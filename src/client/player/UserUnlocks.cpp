/*
 * Keeps the state of each feature that the server has named and tells listeners about it. Both
 * ways of updating end in UpdateUnlocks, which stores a record before it raises the events for it,
 * so listeners already read the new state. Gym tiers are answered from the same map.
 */
#include "client/player/UserUnlocks.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "shared/tables/GymTypeGSI.h"

#include <algorithm>
#include <utility>

namespace tolvex {

namespace {

std::optional<Unlocks> ToFeature(std::int32_t key) {
    const auto feature = static_cast<Unlocks>(key);
    // Casting back detects keys that don't fit into the enum's underlying type. With an unsigned
    // 8-bit type, 257 would become 1 and pass for another feature.
    if (static_cast<std::int32_t>(feature) == key && Enumeration::IsDefined(feature)) return feature;
    Log::w(Format("There is no feature {0} to unlock", key));
    return std::nullopt;
}

}

void UserUnlocks::UpdateUnlocks(std::span<const Record<UserUnlocksDTO>> userFeatures, bool isUpdate) {
    for (const auto& record : userFeatures) {
        const auto feature = ToFeature(record->FeatureUnlockedKey);
        if (!feature) continue;
        const UnlockData data(*record);
        const auto held = userFeatureUnlocks.find(*feature);
        // Compared before the next line overwrites the old data. A feature named for the first
        // time counts as changed.
        const bool changed = held == userFeatureUnlocks.end() || held->second != data;
        userFeatureUnlocks[*feature] = data;
        OnUnlockSet(*feature, data.IsUnlocked, changed || isUpdate);
        if (isUpdate) OnUnlockUpdated(*feature, data.IsUnlocked);
    }
    OnUnlocksUpdated();
}

void UserUnlocks::ReplaceUnlocks(std::span<const Record<UserUnlocksDTO>> unlocked) {
    for (auto& [feature, data] : userFeatureUnlocks) {
        const auto key = static_cast<std::int32_t>(feature);
        const bool isLocked = std::ranges::none_of(
            unlocked, [key](const Record<UserUnlocksDTO>& record) { return record->FeatureUnlockedKey == key; });
        // The exchange locks the feature and returns its former state, so the event is raised only
        // for features that were unlocked until now.
        if (isLocked && std::exchange(data.IsUnlocked, false)) OnUnlockSet(feature, false, true);
    }
    UpdateUnlocks(unlocked, false);
}

bool UserUnlocks::IsUnlocked(Unlocks feature) const {
    const auto held = userFeatureUnlocks.find(feature);
    return held != userFeatureUnlocks.end() && held->second.IsUnlocked;
}

std::optional<ServerDateTime> UserUnlocks::GetUnlockedTime(Unlocks feature) const {
    if (!IsUnlocked(feature)) return std::nullopt;
    return ServerDateTime(userFeatureUnlocks.at(feature).UnlockedAt);
}

bool UserUnlocks::IsGymUnlocked(std::int32_t tier) const {
    const Unlocks unlock = GetGymUnlock(tier);
    return unlock == Unlocks::None || IsUnlocked(unlock);
}

std::optional<std::int32_t> UserUnlocks::GetHighestGymTierUnlocked() const {
    // With tiers 2 and 3 unlocked and 4 locked the result is 3; with tier 2 locked it is 1.
    for (std::int32_t tier = 2; GetGymUnlock(tier) != Unlocks::None; ++tier)
        if (!IsUnlocked(GetGymUnlock(tier))) return tier - 1;
    return std::nullopt;
}

Unlocks UserUnlocks::GetGymUnlock(std::int32_t tier) {
    return GymGRSIExt::UnlockOf(tier);
}

}
