/*
 * Asks the player to confirm joining a club, showing the fighter, the price, the tickets they own
 * and the first prize. Refresh fills the popup and subscribes to the ticket's currency, and Hidden
 * ends that subscription.
 */
#include "client/fightclubs/views/JoinFightClubPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/fightclubs/FightClub.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/rules/GameEventHelper.h"

namespace tolvex {

using TournamentController::FightClub;

DESCRIBE(JoinFightClubPopup, PopupPanel) {
    FIELDS(fighterName, userTicketCounter, ticketSprite, priceLabel, priceSprite, standardMode, winnerGets);
    HANDLERS(OnConfirmJoin);
}

namespace {

// Icons, count and subscription all take their currency from here, so they can't disagree about
// which ticket is meant.
CurrencyType TicketOf(const FighterInfo& fighter, bool isOfEvent) {
    return isOfEvent ? GameEventHelper::GetTicketType(fighter.WeightclassID()) : CurrencyType::TournamentTicket;
}

}

std::int32_t JoinFightClubPopup::TicketsFor(const FighterInfo& fighter, bool isOfEvent) {
    return UserController::UserEconomy().GetCurrencyItem(TicketOf(fighter, isOfEvent)).Count;
}

void JoinFightClubPopup::Refresh() {
    const auto& [fighter, isOfEvent, onJoin] = Subject();
    Follow(true);
    fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    for (const Ref<ui::Sprite>& sprite : {ticketSprite, priceSprite})
        sprite->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(TicketOf(*fighter, isOfEvent)));
    priceLabel->SetText(GlobalizationServiceFormatter::NumberToString(FightClub::GetFightClubJoinCost()));
    ShowTickets();
    // The game event gives points instead of rewards.
    standardMode->SetActive(!isOfEvent);
    // The rewards are asked for a participant, so a temporary one is made from the fighter, who
    // hasn't joined yet.
    winnerGets->Init(FightClub::GetFirstPlaceRewards(FightClubParticipant(fighter)));
}

void JoinFightClubPopup::ShowTickets() {
    const std::int32_t tickets = TicketsFor(*Subject().fighter, Subject().isOfEvent);
    userTicketCounter->SetText(GlobalizationServiceFormatter::NumberToString(tickets));
    // Having exactly the price is enough: at a price of 3, 3 tickets appear in the normal color
    // and 2 in the bad one.
    userTicketCounter->SetColor(ui::Ink::Named(tickets >= FightClub::GetFightClubJoinCost() ? "text" : "bad"));
}

void JoinFightClubPopup::Follow(bool follows) {
    auto& economy = UserController::UserEconomy();
    const Delegate<std::int64_t> changed(this, &JoinFightClubPopup::HandleTickets);
    const CurrencyType ticket = TicketOf(*Subject().fighter, Subject().isOfEvent);
    // Removing first keeps a repeated Refresh from subscribing twice. It works with a newly made
    // delegate because the object and method are the same.
    economy.UnsubscribeToCurrencyNotifier(ticket, changed);
    if (follows) economy.SubscribeToCurrencyNotifier(ticket, changed);
}

void JoinFightClubPopup::Hidden() {
    // Follow reads the fighter's weight class for event tickets, so it can't run without a
    // fighter.
    if (Subject().fighter) Follow(false);
}

}
