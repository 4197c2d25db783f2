/*
 * Copies changed purchase counts into the player's UserBonuses and then raises an event, so that
 * listeners find all the new numbers in place.
 */
#include "client/player/PurchaseCounts.h"

#include "base/core/Process.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"

namespace tolvex {

namespace {

struct CountsUpdated {
    Event<> event;
};

}

Event<>& PurchaseCounts::OnUpdated() {
    return Process::Get<CountsUpdated>().event;
}

void PurchaseCounts::Update(const PurchaseCountsDTO& changed) {
    UserBonuses& bonuses = UserController::UserBonuses();
    // A count replaces the stored number and isn't added to it. Purchases that aren't in the
    // message keep their numbers, and kinds without a case are skipped.
    for (const auto& [purchase, count] : changed.Counts)
        switch (purchase) {
        case CountedPurchase::Stamina:
            bonuses.DailyStaminaPurchases = count;
            break;
        case CountedPurchase::FocusPoints:
            bonuses.LastfocusPointPurchase = count;
            break;
        case CountedPurchase::FightClubTicket:
            bonuses.FightClubEventTicketPurchases = count;
            break;
        case CountedPurchase::CardStoreRefresh:
            bonuses.DisciplineStoreRefreshes = count;
            break;
        case CountedPurchase::RerollToken:
            bonuses.PurchasedRerollTokens = count;
            break;
        }
    // Raised once per message, even if it has no counts.
    OnUpdated()();
}

}
