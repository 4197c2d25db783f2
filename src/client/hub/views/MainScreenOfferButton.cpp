/*
 * Offers one temporary deal of a configured kind. User updates, deal updates, the store becoming
 * ready and the end of the countdown all lead to Refresh, which picks the deal and keeps its
 * product id in shownIap. The click handler and the hook that finds the button for a kind of offer
 * both rely on that id, where 0 stands for no offer.
 */
#include "client/hub/views/MainScreenOfferButton.h"

#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/ShopHooks.h"
#include "client/shop/offers/OfferData.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/tables/IapGSI.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MainScreenOfferButton, Component) {
    FIELDS(offer);
    HANDLERS(OnClick);
}

void MainScreenOfferButton::Created() {
    // Leaves before subscribing, so no event is ever bound to the destroyed object.
    if (offer == IapType::DiscountDeal && !CohortsABTestingController::IsIndividualOffersActive())
        return Object().Destroy();
    UserController::OnUserUpdated() += {this, &MainScreenOfferButton::HandleUser};
    MessageHub::Instance().Subscribe<StoreReadyGM>({this, [this](const StoreReadyGM&) { Refresh(); }});
    if (UserController::HasUserData()) HandleUser(UserController::CurrentUserData());
}

void MainScreenOfferButton::HandleUser(UserData& user) {
    const Delegate<const UserBonuses::Deals&> dealsChanged(this, &MainScreenOfferButton::HandleDeals);
    user.UserBonuses.OnTempDealsUpdated -= dealsChanged;
    user.UserBonuses.OnTempDealsUpdated += dealsChanged;
    Refresh();
}

void MainScreenOfferButton::Hide() {
    // Cleared together with the visibility, so that ButtonOfOffer skips this button.
    shownIap = 0;
    Object().SetActive(false);
}

void MainScreenOfferButton::Refresh() {
    UserBonuses::Deals deals = UserController::UserBonuses().GetTempDeals(offer);
    // The list is a local copy, so dropping expired deals leaves the user's data as it is.
    std::erase_if(deals, [](const auto& deal) { return ServerDateTime::TimeHasExpired(deal.DealExpirationTime); });
    if (deals.empty() || !IsStoreReady()) return Hide();
    // With deals ending in five and in two hours, the second is shown. When its countdown ends,
    // Refresh drops it as expired and moves on to the other. The list must not be empty here,
    // which the check above ensures.
    const auto& first = *std::ranges::min_element(deals, {}, &UserBonuses::TemporaryDeal::DealExpirationTime);
    shownIap = first.IapId;
    ShowProduct();
    Object().SetActive(true);
    GetComponent<RealtimeTimer>()->StartupNewCountdown(
        first.DealExpirationTime, ScriptLocalization::Screens_Shop_BonusFighterOTPOffer::OfferEndsIn,
        {{0, {this, &MainScreenOfferButton::Refresh}}});
}

// Shows the name and picture, because several deals can be listed.
void MainScreenOfferButton::ShowProduct() {
    const auto product = Storage::GetGrid<IapGSI>()->Get(shownIap);
    if (!product) return;
    SetButtonText(*this, product->Name());
    const std::size_t picture = offer == IapType::MJDeal ? MJDealOfferData::StoreIconTextureIndex : 0;
    // A product may list fewer pictures than the index needs; the sprite then keeps what it had.
    if (picture >= product->BackgroundImage.size()) return;
    Object().Find("icon/sign")->GetComponent<ui::Sprite>()->SetSpriteName(product->BackgroundImage[picture]);
}

FILL_HOOK(ButtonOfOffer, [](IapType kind) -> const SceneObject* {
    const auto* const hub = ScreensManager::Instance().CurrentScreen();
    if (!hub) return nullptr;
    // The current screen can be any screen, so finding no matching button is a normal result and
    // gives null.
    for (const auto* button : hub->Object().GetComponentsInChildren<MainScreenOfferButton>())
        if (button->Offer() == kind && button->ShownIap() != 0) return &button->Object();
    return nullptr;
});

void MainScreenOfferButton::OnClick() {
    SpecialOffersController::Open(shownIap);
}

}
