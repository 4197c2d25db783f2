/*
 * Decides whether an asset may be used from two sources: the ids collected here and those that
 * AssetsDatabase reports as unlocked by themselves.
 */
#include "client/player/UserCustomizationAssets.h"

#include "client/device/assets/AssetsDatabase.h"

namespace tolvex {

void UserCustomizationAssets::UpdateUnlockedAssets(std::span<const std::int32_t> assets, bool rewrite) {
    if (rewrite) unlockedAssets.clear();
    unlockedAssets.insert(assets.begin(), assets.end());
}

bool UserCustomizationAssets::IsUnlocked(std::optional<std::int32_t> assetID) const {
    return !assetID || unlockedAssets.contains(*assetID) || AssetsDatabase::IsAutoUnlocked(*assetID);
}

}
