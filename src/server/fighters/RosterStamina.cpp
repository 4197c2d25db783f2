// Restores stamina at once: for credits, with a price that rises with each purchase of the day, or with a drink.
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/InventoryItemGSI.h"
#include "shared/tables/StaminaPurchaseCostGSI.h"

namespace tolvex::server {

// Refills a fighter's stamina for credits or for stamina items. Both ways take payment first and
// then go through Refill. The purchases of the day set the next price, and Today resets them when
// the day changes, so they must be read through it. The same state holds the last known stamina
// limit, which is compared at the end of a request to find out whether the fighters must be
// updated.
struct StaminaState {
    // A day number as Today works it out, which is only compared for equality.
    std::int32_t Day = 0;
    std::int32_t Purchases = 0; // on that day
    double BeginnersCap = 0;    // the last stamina limit of a level 1 fighter that the client knows
    DESCRIBED(StaminaState)
};

DESCRIBE(StaminaState) {
    FIELDS(Day, Purchases, BeginnersCap);
}

namespace {

StaminaState& Today(Player& player) {
    auto& state = player.Get<StaminaState>();
    const std::int32_t today = player.Tx.Now() / day;
    // Purchases isn't named, so it goes back to 0. BeginnersCap is carried over; without that,
    // each new day would look like a changed limit and update all fighters.
    if (state.Day != today) state = {.Day = today, .BeginnersCap = state.BeginnersCap};
    return state;
}

void Refill(Player& player, std::int64_t fighterId, std::int32_t amount) {
    const bool hasEvents = Features::Has(player, Unlocks::GameEvents);
    Fighter& fighter = Roster::Find(player, fighterId);
    // A negative cost adds stamina. A refill of 50 is thus spent as -50, unless the helper changes
    // the amount for a player with game events.
    Roster::SpendStamina(player.Tx, fighter, -FighterSkillHelper::GetStaminaRefill(amount, hasEvents));
    Roster::Changed(player, fighter);
}

void Buy(Player& player, const BuyStaminaRequest& request, BuyStaminaResponse& response) {
    StaminaState& today = Today(player);
    // The number of the purchase picks its row: after two purchases today, row 3 gives the price
    // and the stamina. When the table has no further row, the day's purchases are used up.
    const auto next = static_cast<std::uint8_t>(today.Purchases + 1);
    const auto offer = Storage::GetGrid<StaminaPurchaseCostGSI>()->Get(next);
    if (!offer) throw Refusal(CustomErrorCode::BuyStaminaFailed);
    Wallet::Pay(player, {{CurrencyType::Credits, offer->Credits}});
    Refill(player, request.FighterId, offer->Stamina);
    // Counted only after payment and refill, and the client gets the count with this purchase
    // included.
    response.PurchaseCount = ++today.Purchases;
    Bonuses::Changed(player).CurrentStaminaPurchases = today.Purchases;
    Deeds::Report(player, QuestAction::ReplenishFighterStaminaXTimes);
    Deeds::Report(player, QuestAction::SpendXCreditsOnDailyStaminaRefill, offer->Credits);
}

void Use(Player& player, const UseItemsRequest& request, UseItemsResponse&) {
    const auto item = Storage::GetGrid<InventoryItemGSI>()->Get(request.ItemId);
    // A count below 1 is refused, because it would make both the payment and the refill zero or
    // negative.
    if (!item || item->Type != InventoryItemType::Stamina || request.Count < 1)
        throw Refusal(CustomErrorCode::UseItemsFailed);
    // Items are held in the wallet, with the item's id as the currency.
    Wallet::Pay(player, {{static_cast<CurrencyType>(request.ItemId), request.Count}});
    // Three items with a value of 20 give one refill of 60.
    Refill(player, request.Target, static_cast<std::int32_t>(item->Value) * request.Count);
    Deeds::Report(player, QuestAction::ReplenishFighterStaminaXTimes);
    // Using three items at once counts as one refill for the quest above, but as three items for
    // this one.
    Deeds::Report(player, QuestAction::UseStaminaItem, request.Count);
}

const Handles buyStamina(Operations::BuyStaminaOp, &Buy);
const Handles use(Operations::UseItemsOp, &Use);

// Updates all fighters when a VIP level, a perk or an event has changed their stamina limit.
const Adds<RequestEnd> newCap([](Player& player, RequestEnd&) {
    if (player.Id() == 0) return;
    // The limit at level 1 stands in for all levels, so one number is enough to notice a change.
    const double cap = Roster::StaminaCap(player, 1);
    double& known = player.Get<StaminaState>().BeginnersCap;
    // An exact comparison is enough, since the stored value came from the same calculation. A new
    // state holds 0, so the first limit other than 0 counts as a change.
    if (known == cap) return;
    for (const Fighter* fighter : Roster::All(player)) {
        known = cap; // set only here, so that a deleted account without fighters gets no new state
        Roster::Changed(player, *fighter);
    }
});

const Adds<LoginBatchResponse> staminaPurchases([](Player& player, LoginBatchResponse& response) {
    // Read through Today, so that purchases from an earlier day show as 0.
    response.CurrentStaminaPurchases = Today(player).Purchases;
});

}

}
