/*
 * Offers the package that removes advertisements and holds the player for a configured time before
 * it can be closed. Refresh starts the countdown, whose end swaps the timer for the close button.
 * A purchase closes the popup through the shop's event, not through the button that starts it.
 */
#include "client/partners/ads/views/AdRemovalPopup.h"

#include "base/core/CustomDate.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/shop/IAPController.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AdRemovalPopup, PopupPanel) {
    FIELDS(productName, description, contents, buy, timer, closeButton);
    HANDLERS(PurchasePackage);
}

void AdRemovalPopup::Refresh() {
    const IAPPointer product = IAPController::Get().GetIAPById(IAPController::AdsRemoveIAPID);
    productName->SetText(product->Name());
    description->SetText(product->Description());
    contents->ShowContent({}, CurrencyDataCollection::Create(product->ContainedCurrencies()));
    SetButtonText(*buy, product->PriceDisplay());
    // Also resets what ShowCloseButton changed, so a popup that is shown again makes the player
    // wait again.
    closeButton->SetActive(false);
    timer->Object().SetActive(true);
    const auto wait = TimeSpan::FromSeconds(ConfigHelper::Get(ConfigTypes::ad_removal_popup_display_timer));
    // The end is a moment in server time: with a setting of 5 it lies 5 seconds from now. The
    // entry for 0 brings the close button when no time is left.
    timer->StartupNewCountdownWithCustomPrefixFormat(
        CustomDate::ServerNow() + wait,
        {this, [](const std::string& time) -> std::string { return Screens_Popup_AdsRemovalPackage::TimerText(time); }},
        {{0, {this, &AdRemovalPopup::ShowCloseButton}}});
}

void AdRemovalPopup::Shown() {
    IAPController::Get().OnPurchased += {this, &AdRemovalPopup::HandlePurchased};
}

void AdRemovalPopup::Hidden() {
    // Must name the same method as in Shown, so that a closed popup no longer reacts to purchases.
    IAPController::Get().OnPurchased -= {this, &AdRemovalPopup::HandlePurchased};
}

void AdRemovalPopup::ShowCloseButton() {
    timer->Object().SetActive(false);
    closeButton->SetActive(true);
}

void AdRemovalPopup::CloseOnBackButton() {
    // The close button's state is the only record that the wait is over, so the back button can't
    // skip it.
    if (closeButton->ActiveSelf()) Hide();
}

void AdRemovalPopup::PurchasePackage() {
    IAPController& shop = IAPController::Get();
    shop.BuyProduct(shop.GetIAPById(IAPController::AdsRemoveIAPID), PurchaseLocation::Popup,
                    ReferrerPurchasePlacement::RemoveAdsPopup);
}

void AdRemovalPopup::HandlePurchased(const IAPPointer& iap) {
    // The event reports other products too; those leave the offer open.
    if (iap->ID == IAPController::AdsRemoveIAPID) Hide();
}

}
