#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class MultiCurrencyDisplay;
class SingleCurrencyDisplay;
namespace ui {
class Label;
}

// Exchanges one currency for another. The caller makes the purchase.
struct CurrencyPurchase {
    ItemIdCount whatToBuy;
    ItemIdCount whatToPay;
    Delegate<> onConfirm;
    Delegate<> onCancel{};
    std::optional<std::int32_t> leftPurchases{}; // shown together with the maximum
    std::optional<std::int32_t> maxPurchases{};
    std::string limitFormat{}; // blank: default text
};

class GenericCurrencyBuyPopup : public PopupOf<CurrencyPurchase> {
public:
    void Refresh() override;
    void OnConfirmClicked() { Answer(Subject().onConfirm); }
    void OnCancelClicked() { Answer(Subject().onCancel); }
    void CloseOnBackButton() override { OnCancelClicked(); }

    DESCRIBED(GenericCurrencyBuyPopup)

private:
    void Answer(Delegate<> action);

    Ref<ui::Label> whatToBuyLabel;
    Ref<ui::Label> description; // of what the player buys
    Ref<ui::Label> availablePurchasesCount;
    Ref<SingleCurrencyDisplay> receivedCurrencyDisplay;
    Ref<SingleCurrencyDisplay> paymentCurrencyDisplay;
    Ref<MultiCurrencyDisplay> relevantUserCurrency;
};

}
