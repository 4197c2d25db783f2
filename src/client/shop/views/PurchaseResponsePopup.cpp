/*
 * Presents the outcome of purchases in popups that hold back their close button and ignore the
 * back button for two seconds. The shared base runs that delay and provides the sparks and coins;
 * the derived popups call its Show first and then celebrate. For store purchases, the heading, the
 * explanation and the visible parts all come from one stored result, which may lack a product.
 */
#include "client/shop/views/PurchaseResponsePopup.h"

#include "base/engine/ParticleEffect.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/CurrencyStorm.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ResultPopup, PopupPanel) {
    FIELDS(closeButton, sparksParts);
    OPTIONAL_FIELDS(storm);
}

DESCRIBE(PurchaseResponsePopup, ResultPopup) {
    FIELDS(headerLabel, productNameLabel, failReason, successParent, productSprite);
    // Layouts may leave these out, so Refresh and Show check both before use.
    OPTIONAL_FIELDS(productAmount, contentDisplay);
    FIELDS(keepsPicture);
}

DESCRIBE(CashPurchaseCompletePopup, ResultPopup) {
    FIELDS(nameLabel, amountLabel, productSprite);
}

namespace {

constexpr double SecondsToRead = 2;

std::string GetReasonString(VekPurchaseFailureReason reason) {
    using enum VekPurchaseFailureReason;
    switch (reason) {
    case StoreNotReady:
        return Screens_Popup::PurchaseDisablerError;
    case NetworkError:
        return Screens_Popup::PurchaseNetworkError;
    case ProductUnavailable:
    case ProductNotFound:
        return Screens_Popup::PurchaseProductUnavailable;
    // Both reasons mean that an earlier order exists, so the text speaks of a pending purchase, as
    // Heading does.
    case ExistingPurchasePending:
    case ProductAlreadyOwned:
        return Screens_Popup::PurchaseErrorPending;
    case UserCancelled:
        return Screens_Popup::PurchaseUserCancelled;
    case PaymentDeclined:
        return Screens_Popup::PurchasePaymentDeclined;
    default:
        // Reasons without a text of their own put their name into the technical message.
        return Screens_Popup::PurchaseTechnicalError(Enumeration::Name(reason));
    }
}

}

void ResultPopup::Show() {
    // A popup that is shown again would still hold true from the last time, and the back button
    // could close it at once.
    closeAllowed = false;
    PopupPanel::Show();
    closeButton->SetActive(false);
    CallLater({this, &ResultPopup::AllowClosing}, SecondsToRead);
}

void ResultPopup::AllowClosing() {
    closeAllowed = true;
    closeButton->SetActive(true);
}

void ResultPopup::CloseOnBackButton() {
    if (closeAllowed) Hide();
}

void ResultPopup::Sparkle(int count) {
    // Assigning the list replaces earlier bursts, so repeated calls don't add up.
    sparksParts->bursts = {{.count = count, .cycles = 5}};
    sparksParts->Play();
}

void ResultPopup::SendCoins(std::int32_t amount, std::int32_t worthOfOne) {
    // The division drops the remainder, and worthOfOne must not be zero. At 60 credits a coin, 300
    // gives 5 and is raised to 15, 1200 gives 20, and 9000 gives 150 and is cut to 100.
    const int count = std::clamp(amount / worthOfOne, 15, 100);
    // Without a flying storm the sparks still play.
    if (CurrencyStorm* const flying = storm.Make(&Object())) flying->Init({}, {}, count);
    Sparkle(count);
}

std::string PurchaseResponsePopup::Heading() const {
    using enum VekPurchaseFailureReason;
    const auto reason = result.notification.PurchaseFailureReason;
    // An earlier order of the same product is still on its way.
    const bool isOnItsWay = !reason || *reason == ExistingPurchasePending || *reason == ProductAlreadyOwned;
    // A failure without a reason also counts as pending, since the order may merely be deferred.
    if (!Succeeded()) return isOnItsWay ? Game_IAPs::Pending : Screens_Popup::PurchaseFailedTitle;
    // A free product was claimed rather than bought. Without a product, the ordinary title is
    // used.
    return result.iap && result.iap->IsFree() ? Screens_Popup_SpecialDealPRP::DealClaimed
                                              : Screens_Popup::PurchaseCompleteTitle;
}

std::string PurchaseResponsePopup::Explanation() const {
    // A success normally needs no explanation, and the empty text makes Refresh hide the label.
    // Only a missing product has to be explained, as there is nothing to show.
    if (Succeeded()) return result.iap ? "" : std::string(Screens_Popup::PurchaseCompletedWithNoProductShow);
    if (result.notification.PurchaseFailureReason) return GetReasonString(*result.notification.PurchaseFailureReason);
    return result.notification.CurrentPurchaseStatus == PurchaseState::Deffered ? Screens_Popup::PurchaseDeferred
                                                                                : Screens_Popup::PurchaseErrorPending;
}

void PurchaseResponsePopup::Refresh() {
    const IAPPointer& iap = result.iap;
    const std::string why = Explanation();
    headerLabel->SetText(Heading());
    productNameLabel->Object().SetActive(iap != nullptr);
    productNameLabel->SetText(iap ? ui::Markup::Escape(iap->Name()) : "");
    failReason->Object().SetActive(!why.empty());
    failReason->SetText(why);
    successParent->SetActive(Succeeded());
    // After a success, the contents replace the picture unless keepsPicture is set. A failure
    // shows the picture, as its contents stay hidden.
    productSprite->Object().SetActive(iap && (!contentDisplay || keepsPicture || !Succeeded()));
    if (iap) productSprite->SetSpriteName(iap->FirstBackgroundImage());
    if (productAmount) {
        productAmount->Object().SetActive(Succeeded());
        productAmount->SetText(iap ? GlobalizationServiceFormatter::NumberToString(iap->CountOf(CurrencyType::Credits))
                                   : "");
    }
    if (!contentDisplay) return;
    contentDisplay->Object().SetActive(Succeeded() && iap);
    // Below this line the product is dereferenced, so it must exist.
    if (!Succeeded() || !iap) return;
    // If the controller names a reward for the purchase step, only that is shown instead of all
    // contained currencies, because the rest wasn't received at once.
    const auto rest = KeyPackBreakdownController::TryGetPurchaseNodeReward(iap);
    contentDisplay->ShowContent(iap->ContainedAssets(),
                                CurrencyDataCollection::Create(rest ? *rest : iap->ContainedCurrencies()));
}

void PurchaseResponsePopup::Show() {
    ResultPopup::Show();
    // Failures and unknown products appear without any celebration.
    if (!Succeeded() || !result.iap) return;
    if (contentDisplay) contentDisplay->Pop();
    // A layout with an amount label sends coins according to the credits; others get a fixed
    // number of sparks.
    if (productAmount)
        SendCoins(result.iap->CountOf(CurrencyType::Credits), 60);
    else
        Sparkle(50);
}

void CashPurchaseCompletePopup::Refresh() {
    nameLabel->SetText(bought.name);
    amountLabel->SetText(GlobalizationServiceFormatter::NumberToString(bought.amount));
    productSprite->SetSpriteName(bought.picture);
}

void CashPurchaseCompletePopup::Show() {
    ResultPopup::Show();
    // One coin stands for 2400 cash, so 48000 sends 20.
    SendCoins(bought.amount, 2400);
}

}
