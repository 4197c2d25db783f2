#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "client/appearance/widgets/AssetPicture.h"

namespace tolvex {

class VIPLevelBadge;

// An asset and its price.
struct WardrobeItem {
    AssetEntryPointer asset;
    bool isWorn = false;
    bool isUnlocked = false;
    bool wasWorn = false; // before the screen opened
    bool isNew = false;   // just bought
    std::string wearer;
};

class CustomizationGridItem : public Component {
public:
    void Show(const WardrobeItem& item);
    void Press();
    void OnBuyTap(); // buys only this asset, permanently
    DESCRIBED(CustomizationGridItem)

private:
    std::int32_t shown = 0;
    Ref<AssetPicture> picture;
    Ref<ui::Sprite> sign;
    Ref<ui::Label> amount;
    Ref<SceneObject> worn;
    Ref<SceneObject> before;
    Ref<SceneObject> shine;
    Ref<SceneObject> buy;
    Ref<VIPLevelBadge> vipLevelBadge;
};

// A row of assets: either all owned or none.
struct WardrobeLine {
    bool isFirst = false; // of its kind; shows the heading
    std::vector<WardrobeItem> items;
};

class CustomizationGridRow : public ui::RowOf<WardrobeLine> {
public:
    static constexpr std::size_t Length = 4;

    DESCRIBED(CustomizationGridRow)

protected:
    void Fill(const WardrobeLine& line) override;
    std::int64_t IdOf(const WardrobeLine& line) const override { return line.items.front().asset->Id; }

private:
    Ref<ui::Label> heading;
    std::vector<Ref<CustomizationGridItem>> items;
};

// A colour for hair and beards. The last one is the player's custom colour.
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
    Ref<ui::Sprite> sign;
};

}
