/*
 * Offers credit products and cash packs side by side, each with an information screen that
 * receives the chosen item as its subject. Credits are bought as store products through the base
 * screen. Cash is paid for with credits: the information screen checks the balance, asks for
 * confirmation, sends the operation and finally shows the amount in a popup.
 */
#include "client/shop/views/ShopBankItems.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/CurrencyData.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/Screens.h"
#include "client/shop/views/PurchaseResponsePopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(BankItem_Cash, Component) {
    FIELDS(nameLabel, portraitSprite, whatYouGetLabel, whatYouPayLabel);
    HANDLERS(Buy);
}

DESCRIBE(ShopBankItems, IAPStoreScreen) {
    FIELDS(cashItems, cashItemTemplate);
}

DESCRIBE(BankInfo_Credits, IAPStoreScreen) {
    FIELDS(product);
}

DESCRIBE(BankInfo_Cash, VekScreen) {
    FIELDS(ItemName, WhatYouGet, ItemCost, portrait);
    HANDLERS(OnBuy);
}

namespace {

std::string TellAmount(const ItemIdCount& item) {
    return Screens_Popup::givesYou(
        CurrencyData::GetLocalizedFullDescriptionForCurrency(item.CurrencyType(), item.Count, false));
}

}

std::int32_t CashPack::Cash() const {
    // Without gym data, the amount is that of tier 1.
    const UserGymData* const gym = UserController::UserGymData();
    // The first cash entry counts; a pack without one gives 0.
    for (const ItemIdCount& item : row->GetScaledResources(gym ? gym->HighestGymTier() : 1))
        if (item.CurrencyType() == CurrencyType::Cash) return item.Count;
    return 0;
}

void BankItem_Cash::Init(const CashPack& pack) {
    shown = pack;
    nameLabel->SetText(pack.row->Name());
    portraitSprite->SetSpriteName(pack.PictureName());
    whatYouGetLabel->SetText(GlobalizationServiceFormatter::NumberToString(pack.Cash()));
    whatYouPayLabel->SetText(GlobalizationServiceFormatter::NumberToString(pack.Price()));
}

void BankItem_Cash::Buy() {
    ScreensManager::Instance().Open(Screens::Shop_Item_BankInfoCash, shown);
}

void ShopBankItems::Populate() {
    auto credits = IAPController::Get().GetAvailableToShowIAPs(IapType::Credit);
    // Products with the same sort order keep the order in which the controller returned them.
    std::ranges::stable_sort(credits, {}, [](const IAPPointer& iap) { return iap->Row().SortOrder; });
    ShowElements(credits);
    // Populate runs again, for example on a new day. Credits are handed over anew each time, but
    // the cash elements are made only once, as a second pass would add duplicates.
    if (!cashElements.empty()) return;
    for (const auto& [key, row] : Storage::GetGrid<BankItemGSI>()->Values())
        if (row->IsActive) {
            BankItem_Cash* const element = cashItemTemplate.Make(cashItems.Get());
            cashElements.emplace_back(element);
            // The table key becomes the pack's storageID, which later selects its picture and
            // identifies it in the purchase.
            element->Init({key, row});
        }
}

void ShopBankItems::OnElementTapped(const IAPPointer& iap) {
    // Replaces the base reaction to a tap with the information screen, where a further tap buys.
    ScreensManager::Instance().Open(Screens::Shop_Item_BankInfoCredits, iap);
}

void BankInfo_Credits::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::information, Balance::IsShown);
    Populate();
}

void BankInfo_Credits::Populate() {
    // The subject is dereferenced here, so this screen must be opened with a product.
    const std::int32_t credits = Subject()->CountOf(CurrencyType::Credits);
    ShowElement(*product, Subject(), {.description = TellAmount({CurrencyType::Credits, credits})});
}

void BankInfo_Cash::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::information, Balance::IsShown);
    const CashPack& pack = Subject();
    ItemName->SetText(pack.row->Name());
    WhatYouGet->SetText(TellAmount({CurrencyType::Cash, pack.Cash()}));
    ItemCost->SetText(GlobalizationServiceFormatter::NumberToString(pack.Price()));
    portrait->SetSpriteName(pack.PictureName());
}

void BankInfo_Cash::OnBuy() {
    PopupSystem& popups = PopupSystem::Instance();
    // Checked before the question, so a player with too few credits gets a message and never
    // reaches Pay from here.
    if (UserController::UserEconomy().CanBuy(Subject().row->Price))
        popups.ShowConfirmationPopupWithCost(
            Screens_Popup::purchase_confirm(Subject().row->Name()), {this, &BankInfo_Cash::Pay}, {},
            ItemIdCount(CurrencyType::Credits, Subject().Price()), Balance::IsShown, {.yesNo = true});
    else
        popups.ShowMessagePopup(Screens_Popup::NotEnoughCredits(Subject().row->Name()));
}

void BankInfo_Cash::Pay() {
    // Only the id is sent, neither the price nor the amount. The result popup waits until the
    // operation is settled.
    Ask(Operations::BuyBankItemOp, {.StorageBankItemId = Subject().storageID},
        {.settled = {this, &BankInfo_Cash::HandleBought}});
}

void BankInfo_Cash::HandleBought() {
    const CashPack& pack = Subject();
    // The popup gets its own copy of the name, picture and amount, so it doesn't depend on this
    // screen's subject.
    PopupSystem::Instance().Show(Popups::CashPurchaseCompletePopup,
                                 PurchasedAmount{pack.row->Name(), pack.PictureName(), pack.Cash()});
}

}
