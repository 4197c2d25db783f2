/*
 * Shows one ticket row per weight class and sells tickets at a rising price while the game event
 * runs. Refresh rebuilds the whole popup from the controllers; it runs again when the user bonuses
 * change and after a purchase has been answered. A press on a row goes through the row's delegate
 * to the popup's OnBuy, which checks the event and the funds, asks for confirmation and then sends
 * the purchase.
 */
#include "client/fightclubs/views/FightClubEventTicketPopup.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightClubEventTicketElement, ui::ListRow) {
    FIELDS(weightClassNameLabel, ticketAmountLabel, weightClassTicketSprite, wanted, buy);
    HANDLERS(OnBuy);
}
DESCRIBE(FightClubEventTicketPopup, PopupPanel) {
    FIELDS(ticketGrid, descriptionLabel, ticketsBoughtAmountLabel, eventExpirationTimer);
}

namespace {

std::int32_t MostPurchases() {
    return ConfigHelper::GetInt(ConfigTypes::weightclassTicketPurchaseMax);
}

// Each ticket costs more than the previous one, up to a limit.
ItemIdCount PriceOfNext() {
    using enum ConfigTypes;
    constexpr std::array prices{firstWeightclassticketPrice, secondWeightclassticketPrice, thirdWeightclassticketPrice,
                                maxWeightclassticketPrice};
    // The controller reports the purchases that are left, so the number bought is the difference:
    // with a maximum of 10 and 7 left, 3 were bought.
    const std::int32_t bought = MostPurchases() - GameEventController::GetAvailableFightClubTicketsPurchases();
    // The number bought is the index of the next price: 0 takes the first price, 2 the third, and
    // 3 or more stay at the last one. The lower bound keeps the index valid if more purchases are
    // left than the configured maximum.
    const auto step = static_cast<std::size_t>(std::clamp<std::int32_t>(bought, 0, prices.size() - 1));
    return {static_cast<CurrencyType>(ConfigHelper::Get(weightclassTicketPurchaseCurrency)),
            ConfigHelper::GetInt(prices[step])};
}

}

void FightClubEventTicketElement::Fill(const FightClubEventTicket& entry) {
    // Kept for OnBuy, which gets no arguments and must tell the popup which weight class was
    // pressed.
    weightClassID = entry.weightClass;
    onBuyTicket = entry.onBuy;
    const CurrencyType ticket = GameEventController::GetCurrencyTypeDependingOnWeightClass(weightClassID);
    weightClassNameLabel->SetText(FighterHelper::WeightClassString(weightClassID));
    ticketAmountLabel->SetText(
        GlobalizationServiceFormatter::NumberToString(UserController::UserEconomy().GetCurrencyItem(ticket).Count));
    weightClassTicketSprite->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(ticket));
    wanted->SetActive(entry.isWanted);
    // The limit on purchases is shared by the weight classes, so the buttons of all rows go
    // inactive together.
    buy->SetInteractable(GameEventController::HasPurchasesLeftInFightClubEvent());
}

void FightClubEventTicketElement::OnBuy() {
    onBuyTicket(weightClassID);
}

void FightClubEventTicketPopup::Refresh() {
    std::vector<FightClubEventTicket> tickets;
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        tickets.push_back({weightClass, weightClass == Subject(), {this, &FightClubEventTicketPopup::OnBuy}});
    ticketGrid->Show(std::move(tickets));
    descriptionLabel->SetText(Screens_Popup_FightClubEventPopup::BuyEventTicketDescription(MostPurchases()));
    ticketsBoughtAmountLabel->SetText(Screens_Popup_FightClubEventPopup::TicketsBought(
        MostPurchases() - GameEventController::GetAvailableFightClubTicketsPurchases(), MostPurchases()));
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Fightclub);
    // Without an ongoing event there is no end date to count down to, so the popup closes.
    if (!event) return Hide();
    eventExpirationTimer->StartupNewCountdown(event->EndDate(), Screens_Popup_FightClubEventPopup::EventExpires,
                                              {{0, {this, [this] { Hide(); }}}});
}

void FightClubEventTicketPopup::Shown() {
    UserBonuses::OnUpdated() += {this, &FightClubEventTicketPopup::Refresh};
}

void FightClubEventTicketPopup::Hidden() {
    // Must name the same object and method as Shown, or the popup would stay subscribed after it
    // is hidden.
    UserBonuses::OnUpdated() -= {this, &FightClubEventTicketPopup::Refresh};
}

void FightClubEventTicketPopup::OnBuy(std::uint8_t weightClass) {
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Fightclub);
    if (!event) return Hide();
    // Checked before the question, so that the player isn't asked to confirm a price they can't
    // pay.
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({PriceOfNext()})) return;
    const auto bought = [this](bool worked) {
        if (worked) SetSubject(std::uint8_t{0}); // no longer highlights the requested weight class
        // The answer may arrive after the popup was closed; then there is nothing to refresh.
        if (IsActive()) Refresh();
    };
    // Keeps the start date from the moment of the press, so the purchase refers to the event that
    // ran then, even if the player confirms later.
    const auto buy = [this, weightClass, bought, start = event->StartDate()] {
        GameEventController::Instance().BuyFightClubTicket(weightClass, start, {this, bought});
    };
    // The cost is passed as a function, so the price is worked out when the confirmation popup
    // asks for it and not fixed here.
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_Popup_FightClubEventPopup::ConfirmBuyingTicket(FighterHelper::WeightClassString(weightClass)),
        {this, buy}, {}, [] { return ItemIdCounts{PriceOfNext()}; });
}

}
