#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/gym/ShopItem.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/ItemPicture.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/TierStars.h"

namespace tolvex {

// All items of one category that are for sale.
class ShopEquipments : public ScreenOf<ItemCategory> {
public:
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(ShopEquipments)

private:
    void OnClickItem(ui::ListRow& row);

    std::optional<std::vector<std::int16_t>> led; // items that the player is guided to
    Ref<ui::ListView> items;
};

// An item for sale, and how many the player owns.
class ShopItemElement : public ui::RowOf<ShopItem> {
public:
    DESCRIBED(ShopItemElement)

protected:
    void Fill(const ShopItem& item) override;
    std::int64_t IdOf(const ShopItem& item) const override { return item.ItemID; }

private:
    Ref<ItemPicture> icon;
    Ref<ui::Label> itemName;
    Ref<ui::Label> about;
    std::vector<Ref<ui::Sprite>> trainingTypes; // training types of this item
    Ref<ui::Label> moreTypes;                   // number of further types
    Ref<SceneObject> decorationFacts;
    Ref<ui::Label> gridSizeLabel;
    Ref<ui::Label> generationPowerLabel;
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<ui::Label> ownedAmountLabel;
    Ref<TierStars> tierStars;
    Ref<SceneObject> lockedPart;
    Ref<TierStars> gymTierStars; // of the required gym
    Ref<SceneObject> free;
    Ref<SceneObject> next; // marks the item that the player is guided to
};

}
