#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"
#include "client/device/assets/AssetsDatabase.h"

namespace tolvex {

// Something to wear, over what it costs.
struct WardrobeItem {
    AssetEntryPointer asset;
    bool isWorn = false;
    bool isUnlocked = false;
    bool wasWorn = false; // before the player came here
    bool isNew = false;   // bought just now
};

class CustomizationGridItem : public ui::RowOf<WardrobeItem> {
public:
    void OnBuyTap(); // it alone, to keep
    DESCRIBED(CustomizationGridItem)

protected:
    void Fill(const WardrobeItem& item) override;
    std::int64_t IdOf(const WardrobeItem& item) const override { return item.asset->Id; }

private:
    std::int32_t shown = 0;
    Ref<ui::Picture> picture;
    Ref<ui::Sprite> sign;
    Ref<ui::Label> amount;
    Ref<SceneObject> worn;
    Ref<SceneObject> before;
    Ref<SceneObject> shine;
    Ref<SceneObject> buy;
};

// A colour for hair and beards. The last one is the player's own mixture.
struct HairColorChoice {
    Color color;
    bool isWorn = false;
    bool isMixed = false;
};

class HairColorItem : public ui::RowOf<HairColorChoice> {
public:
    DESCRIBED(HairColorItem)

protected:
    void Fill(const HairColorChoice& choice) override;

private:
    Ref<ui::Sprite> patch;
    Ref<SceneObject> worn;
    Ref<SceneObject> mix;
};

}
