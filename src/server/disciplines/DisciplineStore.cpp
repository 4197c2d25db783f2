// The card store. Each player has their own offers, which change every few hours.
#include "base/core/CustomDate.h"
#include "server/disciplines/Disciplines.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/DisciplineHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

namespace tolvex::server {

// Runs a card shop for each player, in which the offers are ordinary Card rows marked both Store
// and Temporary. Requests and login data pass through Open before they touch the offers, and Open
// lays out new ones when the time window has changed. Buying clears only Temporary, so the card
// stays on display until the next LayOut clears Store too. The counters in this state limit
// refreshes and token purchases, and reach the client in responses and through TellCounts.
struct CardStoreState {
    std::int32_t Window = 0; // the start of the current offers' time window
    std::int32_t Refreshes = 0;
    std::int32_t BoughtTokens = 0;
    DESCRIBED(CardStoreState)
};

DESCRIBE(CardStoreState) {
    FIELDS(Window, Refreshes, BoughtTokens);
}

namespace {

using enum ConfigTypes;

constexpr int offersOfARarity = 3;

// The configured limit plus the value of each refresh bonus among the rewards for the player's VIP
// level. A base of 3 with bonuses of 1 and 2 allows 6. The sum is a double, and a fraction left at
// the end is cut off.
std::int32_t RefreshesAtMost(Player& player) {
    const auto level = Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints));
    double most = ConfigHelper::GetInt(refresh_discipline_store_limit);
    for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(level))
        if (reward->RewardType == VipRewardType::DisciplineStoreRefreshBonus) most += reward->Value;
    return static_cast<std::int32_t>(most);
}

// Copies the counters as they stand now, so callers must update them first.
void TellCounts(Player& player) {
    const auto& store = player.Get<CardStoreState>();
    Bonuses::Changed(player).DisciplineStoreRefreshes = store.Refreshes;
    Bonuses::Changed(player).PurchasedRerollTokens = store.BoughtTokens;
}

// Removes old offers and adds new ones. Bought cards become normal cards.
void LayOut(Player& player) {
    for (const Card* seen : player.Tx.ReadAll<Card>("WHERE UserId = ? ORDER BY Id", player.Id())) {
        if (!seen->Store) continue;
        if (seen->Temporary) {
            Disciplines::Remove(player, seen->Id);
            continue;
        }
        Card& bought = *player.Tx.Change<Card>(seen->Id);
        bought.Store = false;
        Disciplines::Changed(player, bought);
    }
    // Two rarities with three offers each put six new cards on display.
    for (const DisciplineRarity rarity : {DisciplineRarity::Epic, DisciplineRarity::Legendary})
        for (int number = 0; number < offersOfARarity; ++number) {
            Card offer = Disciplines::Draw(CustomRandom::Random(), rarity);
            offer.Store = offer.Temporary = true;
            Disciplines::Give(player, std::move(offer));
        }
    // A paid refresh comes through here as well, so it also starts the token count again, while
    // Refreshes goes back to 0 only in Open.
    player.Get<CardStoreState>().BoughtTokens = 0;
    TellCounts(player);
}

// Call this before reading offers or counters. Repeated calls within one window change nothing,
// because the stored window then equals the current one.
CardStoreState& Open(Player& player) {
    auto& store = player.Get<CardStoreState>();
    const std::int32_t window = CustomDate::ToCustomDate(
        DisciplineHelper::GetCurrentStoreInstance(ConfigHelper::GetInt(refresh_discipline_store_duration)));
    if (store.Window == window) return store;
    store.Window = window;
    // This must come before LayOut, whose TellCounts would otherwise report the count of the old
    // window.
    store.Refreshes = 0;
    LayOut(player);
    return store;
}

RecordList<DisciplineDTO> OnTheShelves(Player& player) {
    RecordList<DisciplineDTO> cards;
    // Makes the list present even when no card is on display.
    cards.Emplace();
    // Cards bought since the last LayOut are listed too, with Temporary already false.
    for (const Card* card : player.Tx.ReadAll<Card>("WHERE UserId = ? ORDER BY Id", player.Id()))
        if (card->Store) cards.push_back(std::make_shared<DisciplineDTO>(*card));
    return cards;
}

void Get(Player& player, const GetDisciplinesRequest&, GetDisciplinesResponse& response) {
    const CardStoreState& store = Open(player);
    response.Disciplines = OnTheShelves(player);
    response.RefreshDisciplineStoreCount = store.Refreshes;
    response.PurchasedRerollTokens = store.BoughtTokens;
}

void Refresh(Player& player, const RefreshDisciplineStoreRequest&, RefreshDisciplineStoreResponse& response) {
    CardStoreState& store = Open(player);
    // Open may just have begun a new window, in which case the count compared here is 0. With a
    // limit of 3, counts 0 to 2 pass and 3 is refused.
    if (store.Refreshes >= RefreshesAtMost(player)) throw Refusal(CustomErrorCode::RefreshDisciplineStoreFailed);
    Wallet::Pay(player, {{CurrencyType::Credits, ConfigHelper::GetInt(refresh_discipline_store_cost)}});
    // Counted before LayOut, so that the TellCounts inside it sends the new number.
    ++store.Refreshes;
    LayOut(player);
    response.RefreshDisciplineStoreCount = store.Refreshes;
    response.Disciplines = OnTheShelves(player);
}

void Buy(Player& player, const BuyDisciplineFromStoreRequest& request, BuyDisciplineFromStoreResponse&) {
    constexpr auto problem = CustomErrorCode::BuyDisciplineFromStoreFailed;
    Features::Require(player, Unlocks::Disciplines, problem);
    // Offers of an ended window are removed here, before the requested id is looked up.
    Open(player);
    const Card* const seen = player.Tx.Read<Card>(request.DisciplineId);
    // The id comes from the request, so the card must exist, belong to this player and still be an
    // unsold offer. A second purchase of the same card fails because Temporary is already false.
    if (!seen || seen->UserId != player.Id() || !seen->Store || !seen->Temporary) throw Refusal(problem);
    const auto costs =
        Storage::GetGrid<DisciplineCostsGSI>()->Of(static_cast<DisciplineRarity>(seen->Rarity), seen->Level);
    if (!costs) throw Refusal(problem);
    // The request picks one of two prices for this rarity and level, and the event discount is
    // applied to the one picked.
    Wallet::Pay(player,
                PlayerPerks::PriceDuringEvent(GameEventPerksGSI::CardStoreDiscountPercent,
                                              request.SecondPrice ? costs->StoreBuyCost2 : costs->StoreBuyCost1));
    Card& card = *player.Tx.Change<Card>(seen->Id);
    // From now on Disciplines::Own accepts the card, although Store is still true.
    card.Temporary = false;
    Disciplines::Changed(player, card);
}

void BuyToken(Player& player, const BuyRerollTokensRequest& request, BuyRerollTokensResponse& response) {
    CardStoreState& store = Open(player);
    // With a limit of 5, a count of 4 allows one more token and a count of 5 is refused.
    if (store.BoughtTokens >= ConfigHelper::GetInt(reroll_tokens_purchases_limit))
        throw Refusal(CustomErrorCode::BuyRerollTokensFailed);
    Wallet::Pay(player, {request.SecondPrice ? ItemIdCount(CurrencyType::EpicDisciplinePoints,
                                                           ConfigHelper::GetInt(reroll_tokens_price_epic))
                                             : ItemIdCount(CurrencyType::CommonDisciplinePoints,
                                                           ConfigHelper::GetInt(reroll_tokens_price_common))});
    Wallet::Give(player, {{CurrencyType::DisciplineRerollTokens, 1}});
    // Raised before it is copied, so the response and the TellCounts below both include this
    // token.
    response.PurchasedRerollTokens = ++store.BoughtTokens;
    TellCounts(player);
}

const Handles get(Operations::GetDisciplinesOp, &Get);
const Handles refresh(Operations::RefreshDisciplineStoreOp, &Refresh);
const Handles buy(Operations::BuyDisciplineFromStoreOp, &Buy);
const Handles buyToken(Operations::BuyRerollTokensOp, &BuyToken);
// Sends all cards, including the offers: the client asks for offers only when a window ends.
const Adds<UserInfoResponse> cards([](Player& player, UserInfoResponse& response) {
    // Replaces outdated offers before the cards are read, so the list holds the current ones.
    Open(player);
    response.UserDisciplines.Emplace();
    for (const Card* card : player.Tx.ReadAll<Card>("WHERE UserId = ? ORDER BY Id", player.Id()))
        response.UserDisciplines.push_back(std::make_shared<DisciplineDTO>(*card));
});
const Adds<LoginBatchResponse> counters([](Player& player, LoginBatchResponse& response) {
    // It doesn't matter whether this or the card list above runs first: the first Open in a window
    // lays out the offers, and the next finds the window unchanged.
    const CardStoreState& store = Open(player);
    response.DisciplineStoreRefreshes = store.Refreshes;
    response.PurchasedRerollTokens = store.BoughtTokens;
});

}

}
