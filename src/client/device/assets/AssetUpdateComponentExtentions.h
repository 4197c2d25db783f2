#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Material.h"
#include "base/ui/Picture.h"

namespace tolvex::AssetUpdateComponentExtentions {

// Shows the picture of an asset as soon as it is there, and then calls back. Nothing happens to a widget that is gone.
void AutoUpdateAsset(ui::Picture& widget, std::int32_t assetID, std::string_view variant, Delegate<> callback = {});
void AutoUpdateAsset(std::shared_ptr<Material> material, std::int32_t assetID, Delegate<> callback = {});

}
