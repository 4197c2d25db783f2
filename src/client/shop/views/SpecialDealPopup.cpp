/*
 * Shows one offer with a way to buy it and, if the offer expires, a countdown that closes the
 * popup at zero. Refresh fills the view from Subject(). Shown and Hidden add and remove the same
 * purchase listener, so they must stay a pair.
 */
#include "client/shop/views/SpecialDealPopup.h"

#include "client/shop/widgets/IAPStoreElement.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SpecialDealPopup) {
    d.Base<PopupPanel>()
        .Field("product", &SpecialDealPopup::product)
        .Field("specialDealTimer", &SpecialDealPopup::specialDealTimer);
}

void SpecialDealPopup::Refresh() {
    const auto& [iap, expires] = Subject();
    product->Init(iap, {this, &SpecialDealPopup::Buy});
    specialDealTimer->Object().SetActive(expires.has_value());
    if (expires)
        specialDealTimer->StartupNewCountdown(*expires, Screens_Popup_SpecialDealPopup::TimeLeft,
                                              {{0, {this, &SpecialDealPopup::Hide}}});
    // Deal ID 0 means that there is no temporary offer to report. Other IDs are reported on each
    // Refresh.
    if (const std::int32_t deal = iap->GetTempDealID(); deal != 0) IAPController::Get().NotifyTempIapOffer(deal);
}

void SpecialDealPopup::Shown() {
    IAPController::Get().OnPurchased += {this, &SpecialDealPopup::HandlePurchased};
}

void SpecialDealPopup::Hidden() {
    IAPController::Get().OnPurchased -= {this, &SpecialDealPopup::HandlePurchased};
}

void SpecialDealPopup::Buy(const IAPPointer& iap) {
    IAPController::Get().BuyProduct(iap, PurchaseLocation::Popup, ReferrerPurchasePlacement::SpecialDealTimer);
}

void SpecialDealPopup::HandlePurchased(const IAPPointer& iap) {
    // The event is not tied to this product, so a purchase of another one leaves the popup open.
    if (iap == Subject().iap) Hide();
}

}
