/*
 * Assigns the indexes by which the members of the asset catalog are found in the downloaded file.
 * Numbering starts at 0 here, and an index must keep its meaning for as long as files use it.
 */
#include "shared/messages/AssetDatabase.h"

namespace tolvex {

DESCRIBE(ZeroAssetEntryDTO) {
    MEMBER(0, Id);
    MEMBER(1, Name);
    MEMBER(2, Description);
    MEMBER(3, Note);
    MEMBER(4, Published);
    MEMBER(5, AutoUnlock);
    MEMBER(6, AssetLocationType);
    MEMBER(7, AssetLocation);
    MEMBER(8, AssetType);
    MEMBER(9, CreditPrice);
    MEMBER(10, PrestigePrice);
    MEMBER(11, CashPrice);
    MEMBER(12, FileUploadId);
    MEMBER(13, FileThumbnailUploadId);
}

DESCRIBE(ZeroAssetEntryVariantDTO) {
    MEMBER(0, AssetEntryId);
    MEMBER(1, Name);
    MEMBER(2, AssetLocationType);
    MEMBER(3, AssetLocation);
    MEMBER(4, FileUploadId);
}

DESCRIBE(ZeroAssetGroupDTO) {
    MEMBER(0, Id);
    MEMBER(1, Name);
    MEMBER(2, Note);
    MEMBER(3, GroupType);
}

DESCRIBE(ZeroAssetGroupEntryDTO) {
    MEMBER(0, AssetEntryId);
    MEMBER(1, AssetGroupId);
}

DESCRIBE(ZeroSpecialDealItemDTO) {
    MEMBER(0, Id);
    MEMBER(1, SpecialDealId);
    MEMBER(2, Type);
    MEMBER(3, Amount);
    MEMBER(4, Description);
    MEMBER(5, ItemId);
}

DESCRIBE(ZeroAssetDatabaseDTO) {
    MEMBER(0, AssetEntries);
    MEMBER(1, AssetGroups);
    MEMBER(2, AssetGroupEntries);
    // Index 3 is unused, so the deal items have 4 and the variants 5. Closing the gap would make
    // both lists read from the wrong index.
    MEMBER(4, SpecialDealItems);
    MEMBER(5, AssetVariants);
}

}
