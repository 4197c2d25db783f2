#include "client/appearance/widgets/AssetPicture.h"

#include "client/appearance/views/CustomizationTab.h"

namespace tolvex {

DESCRIBE(AssetPicture) {
    d.Base<Component>().Field("picture", &AssetPicture::picture).Field("coming", &AssetPicture::coming);
}

void AssetPicture::Show(std::optional<AssetEntryType> type, std::int32_t assetId) {
    coming->SetSpriteName(CustomizationTab::SignOf(type));
    if (std::exchange(shown, assetId) == assetId) return;
    picture->SetTexture(nullptr);
    coming->Object().SetActive(true);
    if (assetId == 0) return;
    AssetsDatabase::GetAssetIcon(assetId, {this, [this](std::int32_t id, const std::shared_ptr<Texture>& icon) {
                                               if (id != shown) return;
                                               picture->SetTexture(icon);
                                               coming->Object().SetActive(!icon);
                                           }});
}

}
