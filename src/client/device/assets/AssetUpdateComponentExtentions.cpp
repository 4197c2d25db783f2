/*
 * Requests an asset's texture from AssetsDatabase and hands it to a widget or a material, then
 * runs the caller's callback. The texture may arrive before AutoUpdateAsset returns, when a copy
 * is at hand.
 */
#include "client/device/assets/AssetUpdateComponentExtentions.h"

#include "client/device/assets/AssetsDatabase.h"

namespace tolvex {

void AssetUpdateComponentExtentions::AutoUpdateAsset(ui::Picture& widget, std::int32_t assetID,
                                                     std::string_view variant, Delegate<> callback) {
    AssetsDatabase::GetAsset<Texture>(
        assetID, variant, {&widget, [shown = &widget, callback](std::int32_t, std::shared_ptr<Texture> texture) {
                               // A missing file arrives as null and is passed on too, so callback
                               // runs in either case.
                               shown->SetTexture(std::move(texture));
                               callback();
                           }});
}

void AssetUpdateComponentExtentions::AutoUpdateAsset(std::shared_ptr<Material> material, std::int32_t assetID,
                                                     Delegate<> callback) {
    // The lambda holds the material, so it lives at least as long as the request.
    AssetsDatabase::GetAsset<Texture>(assetID, "",
                                      {material, [material, callback](std::int32_t, std::shared_ptr<Texture> texture) {
                                           material->SetTexture("_MainTex", std::move(texture));
                                           callback();
                                       }});
}

}
