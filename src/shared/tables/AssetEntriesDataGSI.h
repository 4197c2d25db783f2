/*
 * Connects asset numbers with localised names.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct AssetEntriesDataGRSI : GridRowStorageItem {
    DESCRIBED(AssetEntriesDataGRSI)

    std::string LocKey;
    std::int32_t AssetId = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class AssetEntriesDataGSI : public IntStaticGSI<StorageKeyType::AssetEntriesData, AssetEntriesDataGRSI> {
public:
    /* AssetId is an ordinary field, not the key of the row, so this has to search. The result can
       be null. */
    RowPointer<AssetEntriesDataGRSI> GetAssetEntryData(std::int32_t assetId) const {
        return First(&AssetEntriesDataGRSI::AssetId, assetId);
    }
};

}
