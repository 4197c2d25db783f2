#include "shared/messages/AssetDatabase.h"

namespace tolvex {

DESCRIBE(ZeroAssetEntryDTO) {
    d.Member(0, "Id", &ZeroAssetEntryDTO::Id)
        .Member(1, "Name", &ZeroAssetEntryDTO::Name)
        .Member(2, "Description", &ZeroAssetEntryDTO::Description)
        .Member(3, "Note", &ZeroAssetEntryDTO::Note)
        .Member(4, "Published", &ZeroAssetEntryDTO::Published)
        .Member(5, "AutoUnlock", &ZeroAssetEntryDTO::AutoUnlock)
        .Member(6, "AssetLocationType", &ZeroAssetEntryDTO::AssetLocationType)
        .Member(7, "AssetLocation", &ZeroAssetEntryDTO::AssetLocation)
        .Member(8, "AssetType", &ZeroAssetEntryDTO::AssetType)
        .Member(9, "CreditPrice", &ZeroAssetEntryDTO::CreditPrice)
        .Member(10, "PrestigePrice", &ZeroAssetEntryDTO::PrestigePrice)
        .Member(11, "CashPrice", &ZeroAssetEntryDTO::CashPrice)
        .Member(12, "FileUploadId", &ZeroAssetEntryDTO::FileUploadId)
        .Member(13, "FileThumbnailUploadId", &ZeroAssetEntryDTO::FileThumbnailUploadId);
}

DESCRIBE(ZeroAssetEntryVariantDTO) {
    d.Member(0, "AssetEntryId", &ZeroAssetEntryVariantDTO::AssetEntryId)
        .Member(1, "Name", &ZeroAssetEntryVariantDTO::Name)
        .Member(2, "AssetLocationType", &ZeroAssetEntryVariantDTO::AssetLocationType)
        .Member(3, "AssetLocation", &ZeroAssetEntryVariantDTO::AssetLocation)
        .Member(4, "FileUploadId", &ZeroAssetEntryVariantDTO::FileUploadId);
}

DESCRIBE(ZeroAssetGroupDTO) {
    d.Member(0, "Id", &ZeroAssetGroupDTO::Id)
        .Member(1, "Name", &ZeroAssetGroupDTO::Name)
        .Member(2, "Note", &ZeroAssetGroupDTO::Note)
        .Member(3, "GroupType", &ZeroAssetGroupDTO::GroupType);
}

DESCRIBE(ZeroAssetGroupEntryDTO) {
    d.Member(0, "AssetEntryId", &ZeroAssetGroupEntryDTO::AssetEntryId)
        .Member(1, "AssetGroupId", &ZeroAssetGroupEntryDTO::AssetGroupId);
}

DESCRIBE(ZeroSpecialDealItemDTO) {
    d.Member(0, "Id", &ZeroSpecialDealItemDTO::Id)
        .Member(1, "SpecialDealId", &ZeroSpecialDealItemDTO::SpecialDealId)
        .Member(2, "Type", &ZeroSpecialDealItemDTO::Type)
        .Member(3, "Amount", &ZeroSpecialDealItemDTO::Amount)
        .Member(4, "Description", &ZeroSpecialDealItemDTO::Description)
        .Member(5, "ItemId", &ZeroSpecialDealItemDTO::ItemId);
}

DESCRIBE(ZeroAssetDatabaseDTO) {
    d.Member(0, "AssetEntries", &ZeroAssetDatabaseDTO::AssetEntries)
        .Member(1, "AssetGroups", &ZeroAssetDatabaseDTO::AssetGroups)
        .Member(2, "AssetGroupEntries", &ZeroAssetDatabaseDTO::AssetGroupEntries)
        .Member(4, "SpecialDealItems", &ZeroAssetDatabaseDTO::SpecialDealItems)
        .Member(5, "AssetVariants", &ZeroAssetDatabaseDTO::AssetVariants);
}

}
