#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class MultiCurrencyDisplay;
class SingleCurrencyDisplay;
namespace ui {
class Label;
}

// One currency for another. Who asks does the purchase.
struct CurrencyPurchase {
    ItemIdCount whatToBuy;
    ItemIdCount whatToPay;
    Delegate<> onConfirm;
    Delegate<> onCancel{};
    std::optional<std::int32_t> leftPurchases{}; // told together with the most there can be
    std::optional<std::int32_t> maxPurchases{};
    std::string limitFormat{}; // blank: the usual one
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
    Ref<ui::Label> availablePurchasesCount;
    Ref<SingleCurrencyDisplay> receivedCurrencyDisplay;
    Ref<SingleCurrencyDisplay> paymentCurrencyDisplay;
    Ref<MultiCurrencyDisplay> relevantUserCurrency;
};

}
