/*
 * Keeps each player's counts of currencies and other items. Gains and payments end in Add, which
 * limits the count, reports the change and copies prestige and trophies to the profile. Give and
 * Pay also inform the analytics and the handlers of ItemsMoved; the first items of an account go
 * straight to Add and skip both. Pay checks the whole price before it takes anything.
 */
#include "server/player/Wallet.h"

#include "base/core/Process.h"
#include "server/foundation/Adds.h"
#include "server/foundation/CurrentTask.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/player/Deeds.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/DefaultCountableItemDGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(WalletState) {
    FIELDS(Items);
}

namespace {

// Adds an entry for an item that the player never held. The reference points into a vector, so
// don't keep it while other items may be added.
CountableItemDTO& ItemOf(Player& player, std::int16_t id) {
    auto& items = player.Get<WalletState>().Items;
    const auto held = std::ranges::find(items, id, &CountableItemDTO::BaseItemId);
    if (held != items.end()) return *held;
    CountableItemDTO& added = items.emplace_back();
    added.BaseItemId = id;
    return added;
}

void Add(Player& player, std::int16_t id, std::int32_t count) {
    CountableItemDTO& item = ItemOf(player, id);
    const bool isPrestige = id == static_cast<std::int16_t>(CurrencyType::Prestige);
    const std::int32_t most = isPrestige ? ConfigHelper::GetInt(ConfigTypes::prestige_max_cap) : INT32_MAX;
    // The sum is formed in 64 bits and can't overflow. A count that is already above the cap isn't
    // cut, but can't grow: with a cap of 100, 90 + 20 gives 100, 120 + 20 stays 120, and 120 - 30
    // gives 90.
    item.Count = static_cast<std::int32_t>(
        std::clamp<std::int64_t>(std::int64_t{item.Count} + count, 0, std::max(most, item.Count)));
    // Reports the new total, not the difference.
    Report(player.Changes.ChangedCountableItems, item, &CountableItemDTO::BaseItemId);
    // Managers are ranked by these values.
    if (isPrestige) player.Profile().Points = item.Count;
    if (id == static_cast<std::int16_t>(CurrencyType::Trophies)) player.Profile().Trophies = item.Count;
}

// Sends the player's income and its reason to the analytics.
void Tell(Player& player, AnalyticsEvent what, const ItemIdCounts& items) {
    if (items.empty() || !player.Server().Online().Reaches(player.Id())) return;
    UserAnalyticsDTO told{.Created = player.Tx.Now(),
                          .AnalyticsEventType = what,
                          .AnalyticsActionSource = Process::Get<CurrentTask>().Name()};
    // An item that is listed twice is added up: 5 and 3 are told as 8.
    for (const ItemIdCount& item : items)
        told.CurrencyChangeData[item.ItemId] += item.Count;
    player.Tx.Push(player.Id(), CustomEventCode::AnalyticsEvent, told);
}

}

// Unlike ItemOf, this leaves the wallet unchanged if the item was never held.
std::int32_t Wallet::Count(Player& player, std::int16_t item) {
    const auto& items = player.Get<WalletState>().Items;
    const auto held = std::ranges::find(items, item, &CountableItemDTO::BaseItemId);
    return held == items.end() ? 0 : held->Count;
}

void Wallet::Give(Player& player, const ItemIdCounts& items) {
    for (const ItemIdCount& item : items) {
        Add(player, item.ItemId, item.Count);
        // Starting cash doesn't pass through here, so it doesn't count for this quest.
        if (item.CurrencyType() == CurrencyType::Cash) Deeds::Report(player, QuestAction::EarnXCash, item.Count);
    }
    Tell(player, AnalyticsEvent::Income, items);
    Adds<ItemsMoved>::To(player, {items});
}

// The records show the amounts in `items`, even if the prestige cap let in fewer.
RecordList<CountableItemDTO> Wallet::Reward(Player& player, const ItemIdCounts& items) {
    Give(player, items);
    return CountableItemDTO::FromItemIdCountArray(items);
}

void Wallet::Pay(Player& player, const ItemIdCounts& price) {
    // Equal items must be summed before the check: with 100 in the wallet, two entries of 60 would
    // each pass alone, but together they cost 120.
    ItemIdCounts sums;
    ItemIdCountArrayExt::AddTo(sums, price);
    for (const ItemIdCount& item : sums) {
        // A price of 0 still passes when the request must be free.
        if (player.Tx.MustBeFree && item.Count > 0) throw Refusal(CustomErrorCode::AlreadyDone);
        if (Count(player, item.ItemId) < item.Count) throw Refusal(CustomErrorCode::InsufficientFunds);
    }
    // Comes after all checks, so a refused payment is neither told nor partly taken. The counts
    // stay positive here; only Add gets them negated.
    Tell(player, AnalyticsEvent::Spend, sums);
    for (const ItemIdCount& item : sums)
        Add(player, item.ItemId, -item.Count);
    Adds<ItemsMoved>::To(player, {.Items = sums, .AreSpent = true});
}

// Adds to what the player holds instead of setting it, so a second call would give the items
// again.
void Wallet::GiveFirst(Player& player, const std::vector<std::string>& cohorts) {
    const auto defaults = Storage::GetGrid<DefaultCountableItemDGSI>(cohorts);
    for (const auto item : defaults->Keys())
        Add(player, item, defaults->GetDefaultCountableItem(item, cohorts));
}

static const Adds<AccountStart> firstItems([](Player& player, AccountStart& start) {
    Wallet::GiveFirst(player, start.Cohorts);
    if (!start.IsSeasoned) return;
    // These come on top of the defaults: with 1,000 cash by default, a seasoned account starts
    // with 5,201,000.
    for (const auto& [item, count] : {std::pair(CurrencyType::Cash, 5'200'000),
                                      {CurrencyType::Credits, 4'200},
                                      {CurrencyType::Prestige, 84'000},
                                      {CurrencyType::Trophies, 1'640},
                                      {CurrencyType::QiPoints, 900},
                                      {CurrencyType::TeamChallengeCoin, 240},
                                      {CurrencyType::Keys, 2}})
        Add(player, static_cast<std::int16_t>(item), count);
});

static const Handles countableItems(Operations::UserCountableItemsOp,
                                    [](Player& player, const UserCountableItemsRequest&,
                                       UserCountableItemsResponse& response) {
                                        // Includes items with a count of 0, because Add keeps the
                                        // entry of an item that is used up.
                                        response.CountableItems = Records(player.Get<WalletState>().Items);
                                        response.Moment = player.Server().Moment();
                                    });

}
