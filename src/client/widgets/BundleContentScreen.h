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

// A shop product and its content.
struct BundleContent {
    std::string name;
    std::int32_t iapID = 0;
    std::vector<std::int32_t> assetIDs;
    CurrencyDataCollection currencies = CurrencyDataCollection::Empty();
    std::string storePrice;           // blank: free
    std::optional<ItemIdCount> price; // in game currency; replaces storePrice
    Delegate<std::int32_t> onConfirm; // receives the product's ID; empty: the player can only look
    std::string actionDescription;    // blank: default text
    std::string headerSprite = "saleplus";
};

class BundleContentScreen : public PopupOf<BundleContent> {
public:
    void Refresh() override;
    // Works once each time the popup is shown. The popup stays open until the shop responds.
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
