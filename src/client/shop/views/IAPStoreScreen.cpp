/*
 * Forms the common base of the shop's screens: it fills places with products and takes a tap
 * through to the purchase. Events from the store, the clock and the purchase history lead to
 * Populate, which the derived screens supply. A tap passes HandleTap and then OnElementTapped,
 * which by default opens a popup with the contents and buys on confirmation. Derived screens can
 * replace that step, for example to buy at once.
 */
#include "client/shop/views/IAPStoreScreen.h"

#include "base/ui/AppearSequence.h"
#include "client/player/UserPurchases.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/startup/GameManager.h"
#include "client/widgets/BundleContentScreen.h"
#include "client/widgets/Screens.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(IAPStoreScreen, VekScreen) {
    FIELDS(showsBalance);
    // Screens that place their products themselves through ShowElement can do without these.
    // ShowElements needs both, and Arrange needs the grid.
    OPTIONAL_FIELDS(grid, elementTemplate);
}

void IAPStoreScreen::Init() {
    VekScreen::Init();
    IAPController& shop = IAPController::Get();
    shop.OnPurchased += {this, &IAPStoreScreen::HandlePurchased};
    shop.OnPurchaseFailed += {this, &IAPStoreScreen::HandleFailed};
    // A change of status is handled like a purchase, so a product whose payment is still pending
    // is also shown anew.
    shop.OnPurchaseStatusChanged += {this, &IAPStoreScreen::HandlePurchased};
    shop.OnStoreReady += {this, &IAPStoreScreen::Populate};
    ServerDateTime::OnDateTimeSynced() += {this, &IAPStoreScreen::HandleDay};
    // The player may have bought something on another device.
    UserPurchases::OnHistoryUpdated() += {this, [this](const UserPurchases::History&) { Populate(); }};
}

void IAPStoreScreen::RefreshScreen() {
    ChangeCrossPanelTitle({}, showsBalance ? Balance::IsShown : Balance::IsHidden);
    Populate();
}

void IAPStoreScreen::HandlePurchased(const IAPPointer&) {
    PopupSystem::Instance().HidePopup<BundleContentScreen>();
    ShopBundlesHelper::RefreshNotificationsForIAPs();
    Populate();
}

// Nothing was bought, so the products stay as they are and only the popup closes.
void IAPStoreScreen::HandleFailed(const IAPPointer&, VekPurchaseFailureReason) {
    PopupSystem::Instance().HidePopup<BundleContentScreen>();
}

void IAPStoreScreen::HandleTap(const IAPPointer& iap) {
    // Tested here and not in OnElementTapped, so that it also holds for screens that override that
    // method.
    if (GameManager::Instance().IsSyncingTime())
        return PopupSystem::Instance().ShowMessagePopup(Game_Connection::SyncingTime);
    OnElementTapped(iap);
}

void IAPStoreScreen::BuyAtOnce(const IAPPointer& iap) {
    IAPController::Get().BuyProduct(iap, PurchaseLocation::InStore, ReferrerPurchasePlacement::InStoreTap);
}

void IAPStoreScreen::OnElementTapped(const IAPPointer& iap) {
    // Runs later, when the player confirms, so it holds its own copy of the pointer. The remaining
    // purchases are tested only then, because the product may have been bought while the popup was
    // open.
    const auto confirm = [this, iap](std::int32_t) {
        if (iap->AnyPurchasesRemaining()) return BuyAtOnce(iap);
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::PurchaseAlreadyOwned);
    };
    BundleContent content{.name = iap->Name(),
                          .iapID = iap->ID,
                          .assetIDs = iap->ContainedAssets(),
                          .currencies = CurrencyDataCollection::Create(iap->ContainedCurrencies()),
                          .storePrice = iap->IsFree() ? "" : iap->PriceDisplay(),
                          .price = {},
                          .onConfirm = {this, confirm},
                          .actionDescription = iap->WhenUseful()};
    if (iap->PurchasableWithGameCurrency()) content.price = iap->InGameCurrencyPrice();
    // Replaces the description set above, since a free product has no price to show.
    if (iap->IsFree()) content.actionDescription = Screens_Popup_BundleContentPopup::ClaimingFreeDealGrants;
    PopupSystem::Instance().Show(Popups::BundleContentScreen, content);
}

void IAPStoreScreen::ShowElement(IAPStoreElement& place, const IAPPointer& product, IAPStoreElement::Words words) {
    // A null product hides the place but keeps it for later use.
    place.Object().SetActive(product != nullptr);
    if (product) place.Init(product, {this, &IAPStoreScreen::HandleTap}, std::move(words));
}

void IAPStoreScreen::ShowElements(const IAPController::List& products) {
    // Must be found before the loop below adds elements. It's true only for the first products
    // shown, so later updates don't repeat the animation.
    const bool isNew = storeElements.empty() && !products.empty();
    while (storeElements.size() < products.size())
        storeElements.emplace_back(elementTemplate.Make(grid.Get()));
    // Elements are reused and not removed: with 5 elements and 3 products, the first three are
    // filled and the last two hidden.
    for (std::size_t i = 0; i < storeElements.size(); ++i)
        ShowElement(*storeElements[i], i < products.size() ? products[i] : nullptr);
    if (auto* const appear = grid->GetComponent<ui::AppearSequence>(); appear && isNew) appear->Play();
}

void IAPStoreScreen::Arrange(const IAPController::List& products) {
    // Collected first, because moving an element changes the order of the children, which must not
    // happen while they are being walked through.
    std::vector<IAPStoreElement*> elements;
    for (const SceneObject* child : grid->Children())
        if (child->ActiveSelf()) elements.push_back(child->GetComponent<IAPStoreElement>());
    // Going upwards, each move leaves the places before it settled. For products A, B, C and
    // elements C, A, B, moving A to 0 gives A, C, B, and moving B to 1 gives A, B, C. A product
    // without a visible element is skipped.
    for (std::size_t i = 0; i < products.size(); ++i)
        if (const auto found = std::ranges::find(elements, products[i], &IAPStoreElement::IapData);
            found != elements.end())
            (*found)->Object().SetIndexInParent(i);
}

}
