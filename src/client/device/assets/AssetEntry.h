#pragma once

#include "base/core/Hooks.h"
#include "client/device/assets/AssetGenderCompatibility.h"
#include "client/device/assets/AssetGroup.h"
#include "client/device/assets/AssetVariant.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/rules/ManagerPerksHelper.h"

#include <map>

namespace tolvex {

// The levels of the player's manager perks, which lower some prices.
HOOK(CurrentManagerPerkLevels, player, PerkLevels());

// Something that a fighter can wear or perform. It never changes; a newer catalogue has its own entries.
struct AssetEntry : AssetFile {
    std::int32_t Id = 0;
    bool AutoUnlock = false; // every player has it
    bool Published = false;  // players may see it
    std::string AssetName;
    AssetEntryType AssetType{};
    std::int32_t CreditPrice = 0;
    std::int32_t PrestigePrice = 0;
    std::int32_t BaseCashPrice = 0;
    std::optional<std::int32_t> FileThumbnailUploadId;
    AssetGenderCompatibility GenderCompatibility{};
    std::vector<const AssetGroup*> AssetGroups;
    std::vector<const AssetVariant*> AssetVariants;
    std::map<std::string, const AssetVariant*, std::less<>> AssetVariantsNames; // in lower case

    // With the player's current discount.
    std::int32_t CashPrice() const;
    ItemIdCounts TotalPrice() const;
    std::int32_t SortingPrice() const { return CashPrice(); }

    bool IsGenderCompatible(bool isMale) const;
    bool IsGenderCompatible(AssetGenderCompatibility gender) const;
    bool HasThumbnail() const { return FileThumbnailUploadId.has_value(); }
    std::string ThumbnailDownloadURLString() const { return DownloadURLOf(FileThumbnailUploadId); }
    // The variant with this name, in any letter case; null when there is none.
    const AssetVariant* FindVariant(std::string_view name) const;
};

}
