/*
 * Sells packs that can be bought once, shows the progress towards a chest opened with keys, and
 * shows a timed extra offer. The screen lists its packs again whenever the key pack controller
 * reports a new status. A pack's tap goes to that controller first and becomes an ordinary product
 * tap only if no popup was shown. The chest follows the key balance while visible; its
 * confirmation starts a claim that ends in a success or an error message.
 */
#include "client/shop/views/OneTimePurchaseScreen.h"

#include "base/core/Log.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Pulse.h"
#include "base/ui/Sprite.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserOperations.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/offers/OffersHandlers.h"
#include "client/shop/widgets/PurchaseButton.h"
#include "client/widgets/BundleContentScreen.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/Screens.h"
#include "shared/enums/CustomErrorCode.h"
#include "texts/Popups.h"
#include "texts/Shop.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(OneTimePurchaseElement, IAPStoreElement) {}

DESCRIBE(BonusOTPChestPresentation, Component) {
    FIELDS(keySprites, keysToCome, bar, fullBarFX, spark, picture);
    HANDLERS(OnTap);
}

DESCRIBE(OneTimePurchaseScreen, IAPStoreScreen) {
    FIELDS(bonusFighterOffer, offerTimer);
}

void OneTimePurchaseElement::OnTap() {
    if (!KeyPackBreakdownController::Get().TryShowPopupForIap(IapData())) IAPStoreElement::OnTap();
}

void OneTimePurchaseElement::InitializeUI() {
    IAPStoreElement::InitializeUI();
    const bool isBought = !IapData()->AnyPurchasesRemaining();
    // Two equal colours give a bought pack a plain name without a visible gradient.
    nameLabel->SetGradient(ui::Ink::Named(isBought ? "good" : "white"),
                           ui::Ink::Named(isBought ? "good" : "secondary"));
    // Must follow the base class's setup, which could otherwise overwrite the collect state of the
    // button.
    if (KeyPackBreakdownController::Get().HasPaidSteps(IapData())) buy->ShowCollect();
}

void BonusOTPChestPresentation::Shown() {
    // The balance is followed only while the chest is visible. RefreshProgress below catches up on
    // changes made while it was hidden.
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Keys,
                                                              {this, &BonusOTPChestPresentation::HandleKeys});
    RefreshProgress();
}

void BonusOTPChestPresentation::Hidden() {
    // The user data may already be gone when the chest is hidden, so the economy is asked for only
    // if it exists. The handler must be the same one as in Shown.
    if (UserController::HasUserData())
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::Keys,
                                                                    {this, &BonusOTPChestPresentation::HandleKeys});
}

void BonusOTPChestPresentation::HandleKeys(std::int64_t) {
    // The notifier's value is ignored, because RefreshProgress reads the balance itself.
    RefreshProgress();
    ShopBundlesHelper::RefreshNotificationsForIAPs();
}

void BonusOTPChestPresentation::RefreshProgress() {
    // A negative count must become zero before the cast, or it would turn into a huge unsigned
    // number and light every key. With 5 sprites, 2 keys and keysToCome at 1, three sprites are
    // opaque, two are faint, and the bar stands at 0.6.
    const auto keys = static_cast<std::size_t>(std::max(0, UserController::UserEconomy().Keys().Count)) + keysToCome;
    for (std::size_t i = 0; i < keySprites.size(); ++i)
        keySprites[i]->SetAlpha(i < keys ? 1 : 0.25F);
    bar->SetValue(std::min(1.F, static_cast<float>(keys) / static_cast<float>(keySprites.size())));
    // Uses the same sum as the bar, so the effects start exactly when the bar is full. Whether the
    // chest can be opened is decided separately, in OnTap.
    const bool isEnough = keys >= keySprites.size();
    for (const Ref<SceneObject>& effect : {fullBarFX, spark})
        effect->SetActive(isEnough);
    picture->Run(isEnough);
}

void BonusOTPChestPresentation::OnTap() {
    const auto chest = ShopBundlesHelper::KeyChest();
    if (!chest) return;
    BundleContent content{
        .name = Screens_IAPs::BonusPackageContents,
        .assetIDs = chest->RewardCustomizationItems,
        .currencies = CurrencyDataCollection::Create(chest->GetScaledRewards(UserController::UserCohort().OfServer())),
        .actionDescription = Screens_BundleContentPopup::OpeningVault,
        .headerSprite = "Chest"};
    // Without enough for the chest, the popup still shows the contents but gets no action to
    // confirm.
    if (ShopBundlesHelper::CanOpenKeyChest()) content.onConfirm = {this, [this](std::int32_t) { Open(); }};
    PopupSystem::Instance().Show(Popups::BundleContentScreen, content);
}

void BonusOTPChestPresentation::Open() {
    // Closes the contents first, so that the error message doesn't share the screen with a chest
    // still waiting for confirmation.
    const auto failed = [](std::int16_t code) {
        Log::e("Chest Request Failed");
        PopupSystem::Instance().HidePopup<BundleContentScreen>();
        PopupSystem::Instance().ShowMessagePopup(OperationErrorHandler::GetErrorMessage(
            code, CustomErrorCode::ExchangeSpecialDealChest, ErrorMessages_Popup::OTPChestFailed));
    };
    UserOperations::ClaimSpecialDealChest(ChestType::IAPBonusChest, ShopBundlesHelper::KeyChest(),
                                          {this, &BonusOTPChestPresentation::HandleOpened}, {this, failed});
}

void BonusOTPChestPresentation::HandleOpened() {
    PopupSystem::Instance().HidePopup<BundleContentScreen>();
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::OTPChestPrompt);
}

void OneTimePurchaseScreen::Init() {
    IAPStoreScreen::Init();
    KeyPackBreakdownController::Get().OnStatusUpdated += {this, &OneTimePurchaseScreen::Populate};
}

void OneTimePurchaseScreen::Populate() {
    auto packs = IAPController::Get().GetAvailableToShowIAPs(IapType::OTP);
    // Once the vault is over, packs that could still be bought disappear. Those already bought
    // stay, so their steps can still be opened by a tap.
    if (OTPOffersHandler::IsVaultOver()) std::erase_if(packs, &IAPData::AnyPurchasesRemaining);
    std::ranges::stable_sort(packs, {}, [](const IAPPointer& pack) {
        // The negated count puts packs with more purchases left first, and the price orders equals
        // from cheap to dear. Packs with (1 left, 4.99), (0 left, 0.99) and (1 left, 1.99) appear
        // as 1.99, 4.99, 0.99.
        return std::pair(-pack->CountRemaining, pack->Row().ReferencePriceUSD.ToDouble());
    });
    ShowElements(packs);
    SetBonusFighterOfferVisibility();
}

void OneTimePurchaseScreen::SetBonusFighterOfferVisibility() {
    const auto end = ShopBundlesHelper::BonusFighterEnd();
    bonusFighterOffer->SetActive(end.has_value());
    // At zero the countdown calls this method again, which asks for the end anew and hides the
    // offer if there is none.
    if (end)
        offerTimer->StartupNewCountdown(*end, Screens_Shop_BonusFighterOTPOffer::OfferEndsIn,
                                        {{0, {this, &OneTimePurchaseScreen::SetBonusFighterOfferVisibility}}});
}

}
