/*
 * Runs the purchase of a single offer from a popup, with variants that replace texts or steps.
 * Refresh gives the DealStage its texts and the callbacks for buying and closing. A press sets
 * spamlock and starts the purchase, and the outcome arrives later through the events of
 * IAPController, which are connected only between Shown and Hidden. An outcome for this popup's
 * own product opens the lock, and a success goes on to OnPurchaseComplete, where variants choose
 * what follows.
 */
#include "client/shop/views/DealPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/ShopHooks.h"
#include "client/shop/widgets/DealStage.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DealPopup, PopupPanel) {}
DESCRIBE(SpecialDealPopup, DealPopup) {}
DESCRIBE(DealsPackPopup, DealPopup) {}
DESCRIBE(MJDealPopup, DealPopup) {
    FIELDS(characterTexture, characterDealDescription);
}
DESCRIBE(OTPPackPopup, DealPopup) {
    FIELDS(chestDescription, bonusFighterContainer, bonusFighterTimer);
}

void DealPopup::Refresh() {
    // Hidden disconnects the handlers that would open the lock, so a popup hidden during a payment
    // can keep it set. Refresh clears it for the next use.
    spamlock = false;
    GetComponent<DealStage>()->Show(*Subject(), {TimePrefix(), ButtonText(), ProductText()},
                                    {this, &DealPopup::OnBuyPressed}, {this, &DealPopup::Hide});
    // An ID of 0 means that the offer isn't a temporary deal, and nothing is reported.
    if (const std::int32_t deal = Subject()->BundleData->GetTempDealID(); deal != 0)
        IAPController::Get().NotifyTempIapOffer(deal);
}

std::string DealPopup::TimePrefix() const {
    return Screens_Popup_SpecialDealPopup::TimeLeft;
}

void DealPopup::Shown() {
    IAPController& shop = IAPController::Get();
    shop.OnPurchased += {this, &DealPopup::HandlePurchased};
    shop.OnPurchaseFailed += {this, &DealPopup::HandleFailed};
    shop.OnPurchaseStatusChanged += {this, &DealPopup::HandleStatus};
}

void DealPopup::Hidden() {
    IAPController& shop = IAPController::Get();
    shop.OnPurchased -= {this, &DealPopup::HandlePurchased};
    shop.OnPurchaseFailed -= {this, &DealPopup::HandleFailed};
    shop.OnPurchaseStatusChanged -= {this, &DealPopup::HandleStatus};
}

// If the offer has a button at the hub, the popup moves into it.
void DealPopup::CloseOnBackButton() {
    constexpr float secondsToButton = 0.15F;
    if (spamlock) return;
    // Away from the main screen there is no button to move into, so the pointer is null and the
    // popup simply hides.
    const SceneObject* const button = ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main)
                                          ? ButtonOfOffer(Subject()->BundleData->Type())
                                          : nullptr;
    if (button)
        HideToTargetPosition(button->Position(), secondsToButton);
    else
        Hide();
}

void DealPopup::OnBuyPressed(const IAPPointer&) {
    // Tests and sets the lock in one step: the first press reads false and goes on, a second one
    // reads true and returns.
    if (std::exchange(spamlock, true)) return;
    // If the purchase doesn't start, the lock opens at once so that the player can press again.
    if (!Subject()->MakePurchase()) spamlock = false;
}

void DealPopup::HandlePurchased(const IAPPointer& iap) {
    // The controller reports purchases of other products too, so those are skipped.
    if (iap != Subject()->BundleData) return;
    // Must come before OnPurchaseComplete, whose default calls CloseOnBackButton, and that returns
    // early while the lock is set.
    spamlock = false;
    OnPurchaseComplete();
}

void DealPopup::HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason) {
    // A failure without a product counts as this popup's own, since otherwise the lock would stay
    // set. The popup stays open for another try.
    if (!iap || iap == Subject()->BundleData) spamlock = false;
}

// The purchase needs another person's approval, which may take days.
void DealPopup::HandleStatus(const IAPPointer& iap) {
    // Waiting for the approval would keep the popup locked, so a purchase on its way is handled
    // like a completed one.
    if (iap == Subject()->BundleData && iap->IsOnItsWay()) HandlePurchased(iap);
}

std::string SpecialDealPopup::ButtonText() const {
    if (Subject()->BundleData->Type() != IapType::Holiday) return {};
    return Screens_Popup_BonusFighter::VisitStore;
}

void SpecialDealPopup::OnBuyPressed(const IAPPointer& iap) {
    VekAnalytics::SendUIShopEvent("SpecialDealPopup");
    // The holiday offer buys nothing here: it only leads to the shop, so the lock isn't needed.
    if (iap->Type() != IapType::Holiday) return DealPopup::OnBuyPressed(iap);
    Hide();
    ShopBundlesHelper::OpenShopBundleScreens(Screens::IAPStore_HolidayPackages);
}

std::string DealsPackPopup::TimePrefix() const {
    return Screens_Popup_BonusFighter::OfferExpiresIn;
}

void MJDealPopup::Refresh() {
    DealPopup::Refresh();
    characterTexture->SetSpriteName(Subject()->BundleData->GetIAPGraphic(MJDealOfferData::CharacterTextureIndex));
    characterDealDescription->SetText(ui::Markup::Escape(Subject()->Description()));
}

std::string MJDealPopup::ProductText() const {
    return Screens_Popup_SpecialDeals::BundleGetsYou;
}

std::string MJDealPopup::TimePrefix() const {
    return Screens_Main_MJOffer::DealExpiresIn;
}

void OTPPackPopup::Refresh() {
    DealPopup::Refresh();
    // Exactly 1 key selects the text for the second key; 0 keys, or 2 and more, select the one for
    // the first.
    chestDescription->SetText(UserController::UserEconomy().Keys().Count == 1
                                  ? Screens_Popup_OTPPackPopup::SecondKeyDescription
                                  : Screens_Popup_OTPPackPopup::FirstKeyDescription);
    ShowBonusFighter();
}

void OTPPackPopup::ShowBonusFighter() {
    // The entry for 0 in the countdown below leads back to this method, which reads the end again
    // and hides the container if there is none.
    const auto end = ShopBundlesHelper::BonusFighterEnd();
    bonusFighterContainer->SetActive(end.has_value());
    if (end)
        bonusFighterTimer->StartupNewCountdown(*end, Screens_Shop_BonusFighterOTPOffer::OfferEndsIn,
                                               {{0, {this, &OTPPackPopup::ShowBonusFighter}}});
}

// Opens the vault to show the new key and the chest.
void OTPPackPopup::OnPurchaseComplete() {
    Hide();
    ShopBundlesHelper::OpenShopBundleScreens(Screens::Shop_OneTimePurchaseScreen);
}

}
