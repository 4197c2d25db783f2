#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "client/appearance/widgets/AssetPicture.h"

namespace tolvex {

// Something to wear, over what it costs.
struct WardrobeItem {
    AssetEntryPointer asset;
    bool isWorn = false;
    bool isUnlocked = false;
    bool wasWorn = false; // before the player came here
    bool isNew = false;   // bought just now
    std::string wearer;
};

class CustomizationGridItem : public Component {
public:
    void Show(const WardrobeItem& item);
    void Press();
    void OnBuyTap(); // it alone, to keep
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
};

// Some of them beside one another: either all his, or none.
struct WardrobeLine {
    bool isFirst = false; // of its kind, under whose name it stands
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
