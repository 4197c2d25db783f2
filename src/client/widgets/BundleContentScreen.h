#pragma once

#include "client/player/CurrencyDataCollection.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
class SingleCurrencyDisplay;
namespace ui {
class Button;
class Label;
class Sprite;
}

// A product of the shop and what is in it.
struct BundleContent {
    std::string name;
    std::int32_t iapID = 0;
    std::vector<std::int32_t> assetIDs;
    CurrencyDataCollection currencies = CurrencyDataCollection::Empty();
    std::string storePrice;           // blank: it is free
    std::optional<ItemIdCount> price; // in the game's own money, which then counts
    Delegate<std::int32_t> onConfirm; // by the product's id; without it one only looks
    std::string actionDescription;    // blank: what one gets
    std::string headerSprite = "saleplus";
};

class BundleContentScreen : public PopupOf<BundleContent> {
public:
    void Refresh() override;
    // Once each time it is shown. It stays until the shop knows more.
    void ConfirmPressed();

    DESCRIBED(BundleContentScreen)

private:
    Ref<ui::Label> selectedDealItemLabel;
    Ref<ui::Label> actionDescriptionLabel;
    Ref<ui::Sprite> headerSprite;
    Ref<BundleContentDisplay> contentDisplay;
    Ref<ui::Button> BuyButton;
    Ref<SingleCurrencyDisplay> ingameCurrencyPriceDisplay;
    Ref<SceneObject> processing;
    bool confirmButtonOnCooldown = false;
};

}
