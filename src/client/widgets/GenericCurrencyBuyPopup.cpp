/*
 * Asks the player to confirm an exchange of currencies and reports the answer through the
 * delegates in the purchase. Refresh fills in the goods, the price, the player's balance in the
 * paying currency and, if there is one, the purchase limit. Confirming, cancelling and the back
 * button all end in Answer.
 */
#include "client/widgets/GenericCurrencyBuyPopup.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GenericCurrencyBuyPopup, PopupPanel) {
    FIELDS(whatToBuyLabel, description, availablePurchasesCount, receivedCurrencyDisplay, paymentCurrencyDisplay,
           relevantUserCurrency);
    HANDLERS(OnConfirmClicked, OnCancelClicked);
}

void GenericCurrencyBuyPopup::Refresh() {
    const CurrencyPurchase& purchase = Subject();
    std::string goods = CurrencyData(purchase.whatToBuy).GetLocalizedFullDescription(false);
    if (goods.empty()) // few currencies have a text for an amount
        goods = Texts::Get("Currencies/Name/" + std::to_string(purchase.whatToBuy.ItemId));
    whatToBuyLabel->SetText(Screens_Popup_GenericCurrencyBuyPopup::CurrencyFormatting(goods));
    description->SetText(Texts::Get("Currencies/Description/" + std::to_string(purchase.whatToBuy.ItemId)));
    receivedCurrencyDisplay->Init(purchase.whatToBuy);
    paymentCurrencyDisplay->Init(purchase.whatToPay);
    const CurrencyType paidWith[] = {purchase.whatToPay.CurrencyType()};
    relevantUserCurrency->InitUserCurrencies(paidWith, {.shouldSyncWithUserCurrencies = false});

    // Tests whether both counts are given, not their values, so 0 left of 5 is still shown.
    const bool isLimited = purchase.leftPurchases && purchase.maxPurchases;
    availablePurchasesCount->Object().SetActive(isLimited);
    if (!isLimited) return;
    const std::string left =
        Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(*purchase.leftPurchases),
                                     GlobalizationServiceFormatter::NumberToString(*purchase.maxPurchases));
    // The caller's format receives the finished text for both counts as a single argument.
    availablePurchasesCount->SetText(Text::IsBlank(purchase.limitFormat)
                                         ? Screens_Popup_GenericCurrencyBuyPopup::Available(left)
                                         : Format(purchase.limitFormat, left));
}

// The action is taken by value, so calling it doesn't depend on the subject after the popup is
// hidden. Hiding comes first, so the action runs with this popup already dismissed.
void GenericCurrencyBuyPopup::Answer(Delegate<> action) {
    HideWithDestroy();
    action();
}

}
