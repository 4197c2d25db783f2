// Products for players. The payment desk handles the money and confirms what is paid.
#include "server/shop/Shop.h"

#include "base/core/CustomDate.h"
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/shop/PaymentDesk.h"
#include "server/tables/Purchase.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/BankItemGSI.h"
#include "shared/tables/SubscriptionGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Daily items are sent to the inbox, so that a player who is away doesn't lose them.
const JobKind subscriptionDay("SubscriptionDay", [](Transaction& tx, Job& job) {
    // The subject is the id of the purchase, which is read anew each day.
    const Purchase* bought = tx.Read<Purchase>(job.Subject);
    const auto subscription =
        bought ? Storage::GetGrid<SubscriptionGSI>()->First(&SubscriptionGRSI::IapId, bought->IapId) : nullptr;
    // Returning without a new plan ends the subscription for good. This happens when the purchase
    // is gone, when its product has no subscription row, or when the account has ended, which sets
    // UserId to 0.
    if (!subscription || bought->UserId == 0) return;
    constexpr std::int32_t subscriptionMessage = 106;
    Letter letter;
    letter.TitleKey = "Subscription.rewardTitle";
    letter.ContentKey = "Subscription.rewardContent";
    letter.MessageTypeId = subscriptionMessage;
    Letters::Send(tx, bought->UserId, std::move(letter), subscription->DailyReward);
    // Counted from the due time and not from the clock, so a job that runs late neither skips nor
    // shifts a day. The first job is due one day after the purchase. With a Duration of 3, letters
    // go out after 1, 2 and 3 days; on the third, 3 < 3 fails and no further job is planned. The
    // letter is sent before this test, so the last day is paid as well.
    const std::int32_t days = (job.Due - bought->Date) / day;
    if (days < subscription->Duration) subscriptionDay.Plan(tx, job.Due + day, job.Subject);
});

// The first pack of a new player includes a bonus fighter if they paid in time, even if it is delivered later.
bool BringsFighter(Player& player, const IapGRSI& product, const std::string& transactionId) {
    if (product.Type == IapType::StarterPack) return true;
    // Zero means that the tutorial isn't finished, and then a product of type OTP brings no
    // fighter.
    const std::int64_t onboarded = player.Get<AccountState>().OnboardingCompletedTicks;
    const auto offered = TimeSpan::FromSeconds(ConfigHelper::Get(ConfigTypes::otp_bonus_fighter_validity_time));
    const Order* const order = PaymentDesk::FindPaid(player.Tx, transactionId);
    // The time of payment counts if there is a paid order, otherwise the present. With a tutorial
    // finished at second 1000 and a window of 3600, a payment at 4500 is in time even if the goods
    // arrive at 9000; one at 4600 is too late.
    const std::int32_t bought = order ? PaymentDesk::TimeOf(*order) : player.Tx.Now();
    return product.Type == IapType::OTP && onboarded != 0 &&
           CustomDate::ToDateTime(bought) < DateTime{onboarded, DateTimeKind::Utc} + offered;
}

// For free products, which are locked for a while after the tutorial.
bool IsUnlocked(Player& player, const IapGRSI& product) {
    // The product must have a lock duration, because it is read below without a test. Both callers
    // check that first.
    const std::int64_t onboarded = player.Get<AccountState>().OnboardingCompletedTicks;
    return onboarded != 0 &&
           player.Server().Now() >= DateTime{onboarded, DateTimeKind::Utc} + *product.InitiallyLockedDuration();
}

// The dearer pass also brings the first points of its season.
constexpr std::int32_t passWithHeadStart = 452;
constexpr double headStart = 100;

// Gives the items and records the purchase.
void Deliver(Player& player, std::int32_t iapId, const IapGRSI& product, const std::string& transactionId) {
    // Nothing is checked from here on: Buy has to make sure before that the purchase is valid,
    // paid and not delivered yet.
    const ItemIdCounts items = Shop::TakeRestOf(player, product);
    Wallet::Give(player, items);
    // Events count scrolls bought for money and for credits as different tasks. Scrolls from free
    // products count for neither.
    const auto purchase = product.CostsMoney() ? GameEventTaskType::DisciplineScrollPurchasedIAP
                                               : GameEventTaskType::DisciplineScrollPurchasedForCredits;
    for (const ItemIdCount& item : items)
        if (!product.IsFree() && item.CurrencyType() == CurrencyType::DisciplineCommonKnowledgeScrolls)
            EventScores::Report(player, purchase, item.Count);
    Bonuses::GiveClothes(player, product.AssetContents);
    for (const std::int32_t item : product.GymItemContents)
        Gyms::AddItem(player, static_cast<std::int16_t>(item));
    for (const std::int32_t feature : product.UnlocksContents)
        Features::Unlock(player, feature);
    if (BringsFighter(player, product, transactionId)) Bonuses::PromiseFighter(player);
    // Null for any other product, and also when no season is running; the pass is then delivered
    // without the points.
    const EventInstance* const season =
        iapId == passWithHeadStart ? RunningEvent(player.Tx, GameEventType::SeasonalFightPass) : nullptr;
    if (season) EventScores::AddPoints(player, *season, headStart);
    // Does nothing if the product wasn't an open deal, so it can be called for each product.
    Shop::EndDeal(player, iapId);

    // The same time serves as purchase date and as base of the first subscription job, which keeps
    // the day count in that job exact.
    const std::int32_t now = player.Tx.Now();
    // This row marks the order as delivered. From now on IsUsedUp counts it as a purchase instead
    // of an undelivered order, and CheckUnused refuses its id. It must exist before the history
    // below is read, or the client would miss the new purchase.
    const Purchase& bought =
        player.Tx.Add(Purchase{.TransactionId = transactionId, .UserId = player.Id(), .IapId = iapId, .Date = now});
    if (product.Type == IapType::Subscription) subscriptionDay.Plan(player.Tx, now + day, bought.Id);
    Bonuses::Changed(player).PurchaseHistory = Records(Shop::History(player));
}

// FindPaid still finds an order after its delivery, so this check is what stops a second one. Rows
// of ended accounts have UserId 0 and count as another user's.
void CheckUnused(Player& player, const IapGRSI& product, const std::string& transactionId) {
    const auto* given = player.Tx.ReadFirst<Purchase>("WHERE TransactionId = ?", transactionId);
    if (!given) return;
    if (given->UserId != player.Id()) throw Refusal(CustomErrorCode::PurchaseOperationReceiptBelongsToAnotherUser);
    throw Refusal(product.CostsMoney() ? CustomErrorCode::PurchaseOperationItemWasAlreadyClaimed
                                       : CustomErrorCode::AlreadyDone);
}

// The receipt proves nothing by itself: the payment desk knows which orders are paid.
void CheckPaid(Player& player, const PurchaseRequest& request) {
    // The order must be paid, be for the same product, and have its number somewhere in the
    // receipt. A deferred order is refused until it is approved.
    const Order* const order = PaymentDesk::FindPaid(player.Tx, request.TransactionID);
    if (!order || order->IapId != request.IapId || request.Receipt.find(order->Number) == std::string::npos)
        throw Refusal(CustomErrorCode::PurchaseOperationReceiptValidationError);
    // An order with UserId 0 was left by an ended account, and the next account may redeem it.
    if (order->UserId != 0 && order->UserId != player.Id()) throw Refusal(CustomErrorCode::PurchasePendingForOtherUser);
}

// CheckUnused comes first, so that a repeated request gets the answer that the item was claimed.
void Buy(Player& player, const PurchaseRequest& request, PurchaseResponse& response) {
    const auto product = Shop::Products(player)->Get(request.IapId);
    if (!product) throw Refusal(CustomErrorCode::IAPDataDoesNotExist);
    CheckUnused(player, *product, request.TransactionID);
    if (product->CostsMoney()) {
        // CheckSale is left out here: the payment desk called it when the order was placed, and
        // the money is spent. It would also count this undelivered order, so a product with a
        // limit of one would be refused to the player who has just paid for it.
        CheckPaid(player, request);
    } else {
        // The client creates this id itself; it can't match a real order.
        if (!request.TransactionID.starts_with("FreeProduct_" + std::to_string(player.Id()) + "_"))
            throw Refusal(CustomErrorCode::PurchaseOperationReceiptValidationError);
        // Has to pass before credits are taken.
        Shop::CheckSale(player, request.IapId);
        if (product->PriceCredits > 0) Wallet::Pay(player, {{CurrencyType::Credits, product->PriceCredits}});
    }
    Deliver(player, request.IapId, *product, request.TransactionID);
    if (product->IsFree()) Deeds::Report(player, QuestAction::BuyFreeIAP);
    response.TransactionID = request.TransactionID;
    // Read after Deliver, which may have promised a fighter.
    response.OTPBonusFighterClaimable = player.Get<BonusState>().BonusFighter == BonusFighterClaimState::Claimable;
    response.PurchaseHistory = Records(Shop::History(player));
}

// The amount grows with the player's highest gym tier while the price stays the same. No purchase
// is recorded, so these items don't appear in the history and have no limit here.
void BuyBankItem(Player& player, const BuyBankItemRequest& request, BuyBankItemResponse&) {
    const auto row = Storage::GetGrid<BankItemGSI>()->Get(request.StorageBankItemId);
    if (!row || !row->IsActive) throw Refusal(CustomErrorCode::BuyBankItemFailed);
    Wallet::Pay(player, row->Price);
    Wallet::Give(player, row->GetScaledResources(Gyms::HighestTier(player)));
}

const Handles buyAtBank(Operations::BankPurchaseOp, &Buy);
const Handles buyBankItem(Operations::BuyBankItemOp, &BuyBankItem);

const Adds<LoginBatchResponse> purchases([](Player& player, LoginBatchResponse& response) {
    response.PurchaseHistory = Records(Shop::History(player));
});

// Purchases stay recorded, so that they can't be redeemed again. Goods that are paid but not delivered go to the
// player's next account.
const Adds<AccountEnd> purchasesStay([](Player& player, AccountEnd&) {
    // Zero takes the order from this player but leaves its state alone, so FindPaid still finds
    // it.
    for (const Order* order : PaymentDesk::FindUndelivered(player.Tx, player.Id()))
        player.Tx.Change<Order>(order->Id)->UserId = 0;
    // The transaction id stays in the row, which is what CheckUnused looks for. The missing user
    // also ends a running subscription at its next job.
    for (const Purchase* purchase : player.Tx.ReadAll<Purchase>("WHERE UserId = ?", player.Id()))
        player.Tx.Change<Purchase>(purchase->Id)->UserId = 0;
});

}

std::shared_ptr<IapGSI> Shop::Products(Player& player) {
    return Storage::GetGrid<IapGSI>(player.Get<AccountState>().Cohorts);
}

std::vector<PurchaseHistoryDTO> Shop::History(Player& player) {
    std::vector<PurchaseHistoryDTO> history;
    for (const Purchase* purchase : player.Tx.ReadAll<Purchase>("WHERE UserId = ? ORDER BY Id", player.Id()))
        history.push_back({.IapId = purchase->IapId, .PurchaseDate = purchase->Date});
    return history;
}

ItemIdCounts Shop::ContentsOf(Player& player, const IapGRSI& product) {
    return product.GetScaledResources(Wallet::Count(player, CurrencyType::CampaignCoins), Gyms::HighestTier(player));
}

// Returns silently if the sale is allowed. Just the last test, for the limit and for owned
// clothes, has its own error code; the others answer as if the product didn't exist.
void Shop::CheckSale(Player& player, std::int32_t iapId) {
    const auto products = Products(player);
    const auto product = products->Get(iapId);
    const DateTime now = player.Server().Now();
    if (!product || !product->IsOngoing(now)) throw Refusal(CustomErrorCode::IAPDataDoesNotExist);
    // These types can be bought only while their offer is open for this player. Other types skip
    // this test.
    const bool isOffered = product->Type == IapType::TempDeal || product->Type == IapType::LevelUpDeal ||
                           product->Type == IapType::DiscountDeal || product->Type == IapType::MJDeal;
    if (isOffered && !IsDealOpen(player, iapId)) throw Refusal(CustomErrorCode::IAPDataDoesNotExist);
    if (product->InitiallyLockedDuration() && !IsUnlocked(player, *product))
        throw Refusal(CustomErrorCode::IAPDataDoesNotExist);
    const auto owns = [&](std::int32_t piece) { return Bonuses::Owns(player, piece); };
    if (IsUsedUp(player, iapId) || !product->IsNewTo(owns)) throw Refusal(CustomErrorCode::IAPPurchaseLimit);
}

bool Shop::HasGift(Player& player) {
    return std::ranges::any_of(Products(player)->Values(), [&](const auto& entry) {
        return entry.second->InitiallyLockedDuration() && IsUnlocked(player, *entry.second);
    });
}

bool Shop::IsUsedUp(Player& player, std::int32_t iapId) {
    const auto products = Products(player);
    const auto product = products->Get(iapId);
    // An unknown product counts as used up, so the payment desk declines an order whose product
    // has left the player's list.
    if (!product) return true;
    std::vector<PurchaseHistoryDTO> history = History(player);
    // Undelivered orders count as if bought now, or a player could pay for more than the limit
    // before the first delivery. With a limit of two, one purchase and one paid order leave 0, and
    // the product is used up.
    for (const Order* order : PaymentDesk::FindUndelivered(player.Tx, player.Id()))
        history.push_back({.IapId = order->IapId, .PurchaseDate = player.Tx.Now()});
    return products->GetIapStatus(iapId, product, player.Server().Now(), history).CountRemaining < 1;
}

}
