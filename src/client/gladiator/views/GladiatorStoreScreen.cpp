/*
 * Lists the glory token offers in a grid and carries a purchase from the pressed row to the reward
 * popup. Offers are built by joining the item table with the purchase counts held by
 * GladiatorController, and rebuilt on opening, on status updates and after a purchase is answered.
 * A press goes through OnBuyClicked to a confirmation popup, and only its confirmation reaches
 * Buy. The countdown needs a known status, and when it ends a message leads back to the gladiator
 * screen.
 */
#include "client/gladiator/views/GladiatorStoreScreen.h"

#include "base/core/Texts.h"
#include "client/gladiator/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/GenericCurrencyBuyPopup.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/Screens.h"
#include "shared/data/Storage.h"
#include "texts/Common.h"
#include "texts/Gladiator.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GladiatorStoreItem, ui::ListRow) {
    FIELDS(picture, amount, name, price, purchaseCount, soldOut);
}
DESCRIBE(GladiatorStoreScreen, VekScreen) {
    FIELDS(timer, userCurrency, storeGrid);
}

void GladiatorStoreItem::Fill(const GladiatorOffer& offer) {
    // The row shows only the first resource, so Resources must not be empty. The reward popup
    // after a purchase gets the whole list.
    const ItemIdCount& thing = offer.row->Resources.front();
    picture->SetSpriteName(CurrencyTypeIconHelper::GetPictureName(thing.CurrencyType()));
    amount->SetText(GlobalizationServiceFormatter::NumberToString(thing.Count));
    name->SetText(Texts::Get("Currencies/Name/" + std::to_string(thing.ItemId)));
    price->Init(ItemIdCount{CurrencyType::TokensOfGlory, offer.row->Cost});
    price->ValidateAmountAgainstUserCurrencies();
    purchaseCount->SetText(Game_Common::Unit1OutOfUnit2(offer.purchases, offer.row->MaxCount));
    // With a MaxCount of 3, the third purchase makes 3 >= 3 and marks the row. OnBuyClicked
    // refuses a press by the same test.
    soldOut->SetActive(offer.purchases >= offer.row->MaxCount);
}

void GladiatorStoreScreen::Init() {
    VekScreen::Init();
    storeGrid->OnPressed += {this, &GladiatorStoreScreen::OnBuyClicked};
    userCurrency->InitUserCurrencies(std::array{CurrencyType::TokensOfGlory}, {.tapForInfoPopup = true});
    GladiatorController::Instance().OnStatusUpdated += {this, &GladiatorStoreScreen::ShowGoods};
}

void GladiatorStoreScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_GladiatorStoreScreen::Title);
    ShowGoods();
    // ShowGoods is bound to OnStatusUpdated in Init, so a status that arrives later still starts
    // the countdown and corrects the counts.
    if (!GladiatorController::Instance().KnowsStatus()) GladiatorController::Instance().GetGladiatorStatus();
}

void GladiatorStoreScreen::ShowGoods() {
    // The cycle end comes from the status, so without one only the grid is filled.
    if (GladiatorController::Instance().KnowsStatus())
        timer->StartupNewCountdown(GladiatorController::Instance().StoreCycleEnd(),
                                   Screens_GladiatorStoreScreen::StoreResetIn,
                                   {{0, {this, &GladiatorStoreScreen::OnTimerEnd}}});
    SetupGrid();
}

void GladiatorStoreScreen::Hidden() {
    timer->ClearAndHide();
    VekScreen::Hidden();
}

void GladiatorStoreScreen::SetupGrid() {
    std::vector<GladiatorOffer> offers;
    for (const auto& [id, row] : Storage::GetGrid<GladiatorStoreItemGSI>()->Values())
        offers.push_back({id, row, GladiatorController::Instance().GetStoreItemPurchaseCount(id)});
    storeGrid->Show(std::move(offers));
}

void GladiatorStoreScreen::OnTimerEnd() {
    const auto leave = [] { ScreensManager::Instance().OpenOrReturn(Screens::Gladiator_GladiatorScreen); };
    PopupSystem::Instance().ShowMessagePopup(Screens_GladiatorStoreScreen::StoreResetMessage, {this, leave});
}

void GladiatorStoreScreen::OnBuyClicked(ui::ListRow& row) {
    // A copy, because the confirmation may come after a status update has rebuilt the grid's
    // entries.
    const auto offer = storeGrid->EntryAt<GladiatorOffer>(row.Index());
    const ItemIdCount price{CurrencyType::TokensOfGlory, offer.row->Cost};
    // Tested before the balance, so a sold out row stays silent even for a player who is short of
    // tokens. It also keeps leftPurchases at 1 or more: 2 purchases out of 5 leave 3.
    if (offer.purchases >= offer.row->MaxCount) return;
    if (!UserController::UserEconomy().CanBuy(price))
        return PopupSystem::Instance().ShowMessagePopup(Screens_GladiatorStoreScreen::YouDontHaveResourceToBuyMessage);
    PopupSystem::Instance().Show(Popups::GenericCurrencyBuyPopup,
                                 CurrencyPurchase{.whatToBuy = offer.row->Resources.front(),
                                                  .whatToPay = price,
                                                  .onConfirm = {this, [this, offer] { Buy(offer); }},
                                                  .leftPurchases = offer.row->MaxCount - offer.purchases,
                                                  .maxPurchases = offer.row->MaxCount,
                                                  .limitFormat = Screens_GladiatorStore::ConfirmPopupLimitFormatting});
}

void GladiatorStoreScreen::Buy(const GladiatorOffer& offer) {
    // The offer is captured by value since the parameter is only a reference and the answer can
    // outlive this call. The grid is rebuilt on failure too, while the reward is shown only on
    // success.
    const auto bought = [this, offer](bool worked) {
        SetupGrid();
        if (worked)
            PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                         ReceivedReward{.items = offer.row->Resources, .closesByItself = true});
    };
    GladiatorController::Instance().BuyGladiatorStoreItem(offer.Id, {this, bought});
}

}
