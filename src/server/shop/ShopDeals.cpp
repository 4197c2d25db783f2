// Limited offers that appear after certain events.
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/shop/Shop.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/tables/TempDealGSI.h"

#include <algorithm>
#include <functional>

namespace tolvex::server {

// Times in seconds since 2000.
struct DealsState {
    // A deal row can list several products and a product can be in several rows, which is why the
    // maps have different keys. Ended offers stay in here until OpenDeals removes them.
    OrderedMap<std::int32_t, std::int32_t> Open;    // end of the offer, by product
    OrderedMap<std::int32_t, std::int32_t> Offered; // last offer, by deal row
    OrderedMap<std::int32_t, std::int32_t> Taken;   // last purchase, by deal row
    DESCRIBED(DealsState)
};

DESCRIBE(DealsState) {
    FIELDS(Open, Offered, Taken);
}

namespace {

// True if the row has no entry yet. Otherwise the wait ends exactly on time: with a last time of
// 10000 and 30 minutes, from 11800 on.
bool HasPassed(Player& player, const OrderedMap<std::int32_t, std::int32_t>& times, std::int32_t row,
               std::int32_t minutes) {
    const std::int32_t* last = times.Find(row);
    return !last || player.Tx.Now() - *last >= minutes * minute;
}

// Besides returning a copy of the running offers, this removes ended ones from the state. An offer
// that ends at this very second is over.
OrderedMap<std::int32_t, std::int32_t> OpenDeals(Player& player) {
    auto& open = player.Get<DealsState>().Open;
    OrderedMap<std::int32_t, std::int32_t> still;
    for (const auto& [product, until] : open)
        if (until > player.Tx.Now()) still[product] = until;
    // The copy holds a subset of the stored offers, so equal sizes mean that nothing has ended and
    // the state needs no change.
    if (still.Size() != open.Size()) open = still;
    return still;
}

// These deals congratulate the player on a fighter's new level.
bool CongratulatesOnLevel(const TempDealGRSI& deal) {
    // One product of this type is enough to make the whole row such a deal. OfferDeal leaves these
    // rows out and OfferDealForNewLevel takes only them, whatever their trigger is.
    const auto products = Storage::GetGrid<IapGSI>();
    return std::ranges::any_of(deal.IapIds, [&](std::int32_t id) {
        const auto row = products->Get(id);
        return row && row->Type == IapType::LevelUpDeal;
    });
}

// A random product that the player can still buy, or 0.
std::int32_t Draw(Player& player, const TempDealGRSI& deal) {
    // Only recorded purchases count here. CheckSale has the last word, as it also counts orders
    // that are paid but not delivered.
    const auto products = Shop::Products(player);
    const auto history = Shop::History(player);
    std::vector<std::int32_t> possible;
    for (const std::int32_t id : deal.IapIds) {
        const auto row = products->Get(id);
        if (row && products->GetIapStatus(id, row, player.Server().Now(), history).CountRemaining > 0)
            possible.push_back(id);
    }
    // Without this, there would be no element to pick below. Callers read 0 as no product, so no
    // real product may have that id.
    if (possible.empty()) return 0;
    return possible[static_cast<std::size_t>(CustomRandom::Random().Below(static_cast<std::int32_t>(possible.size())))];
}

// Nothing to do: the time limit starts with the offer.
void NoteSeen(Player&, const NotifyTempIapOfferSeenRequest&, NotifyTempIapOfferSeenResponse&) {}

const Handles noteSeen(Operations::NotifyTempIapOfferSeenOp, &NoteSeen);

const Adds<UserInfoResponse> deals([](Player& player, UserInfoResponse& response) {
    // Gives the response a map even if no deal is open.
    response.TempDeals.Emplace();
    for (const auto& [product, until] : OpenDeals(player))
        response.TempDeals[product] = until;
});

// Tries each row that fits, so one event can open several deals, and then tells the client once.
void Offer(Player& player, const std::function<bool(const TempDealGRSI&)>& fits) {
    const Manager* const manager = player.Tx.Read<Manager>(player.Id());
    if (!manager || manager->IsMadeUp) return;
    // The first chapter unlocks the game plan. Until then, nothing leads to the store.
    if (!Features::Has(player, Unlocks::GamePlan)) return;
    auto& state = player.Get<DealsState>();
    bool isNew = false;
    for (const auto& [key, deal] : Storage::GetGrid<TempDealGSI>()->Values()) {
        const auto row = static_cast<std::int32_t>(key);
        // The chance is drawn last, only for rows that are due. With a Probability of 0.25, a draw
        // of 0.1 goes on and 0.3 skips the row. A skipped row isn't noted as offered, so the next
        // event may try it again at once.
        if (!fits(*deal) || !HasPassed(player, state.Offered, row, deal->Interval) ||
            !HasPassed(player, state.Taken, row, deal->MinTimeSinceLastReward) ||
            CustomRandom::Random().NextDouble() >= static_cast<double>(deal->Probability))
            continue;
        const std::int32_t product = Draw(player, *deal);
        if (product == 0) continue;
        state.Offered[row] = player.Tx.Now();
        // If the product is on offer already, its end is replaced. Opened at 1000 for 30 minutes,
        // it ends at 2800.
        state.Open[product] = player.Tx.Now() + deal->ExpireMinutes * minute;
        isNew = true;
    }
    if (!isNew) return;
    TempDealsChangedDTO changed;
    changed.TempDeals.Emplace();
    // The message carries all open deals, not just the new ones.
    for (const auto& [product, until] : OpenDeals(player))
        changed.TempDeals[product] = until;
    player.Tx.Push(player.Id(), CustomEventCode::TempDealsChanged, changed);
}

const DeedListener deedsThatBringDeals([](Player& player, const Deed& deed) {
    if (deed.Action != QuestAction::TrainFighter) return;
    Shop::OfferDeal(player, TempDealTriggerEvent::TrainingComplete);
    // The hub has a button for these offers only in this test group.
    if (player.Get<AccountState>().IsInTest("ab_individual_package_test"))
        Shop::OfferDeal(player, TempDealTriggerEvent::None);
});

// Players who can't afford the same price again may get an offer for more of the currency.
const Adds<ItemsMoved> lowOnItems([](Player& player, ItemsMoved& moved) {
    using enum TempDealTriggerEvent;
    // Items that the player receives also arrive here, and they are no reason for an offer.
    if (!moved.AreSpent) return;
    for (const ItemIdCount& item : moved.Items) {
        // Compares what is left with what was just spent: after paying 300, a player with 300 left
        // gets no offer, one with 299 may.
        if (Wallet::Count(player, item.ItemId) >= item.Count) continue;
        const CurrencyType kind = item.CurrencyType();
        if (kind == CurrencyType::Cash) Shop::OfferDeal(player, LowCash);
        if (kind == CurrencyType::Stamina) Shop::OfferDeal(player, LowStaminaDrinks);
        if (kind == CurrencyType::TournamentTicket) Shop::OfferDeal(player, LowFcTickets);
        if (kind == CurrencyType::QiPoints) Shop::OfferDeal(player, LowFocusPoints);
    }
});

}

void Shop::OfferDeal(Player& player, TempDealTriggerEvent event) {
    Offer(player,
          [event](const TempDealGRSI& deal) { return deal.TriggerEvent == event && !CongratulatesOnLevel(deal); });
}

void Shop::OfferDealForNewLevel(Player& player) {
    Offer(player, &CongratulatesOnLevel);
}

// Skips the checks and the chance in Offer, notes no offer time and sends no message. An earlier
// end for the same product is overwritten.
void Shop::OpenDeal(Player& player, std::int32_t iapId, std::int32_t until) {
    player.Get<DealsState>().Open[iapId] = until;
}

bool Shop::IsDealOpen(Player& player, std::int32_t iapId) {
    return OpenDeals(player).Contains(iapId);
}

void Shop::EndDeal(Player& player, std::int32_t iapId) {
    auto& state = player.Get<DealsState>();
    // Deliver calls this for each product, and most of the work is only for one that was on offer.
    if (!state.Open.Erase(iapId)) return;
    Bonuses::Changed(player).TempDeals = OpenDeals(player);
    // The state doesn't keep which row opened the offer, so the waiting time after a purchase
    // starts for each row that lists the product.
    for (const auto& [key, deal] : Storage::GetGrid<TempDealGSI>()->Values())
        if (std::ranges::find(deal->IapIds, iapId) != deal->IapIds.end())
            state.Taken[static_cast<std::int32_t>(key)] = player.Tx.Now();
}

}
