/*
 * Models the asset catalog as flat lists that refer to each other by id, much like database
 * tables. ZeroAssetDatabaseDTO is the root; variants and group entries point to an asset through
 * AssetEntryId. A reader has to join the lists itself, as no struct holds a pointer to another.
 */
#pragma once

#include "base/core/Decimal.h"
#include "base/core/Describe.h"
#include "shared/enums/AssetEntryLocation.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/enums/AssetGroupType.h"
#include "shared/enums/SpecialDealItemType.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The catalog of fighters' clothes, entrances and victory poses. It is downloaded as one file, in which members are
// identified by their indexes.
namespace tolvex {

struct ZeroAssetEntryDTO {
    std::int32_t Id = 0;
    std::string Name;
    std::string Description;
    std::string Note;
    bool Published = false;
    bool AutoUnlock = false;
    AssetEntryLocation AssetLocationType{};
    std::string AssetLocation;
    AssetEntryType AssetType{};
    std::int32_t CreditPrice = 0;
    std::int32_t PrestigePrice = 0;
    std::int32_t CashPrice = 0;
    // Empty means that there is no upload id, which differs from an id of 0.
    std::optional<std::int32_t> FileUploadId;
    std::optional<std::int32_t> FileThumbnailUploadId;

    DESCRIBED(ZeroAssetEntryDTO)
};

// Has no id of its own: it is tied to its asset by AssetEntryId, and several variants may share
// that value.
struct ZeroAssetEntryVariantDTO {
    std::int32_t AssetEntryId = 0;
    std::string Name;
    AssetEntryLocation AssetLocationType{};
    std::string AssetLocation;
    std::optional<std::int32_t> FileUploadId;

    DESCRIBED(ZeroAssetEntryVariantDTO)
};

struct ZeroAssetGroupDTO {
    std::int32_t Id = 0;
    std::string Name;
    std::string Note;
    AssetGroupType GroupType{};

    DESCRIBED(ZeroAssetGroupDTO)
};

// One row links one asset to one group. An asset in groups 4 and 9 needs two rows, and a group
// gets its assets by collecting the rows with its id.
struct ZeroAssetGroupEntryDTO {
    std::int32_t AssetEntryId = 0;
    std::int32_t AssetGroupId = 0;

    DESCRIBED(ZeroAssetGroupEntryDTO)
};

struct ZeroSpecialDealItemDTO {
    std::int32_t Id = 0;
    std::int32_t SpecialDealId = 0;
    SpecialDealItemType Type{};
    // Decimal, unlike the whole-number prices of an asset, so an amount can have a fraction.
    Decimal Amount;
    std::string Description;
    std::optional<std::int16_t> ItemId;

    DESCRIBED(ZeroSpecialDealItemDTO)
};

struct ZeroAssetDatabaseDTO {
    std::vector<ZeroAssetEntryDTO> AssetEntries;
    std::vector<ZeroAssetGroupDTO> AssetGroups;
    std::vector<ZeroAssetGroupEntryDTO> AssetGroupEntries;
    std::vector<ZeroSpecialDealItemDTO> SpecialDealItems;
    std::vector<ZeroAssetEntryVariantDTO> AssetVariants;

    DESCRIBED(ZeroAssetDatabaseDTO)
};

}
