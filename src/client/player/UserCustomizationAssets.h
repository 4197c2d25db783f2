#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <optional>
#include <set>
#include <span>

namespace tolvex {

// The clothes, tattoos and other assets that the player may use.
class UserCustomizationAssets {
public:
    const std::set<std::int32_t>& UnlockedAssets() const { return unlockedAssets; }
    // `rewrite`: the list replaces the old one.
    void UpdateUnlockedAssets(std::span<const std::int32_t> assets, bool rewrite);
    // An empty id always counts as unlocked.
    bool IsUnlocked(std::optional<std::int32_t> assetID) const;

private:
    std::set<std::int32_t> unlockedAssets;
};

}
