/*
 * Shows an asset's picture, and the icon of its type until that has arrived. The ID in shown keeps
 * the same asset from being loaded again, and tells late answers from current ones.
 */
#include "client/appearance/widgets/AssetPicture.h"

namespace tolvex {

DESCRIBE(AssetPicture, Component) {
    FIELDS(picture, coming);
}

const char* AssetPicture::SignOf(std::optional<AssetEntryType> type) {
    switch (type.value_or(AssetEntryType::EnterAnimation)) {
    case AssetEntryType::Hair:
        return "Hair";
    case AssetEntryType::Beard:
        return "Beard";
    case AssetEntryType::Shirt:
        return "Shirt";
    case AssetEntryType::Pants:
        return "Shorts";
    case AssetEntryType::Gloves:
        return "Gloves";
    case AssetEntryType::Tattoo1:
        return "Palette";
    default:
        return "Edit";
    }
}

void AssetPicture::Show(std::optional<AssetEntryType> type, std::int32_t assetId, const std::string& wearer) {
    coming->SetSpriteName(SignOf(type));
    // Stores the new ID and compares the old one in a single step. For the same asset, the picture
    // or its pending request is kept.
    if (std::exchange(shown, assetId) == assetId) return;
    picture->SetTexture(nullptr);
    coming->Object().SetActive(true);
    if (assetId == 0) return;
    const AssetCallback<Texture> receive(this, [this](std::int32_t id, const std::shared_ptr<Texture>& icon) {
        // If 9 was asked for after 7, the answer for 7 is dropped here.
        if (id != shown) return;
        picture->SetTexture(icon);
        // Without a picture, the icon of the type stays visible.
        coming->Object().SetActive(!icon);
    });
    // Some assets have separate pictures for men and women.
    const AssetEntryPointer entry = AssetsDatabase::GetAssetEntry(assetId);
    // For "male" this looks for "male_thumbnail". Without such a file, the asset's general icon is
    // used.
    const AssetVariant* const own = entry ? entry->FindVariant(wearer + "_thumbnail") : nullptr;
    if (own && own->HasFile())
        AssetsDatabase::RequestAsset<Texture>(assetId, own->AssetDataDownloadURLString(), receive,
                                              static_cast<int>(RequestPriority::Low),
                                              AssetDownloadType::CustomisationThumbnailImage);
    else
        AssetsDatabase::GetAssetIcon(assetId, receive);
}

}
