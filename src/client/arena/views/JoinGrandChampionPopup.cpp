/*
 * Shows a fighter's championship tickets and lets the player fight with one or buy more. Refresh
 * redraws everything from the fighter and the season state, and runs again after a fighter update,
 * at the end of the countdown and after a purchase. The buttons either hand the fighter to
 * GrandChampionship to find an opponent or start a purchase, which isBuying limits to one at a
 * time.
 */
#include "client/arena/views/JoinGrandChampionPopup.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/arena/GrandChampionship.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Service.h"
#include "client/quests/IDailyRewardService.h"
#include "client/screens/PopupSystem.h"
#include "client/training/FighterStatus.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/Screens.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(JoinGrandChampionPopup, PopupPanel) {
    FIELDS(fighterName, ticketsCount, purchasesAvailable, ticketsSold, seasonPaused, eventTimer, ticketPrice,
           fightButton, fightSpark, buyButton, buySection);
    HANDLERS(StartGrandChampionFight, OnBuyTicketButton, OnTicketInfo);
}

void JoinGrandChampionPopup::Refresh() {
    const FighterPointer& fighter = Subject();
    // Removing the handler before adding it keeps a single subscription, however often Refresh
    // runs.
    fighter->OnFighterUpdated -= {this, &JoinGrandChampionPopup::OnFighterUpdated};
    fighter->OnFighterUpdated += {this, &JoinGrandChampionPopup::OnFighterUpdated};
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    ticketsCount->SetText(Game_Common::Unit1OutOfUnit2(fighter->GrandChampionTickets(),
                                                       ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit)));
    ticketsCount->SetColor(ui::Ink::Named(fighter->HasGCTickets() ? "text" : "bad"));
    purchasesAvailable->SetText(Screens_Popup_JoinGrandDivisonPopup::PurchasesAvailable(Game_Common::Unit1OutOfUnit2(
        fighter->GCPurchasesLeft(), ConfigHelper::GetInt(ConfigTypes::champion_ticket_purchases))));
    seasonPaused->Object().SetActive(!isOn);
    // The same timer counts down to the season's end or to the next start. Refresh is passed with
    // the mark 0 so that the popup switches state when the time is up.
    eventTimer->StartupNewCountdown(GrandChampionship::NextTurn(),
                                    isOn ? Game_Common::SeasonEndIn.Text() : Game_Common::NewSeasonStartIn.Text(),
                                    {{0, {this, &JoinGrandChampionPopup::Refresh}}});
    // During a season, a fighter with 0 tickets and 2 purchases left sees this section with an
    // active buy button, while the fight button is disabled.
    buySection->SetActive(isOn && !fighter->HasGCTickets());
    if (const auto package = GrandChampionship::GCTicketPackageStorageData()) {
        ticketsSold->SetText(Game_Common::ValueMultiplier(static_cast<std::int32_t>(package->Value)));
        ticketPrice->Init(package->PriceInCountableItems);
    }
    buyButton->SetInteractable(fighter->HasGCPurchasesLeft());
    fightButton->SetInteractable(isOn && fighter->HasGCTickets());
    fightSpark->SetActive(isOn && fighter->HasGCTickets());
}

void JoinGrandChampionPopup::StartGrandChampionFight() {
    // A copy of the pointer, so the fighter is still at hand after Hide.
    const FighterPointer fighter = Subject();
    if (!FighterIsFreeCheck(fighter, FighterAction::Fight, {}) ||
        !FightManager::IsReady(fighter, FightCategory::QuickFightRanked))
        return;
    Hide();
    GrandChampionship::FindOpponent(fighter);
}

// The daily reward may contain tickets, so players must claim it before they can buy any.
void JoinGrandChampionPopup::OnBuyTicketButton() {
    if (Service::Get<IDailyRewardService>().HasUnClaimedReward())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::ClaimDailyRewardFirstPopup);
    // A second tap during a purchase ends here. The flag is set after the reward check, because
    // returning there with it set would block later purchases.
    if (std::exchange(isBuying, true)) return;
    // The flag is cleared whether or not the purchase succeeded, but a popup that is no longer
    // active isn't redrawn.
    const auto done = [this](bool) {
        isBuying = false;
        if (IsActive()) Refresh();
    };
    GrandChampionship::Instance().ProceedBuyGrandChampionshipTickets(Subject()->ID(), {this, done});
}

void JoinGrandChampionPopup::OnTicketInfo() {
    PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::ChampionshipTicket);
}

}
