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

// Everything of one category that can be bought.
class ShopEquipments : public ScreenOf<ItemCategory> {
public:
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(ShopEquipments)

private:
    void OnClickItem(ui::ListRow& row);

    std::optional<std::vector<std::int16_t>> led; // to these
    Ref<ui::ListView> items;
};

// One thing for sale, and how many of it the player has.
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
    std::vector<Ref<ui::Sprite>> trainingTypes; // that one trains with it
    Ref<ui::Label> moreTypes;                   // how many there are beside those
    Ref<SceneObject> decorationFacts;
    Ref<ui::Label> gridSizeLabel;
    Ref<ui::Label> generationPowerLabel;
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<ui::Label> ownedAmountLabel;
    Ref<SceneObject> lockedPart;
    Ref<TierStars> gymTierStars; // of the gym that it takes
    Ref<SceneObject> free;
    Ref<SceneObject> next; // where the player is led
};

}
