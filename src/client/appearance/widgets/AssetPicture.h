#pragma once

#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"
#include "client/device/assets/AssetsDatabase.h"

namespace tolvex {

// The picture of an asset. Until it is loaded, the icon of its type is shown.
class AssetPicture : public Component {
public:
    // Without an ID, only the type's icon is shown; without a type, the icon for name and home. The wearer is "male" or
    // "female".
    void Show(std::optional<AssetEntryType> type, std::int32_t assetId, const std::string& wearer = {});
    static const char* SignOf(std::optional<AssetEntryType> type);

    DESCRIBED(AssetPicture)

private:
    std::int32_t shown = 0;
    Ref<ui::Picture> picture;
    Ref<ui::Sprite> coming;
};

}
