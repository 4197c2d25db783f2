/*
 * Gives the prices and limits of the card store, sends its requests, and remembers the time to
 * which the player's offers belong. Each request goes through CardOrder; where a follow-up is
 * given, it copies new counters and offers into the player's data before the caller's callback
 * runs. Offers are old if the remembered time lies before the current store window, so code that
 * loads offers has to set that time, as ShowOffers and the login step do.
 */
#include "client/disciplines/DisciplineStoreController.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "client/disciplines/CardOrder.h"
#include "client/fighters/FighterHooks.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/DisciplineHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/DisciplineCostsGSI.h"

#include <algorithm>

namespace tolvex {

using enum ConfigTypes;

namespace {

struct Shelves : Trackable {
    DateTime seenAt; // by the server's clock
};

// The login response contains the first offers.
TAKE_PART(InitializeControllers, FeatureStage::Player,
          [] { Session::Get<Shelves>().seenAt = CustomDate::ServerNow(); });

// A card that is still in the store stays the same object.
void ShowOffers(const RecordList<DisciplineDTO>& offers, DateTime askedAt) {
    Session::Get<Shelves>().seenAt = askedAt;
    UserDisciplines& cards = UserController::UserDisciplines();
    // Collects the temporary cards that the new offers lack; others stay in any case. They are
    // removed after the loops, since removal could change the list being walked.
    std::vector<std::int64_t> gone;
    for (const DisciplineRarity rarity : Enumeration::Values<DisciplineRarity>())
        for (const auto& card : cards.GetStoreDiscipline(rarity))
            if (card->Temporary && !std::ranges::count(offers, card->Id, &DisciplineDTO::Id)) gone.push_back(card->Id);
    cards.RemoveDisciplines(gone);
    cards.UpdateDisciplines(offers);
}

}

DateTime DisciplineStoreController::CurrentRefreshDate() {
    return DisciplineHelper::GetCurrentStoreInstanceEnd(ConfigHelper::GetInt(refresh_discipline_store_duration)) +
           TimeSpan::FromSeconds(1);
}

bool DisciplineStoreController::AreOffersOld() {
    // Offers seen exactly at the start of the window are current, because only an earlier time
    // counts as old.
    return Session::Get<Shelves>().seenAt <
           DisciplineHelper::GetCurrentStoreInstance(ConfigHelper::GetInt(refresh_discipline_store_duration));
}

ItemIdCounts DisciplineStoreController::GetStoreCardBuyCost(DisciplineStoreBuyCurrencyType type,
                                                            DisciplineRarity rarity) {
    // A rarity without a row gets an empty list instead of an error. The event discount applies to
    // either price.
    const auto costs = Storage::GetGrid<DisciplineCostsGSI>()->Of(rarity, 1);
    if (!costs) return {};
    return PlayerPerks::PriceDuringEvent(GameEventPerksGSI::CardStoreDiscountPercent,
                                         type == DisciplineStoreBuyCurrencyType::First ? costs->StoreBuyCost1
                                                                                       : costs->StoreBuyCost2);
}

ItemIdCount DisciplineStoreController::GetRerollTokensPrice(DisciplineStoreBuyCurrencyType type) {
    if (type == DisciplineStoreBuyCurrencyType::First)
        return {CurrencyType::CommonDisciplinePoints, ConfigHelper::GetInt(reroll_tokens_price_common)};
    return {CurrencyType::EpicDisciplinePoints, ConfigHelper::GetInt(reroll_tokens_price_epic)};
}

ItemIdCount DisciplineStoreController::GetRefreshDisciplineStoreCost() {
    return {CurrencyType::Credits, ConfigHelper::GetInt(refresh_discipline_store_cost)};
}

std::int32_t DisciplineStoreController::RerollTokensPurchasesLimit() {
    return ConfigHelper::GetInt(reroll_tokens_purchases_limit);
}

std::int32_t DisciplineStoreController::RerollTokensLeft() {
    // The configured limit can be lower than what was already bought: with a limit of 3 and 5
    // purchases this gives 0, not -2.
    return std::max(RerollTokensPurchasesLimit() - UserController::UserBonuses().PurchasedRerollTokens, 0);
}

std::int32_t DisciplineStoreController::RefreshesLeft() {
    // The VIP bonus raises the limit: 5 refreshes plus a bonus of 2, with 4 used, leave 3.
    const auto most = ConfigHelper::GetInt(refresh_discipline_store_limit) +
                      static_cast<std::int32_t>(VipRewardValue(VipRewardType::DisciplineStoreRefreshBonus));
    return std::max(most - UserController::UserBonuses().DisciplineStoreRefreshes, 0);
}

void DisciplineStoreController::BuyDisciplineFromStore(std::int64_t cardId, DisciplineStoreBuyCurrencyType type,
                                                       const Delegate<bool>& done) {
    BuyDisciplineFromStoreRequest request;
    request.DisciplineId = cardId;
    request.SecondPrice = type == DisciplineStoreBuyCurrencyType::Second;
    CardOrder(Operations::BuyDisciplineFromStoreOp, request, done);
}

void DisciplineStoreController::BuyRerollTokensFromStore(DisciplineStoreBuyCurrencyType type,
                                                         const Delegate<bool>& done) {
    BuyRerollTokensRequest request;
    request.SecondPrice = type == DisciplineStoreBuyCurrencyType::Second;
    // The new number is stored before `done` runs, so a caller that updates its view there reads
    // the right RerollTokensLeft.
    CardOrder(Operations::BuyRerollTokensOp, request, done, [](const BuyRerollTokensResponse& response) {
        UserController::UserBonuses().PurchasedRerollTokens = response.PurchasedRerollTokens;
    });
}

void DisciplineStoreController::RefreshDisciplineStore(const Delegate<bool>& done) {
    // Taken before the request is sent. If the window changes at 12:00:00 while a request from
    // 11:59:59 is under way, the offers count as old, even if the answer comes at 12:00:01.
    const DateTime now = CustomDate::ServerNow();
    CardOrder(Operations::RefreshDisciplineStoreOp, {}, done, [now](const RefreshDisciplineStoreResponse& response) {
        UserController::UserBonuses().DisciplineStoreRefreshes = response.RefreshDisciplineStoreCount;
        // A paid refresh makes the full number of token purchases available again.
        // GetAllDiscipline takes the number from its response instead.
        UserController::UserBonuses().PurchasedRerollTokens = 0;
        ShowOffers(response.Disciplines, now);
    });
}

void DisciplineStoreController::GetAllDiscipline(const Delegate<bool>& done) {
    const DateTime now = CustomDate::ServerNow();
    CardOrder(Operations::GetDisciplinesOp, {}, done, [now](const GetDisciplinesResponse& response) {
        UserController::UserBonuses().DisciplineStoreRefreshes = response.RefreshDisciplineStoreCount;
        UserController::UserBonuses().PurchasedRerollTokens = response.PurchasedRerollTokens;
        ShowOffers(response.Disciplines, now);
    });
}

}
