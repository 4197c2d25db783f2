/*
 * Exercises the shop from the order to the delivered goods, and the deals, passes, gifts and code
 * rewards around it. A purchase with money has separate stages: the payment desk takes an order
 * and its payment, the purchase operation turns the order number into goods, and a confirmation
 * clears the order from one device's list. The tests share two players on a stored world and a
 * clock that they move forward; opening the world again restarts the server on what was stored.
 * The last tests need no player: they check the product table itself, two of them day by day over
 * two years.
 */
#include "server/player/WatchedAd.h"

#include "base/core/DeviceClock.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/shop/PaymentDesk.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/enums/UserAction.h"
#include "shared/messages/Account.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/PurchasePathHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "support/StoredWorld.h"

#include <map>
#include <utility>

namespace tolvex::server {

namespace {

constexpr std::int32_t creditPack = 13; // 1,210 credits for 9.99
constexpr std::int32_t dailyGift = 21;
constexpr std::int32_t growthFund = 45; // sold once

struct ShopTest : StoredWorld {
    std::int64_t buyer = 0;
    // An id of 0 never means a player here: the helpers below read it as "the buyer", because a
    // default argument can't name a member of the object.
    std::int64_t other = 0;

    ShopTest() {
        Open();
        buyer = AddManager("buyerGuest");
        // Completes the quests for collecting currencies, which would otherwise pay extra during the tests.
        Transact([&](Transaction& tx) {
            Wallet::Give(tx.PlayerOf(buyer), {{CurrencyType::Credits, 500}, {CurrencyType::Cash, 25'000}});
        });
        // This player gets no such start, so quests can still add credits to what a test gives
        // this account. Compare its balance with "at least", not with an exact sum.
        other = AddManager("otherGuest");
    }

    // Both play on one device.
    PaymentAnswer AtDesk(std::string_view step, const PaymentRequest& request = {}, std::int64_t manager = 0) {
        return Transact([&](Transaction& tx) {
            return PaymentDesk::Serve(tx, {"phone", manager ? manager : buyer}, step, request);
        });
    }
    // An id without a row still yields a product name, so a test can send an order for something
    // that doesn't exist and see the desk refuse it.
    static std::string ProductOf(std::int32_t iapId) {
        const auto row = Storage::GetGrid<IapGSI>()->Get(iapId);
        return row ? row->ProductId : "unknown";
    }
    // Goes through both steps at the desk and returns the order number that Collect needs. An
    // empty string means that the order was refused and no payment was tried. The state of the
    // payment isn't looked at, so a number alone doesn't prove that the money was taken.
    std::string Pay(std::int32_t iapId, std::int64_t manager = 0) {
        const auto ordered = AtDesk("Order", {.ProductId = ProductOf(iapId), .IapId = iapId}, manager);
        if (ordered.Orders.empty()) return {};
        return AtDesk("Pay", {.Number = ordered.Orders.front().Number}, manager).Orders.front().Number;
    }
    // The error code; 0 when the buyer got the goods.
    int Collect(std::int64_t manager, std::int32_t iapId, const std::string& number) {
        // Only a Refusal becomes a number. Any other exception passes through and fails the test,
        // so a broken server can't look like an expected refusal.
        try {
            Ask(manager, Operations::BankPurchaseOp, {.Receipt = number, .TransactionID = number, .IapId = iapId});
            return 0;
        } catch (const Refusal& refusal) {
            return static_cast<int>(refusal.code);
        }
    }
    // Products without a payment have no order at the desk. Their receipt is put together from the
    // player and a number: for player 7 and number "1" it is FreeProduct_7_1. Each number should
    // be used once per test, or a refusal could be about the repeated receipt.
    int TakeGift(std::int32_t iapId, const std::string& number) {
        return Collect(buyer, iapId, "FreeProduct_" + std::to_string(buyer) + "_" + number);
    }
    std::int32_t Count(CurrencyType currency, std::int64_t manager = 0) {
        return Owned(manager ? manager : buyer, currency);
    }
};

}

TEST_F(ShopTest, ThePromisedFighterComesWithAPackThatWasPaidInTime) {
    std::int32_t pack = 0;
    // Looks the pack up by its properties, so the test doesn't depend on an id. If several rows
    // match, the last one wins.
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->Type == IapType::OTP && row->CostsMoney()) pack = static_cast<std::int32_t>(id);
    const std::string number = Pay(pack);
    // The clock moves between payment and delivery on purpose: what counts is that the offer was
    // open when the player paid.
    DeviceClock::Advance(TimeSpan::FromDays(10)); // the offer ends before the delivery
    ASSERT_EQ(Collect(buyer, pack, number), 0);
    Transact([&](Transaction& tx) {
        EXPECT_EQ(tx.PlayerOf(buyer).Get<BonusState>().BonusFighter, BonusFighterClaimState::Claimable);
    });
}

TEST_F(ShopTest, APurchaseIsDeliveredOnceAndOnlyToItsBuyer) {
    const std::int32_t before = Count(CurrencyType::Credits);
    const std::string number = Pay(creditPack);
    // The refused tries come before the successful one, so they also show that a wrong pack, a
    // made-up number or a foreign account doesn't use up the payment.
    EXPECT_EQ(Collect(buyer, creditPack + 1, number), 32398) << "the payment was for another pack";
    EXPECT_EQ(Collect(buyer, creditPack, "made-up"), 32398);
    EXPECT_EQ(Collect(other, creditPack, number), 32302);
    // A paid order that waits for its delivery blocks another order for the same pack.
    EXPECT_EQ(AtDesk("Order", {.ProductId = ProductOf(creditPack), .IapId = creditPack}).Refusal,
              PaymentRefusal::AlreadyOrdered);

    Open(); // a restart loses none of it
    // Orders are listed by device, not by account: the other player sees the buyer's order on the
    // shared phone, yet can't collect it.
    EXPECT_EQ(AtDesk("Orders", {}, other).Orders.size(), 1U);
    EXPECT_EQ(Collect(buyer, creditPack, number), 0);
    // After the delivery both players get other codes than before. The buyer is told that the pack
    // was delivered already, and the other player's code changes from 32302 to 32397.
    EXPECT_EQ(Collect(buyer, creditPack, number), 32399);
    EXPECT_EQ(Collect(other, creditPack, number), 32397);
    // Five calls of Collect with this pack and one with its neighbour have run by now, but the
    // balance rose by a single pack of 1,210.
    EXPECT_EQ(Count(CurrencyType::Credits), before + 1210);
    EXPECT_EQ(Count(CurrencyType::VipPoints), 100);

    // Confirming empties the list of the phone but doesn't forget the number, so the same receipt
    // still can't bring a second pack.
    AtDesk("Confirm", {.Number = number});
    EXPECT_TRUE(AtDesk("Orders").Orders.empty());
    EXPECT_EQ(Collect(buyer, creditPack, number), 32399);
}

// The response to the first try got lost, and the player has done something else since. The game closes the paid order
// only if it reads that the pack was delivered; otherwise it says that the purchase has failed.
TEST_F(ShopTest, ASecondTryTellsThatAPaidPackWasDelivered) {
    const std::string number = Pay(creditPack);
    // Calls AnswerOnce directly instead of using Collect, because the test has to say whether the
    // request is a repeated one. Both tries carry the same name, "the purchase", which makes the
    // second a repetition of the first.
    const auto send = [&](bool triesAgain) {
        const auto carryOut = [&](Transaction& tx) {
            // Runs the same operation that Collect reaches, but through the operation table, with
            // the request as a dictionary as it would arrive from the game.
            const PurchaseRequest request{.Receipt = number, .TransactionID = number, .IapId = creditPack};
            (*OperationTable::Find(Operations::BankPurchaseOp.Code()))(tx.PlayerOf(buyer),
                                                                       ServerOperationMapper::ToDictionary(request));
            return std::string("done");
        };
        try {
            server->AnswerOnce("buyer", "the purchase", INT32_MAX, carryOut,
                               {.manager = buyer, .triesAgain = triesAgain, .isPayment = true});
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        return CustomErrorCode::Ok;
    };
    EXPECT_EQ(send(false), CustomErrorCode::Ok);
    // The second try has to end in this refusal and not in a plain success or a general error,
    // since the game takes this code as proof of the delivery.
    EXPECT_EQ(send(true), CustomErrorCode::PurchaseOperationItemWasAlreadyClaimed);
}

// The jobs that end the old season take a while with many players.
TEST_F(ShopTest, APassBoughtRightAfterTheSeasonsEndBelongsToTheNextSeason) {
    constexpr std::int32_t pass = 451;
    const auto buy = [&] {
        const std::string number = Pay(pass);
        EXPECT_EQ(Collect(buyer, pass, number), 0);
        // Clears the phone's list, so that the second purchase of the same pass starts without the
        // first order in it.
        AtDesk("Confirm", {.Number = number});
    };
    const auto season = [&] {
        return Transact([&](Transaction& tx) { return RunningEvent(tx, GameEventType::SeasonalFightPass)->Id; });
    };
    const auto hasPass = [&] {
        return Transact([&](Transaction& tx) { return Features::Has(tx.PlayerOf(buyer), Unlocks::SeasonalFightPass); });
    };
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::SeasonalFightPass);
    const DateTime now = DateTime::UtcNow();
    // Stops one minute before the next season. If it starts in 10 days, the clock moves by 9 days,
    // 23 hours and 59 minutes, and one more minute below crosses the border.
    DeviceClock::Advance(row->GetNextInstance(now) - now - TimeSpan::FromMinutes(1));
    CatchUp();
    buy();
    DeviceClock::Advance(TimeSpan::FromMinutes(1));
    // Runs the waiting jobs one by one and stops as soon as another season is running. The
    // remaining jobs are still open then, and the second purchase falls into this gap. A full
    // CatchUp here would close the gap and test nothing.
    for (const std::int64_t old = season(); season() == old;)
        server->CatchUp(std::chrono::seconds(0)); // one job
    buy();
    // Now the remaining jobs of the old season run. They must not take away the pass that was just
    // bought for the new one.
    CatchUp();
    EXPECT_TRUE(hasPass());
}

// Two games of one player can order at the same time.
TEST_F(ShopTest, TwoGamesDontPayTwiceForWhatIsSoldOnce) {
    // AtDesk speaks for the phone alone, so this test needs its own helpers that take the device.
    const auto order = [&](const char* device) {
        return Transact([&](Transaction& tx) {
            return PaymentDesk::Serve(tx, {device, buyer}, "Order",
                                      {.ProductId = ProductOf(growthFund), .IapId = growthFund});
        });
    };
    const auto pay = [&](const char* device, const std::string& number) {
        const PaymentAnswer answer = Transact(
            [&](Transaction& tx) { return PaymentDesk::Serve(tx, {device, buyer}, "Pay", {.Number = number}); });
        return answer.Orders.front().State;
    };
    const std::string onPhone = order("phone").Orders.front().Number;
    // The second order is accepted because nothing has been paid yet. The decision falls at the
    // payment: the first device to pay wins, and the other is declined without being charged for a
    // second fund.
    const std::string onTablet = order("tablet").Orders.front().Number;
    EXPECT_EQ(pay("phone", onPhone), PaymentState::Paid);
    EXPECT_EQ(pay("tablet", onTablet), PaymentState::Declined);
    // Until the delivery both devices hear that the fund is ordered already, even the tablet,
    // whose own payment was declined. After the delivery the reason changes to NotOnSale.
    for (const char* device : {"phone", "tablet"})
        EXPECT_EQ(order(device).Refusal, PaymentRefusal::AlreadyOrdered) << "it is on its way, " << device;
    EXPECT_EQ(Collect(buyer, growthFund, onPhone), 0);
    EXPECT_EQ(order("tablet").Refusal, PaymentRefusal::NotOnSale);
}

TEST_F(ShopTest, AnotherDeviceOfThePlayerCollectsWhatWasPaid) {
    const auto onTablet = [&](std::string_view step, const PaymentRequest& request = {}) {
        return Transact([&](Transaction& tx) { return PaymentDesk::Serve(tx, {"tablet", buyer}, step, request); })
            .Orders;
    };
    const std::string number = Pay(creditPack);
    // The order was placed and paid on the phone, but the tablet lists it too because the same
    // player uses it.
    ASSERT_EQ(onTablet("Orders").size(), 1U);
    EXPECT_EQ(Collect(buyer, creditPack, number), 0);
    // Each device confirms for itself. The tablet's confirmation clears the tablet's list only, so
    // the phone can still learn how its purchase ended.
    EXPECT_EQ(onTablet("Confirm", {.Number = number}).front().State, PaymentState::Confirmed);
    EXPECT_TRUE(onTablet("Orders").empty());
    EXPECT_EQ(AtDesk("Orders").Orders.size(), 1U) << "the phone still has to hear of it";
    AtDesk("Confirm", {.Number = number});
    EXPECT_TRUE(AtDesk("Orders").Orders.empty());
}

TEST_F(ShopTest, PaidGoodsReachThePlayersNextAccount) {
    const std::string number = Pay(creditPack);
    // While the buyer's account exists, the other player's try to collect this payment is refused
    // with 32302. The reset is what makes the same call succeed.
    Ask(buyer, Operations::ResetGameDataOp, {});
    const std::int32_t before = Count(CurrencyType::Credits, other);
    EXPECT_EQ(Collect(other, creditPack, number), 0);
    EXPECT_NE(Collect(other, creditPack, number), 0);
    EXPECT_GE(Count(CurrencyType::Credits, other), before + 1210); // quests add some
}

// The payment desk checks before it takes money; afterwards nothing may prevent the delivery.
TEST_F(ShopTest, TakesNoMoneyForUnavailableGoods) {
    constexpr std::int32_t drinksDeal = 401;
    constexpr std::int32_t bronzePack = 31;
    EXPECT_EQ(Pay(drinksDeal), "") << "the deal wasn't offered";
    // No row has this id, so the order goes out with the product "unknown" and must be refused
    // before any payment.
    EXPECT_EQ(Pay(999), "");
    const std::string first = Pay(bronzePack);
    EXPECT_EQ(Collect(buyer, bronzePack, first), 0);
    AtDesk("Confirm", {.Number = first});
    EXPECT_EQ(Pay(bronzePack), "") << "one per player";

    std::int32_t deal = 0;
    // Picks a paid product from today's shelf. Its offer must end within the two days that pass
    // below, so that one product shows both sides: no new sale, but delivery of what was paid.
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->DisplayLocation == IapDisplayLocation::Daily && row->CostsMoney() && row->IsOngoing(server->Now()))
            deal = id;
    const std::string paid = Pay(deal);
    ASSERT_NE(paid, "");
    DeviceClock::Advance(TimeSpan::FromDays(2));
    Open();
    EXPECT_EQ(Pay(deal), "");
    EXPECT_EQ(Collect(buyer, deal, paid), 0);
}

TEST_F(ShopTest, OwnedClothesAreNeitherSoldNorAwarded) {
    std::int32_t deal = 0;
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->LocKey == "clothes_daily" && row->IsOngoing(server->Now())) deal = id;
    const std::int32_t piece = Storage::GetGrid<IapGSI>()->Get(deal)->AssetContents.front();
    const std::string paid = Pay(deal);
    EXPECT_NE(paid, "");
    // Gives the piece to the player after the payment, so the delivery finds it owned already. It
    // must still succeed, and a letter makes up for the piece.
    Transact([&](Transaction& tx) { Bonuses::UnlockAssets(tx.PlayerOf(buyer), {piece}); });
    EXPECT_EQ(Collect(buyer, deal, paid), 0) << "bought in the wardrobe before the delivery";
    DeviceClock::Advance(TimeSpan::FromDays(7));
    EXPECT_EQ(Pay(deal), "");

    // A champion who wins again gets the price of the clothes.
    const auto win = [&] {
        // Pays the prize for first place each time it is called. The first win brings the clothes
        // themselves, the second finds them owned.
        Transact([&](Transaction& tx) {
            EventScores::Pay(tx, {.EventId = 1}, {.manager = buyer, .place = 1, .letter = "championshipdivision"});
        });
    };
    const auto letters = [&](std::string_view title) {
        return std::ranges::count(Ask(buyer, Operations::GetInboxOp, {.Count = 100}).Messages, title,
                                  &InboxMessageDTO::TitleKey);
    };
    // The counts separate the two cases: the purchase leaves 1 letter about owned clothes, the
    // first win adds 1 about won clothes, and the second win raises the owned ones to 2.
    EXPECT_EQ(letters("ownedClothes.rewardTitle"), 1) << "for the paid piece";
    win();
    EXPECT_EQ(letters("wonClothes.rewardTitle"), 1);
    EXPECT_EQ(letters("ownedClothes.rewardTitle"), 1);
    win();
    EXPECT_EQ(letters("wonClothes.rewardTitle"), 1);
    EXPECT_EQ(letters("ownedClothes.rewardTitle"), 2);
    const auto last = Ask(buyer, Operations::GetInboxOp, {.Count = 100}).Messages;
    const auto instead = std::ranges::find(last, "ownedClothes.rewardTitle", &InboxMessageDTO::TitleKey);
    EXPECT_FALSE((*instead)->Rewards.empty());
}

TEST_F(ShopTest, TheMoreExpensivePassStartsAheadAndReplacesTheOther) {
    constexpr std::int32_t pass = 451, plus = 452;
    EXPECT_EQ(Collect(buyer, plus, Pay(plus)), 0);
    Transact([&](Transaction& tx) {
        const EventInstance* season = RunningEvent(tx, GameEventType::SeasonalFightPass);
        // The buyer hasn't played for the pass, so these points come from the purchase alone.
        EXPECT_EQ(EventScores::Find(tx, season->Id, buyer)->Score, 100);
    });
    // The larger pass covers the smaller one, so the desk refuses both, not just a second copy of
    // the same.
    for (const std::int32_t again : {pass, plus})
        EXPECT_EQ(Pay(again), "") << "it would bring the same rewards";
}

TEST_F(ShopTest, GiftsComeOnceADayAndOtherGoodsCostCredits) {
    constexpr std::int32_t dailyDrinks = 22;
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(buyer), {{CurrencyType::Credits, 100}}); });
    const std::int32_t credits = Count(CurrencyType::Credits);
    const std::int32_t drinks = Count(CurrencyType{6000});
    // This product isn't free: it costs 30 credits and brings 3 drinks. It uses the same kind of
    // receipt because no money is paid for it.
    EXPECT_EQ(TakeGift(dailyDrinks, "1"), 0);
    EXPECT_EQ(Count(CurrencyType::Credits), credits - 30);
    EXPECT_EQ(Count(CurrencyType{6000}), drinks + 3);
    // A pack that costs money can't be had with such a receipt. The refusal is the same as for a
    // payment that doesn't exist.
    EXPECT_EQ(TakeGift(creditPack, "2"), 32398);

    EXPECT_EQ(TakeGift(dailyGift, "3"), 32301) << "not on the first day";
    for (const char* day : {"5", "6"}) {
        DeviceClock::Advance(TimeSpan::FromDays(1));
        Open();
        // The letters make the receipts differ, as in "5a" and "5b", so the second refusal on a
        // day is about the gift and not about a repeated number.
        EXPECT_EQ(TakeGift(dailyGift, std::string(day) + "a"), 0);
        EXPECT_EQ(TakeGift(dailyGift, std::string(day) + "b"), 32300);
    }
}

// The pack is bought in the middle of its path. All steps together give exactly what the pack holds.
TEST_F(ShopTest, AVaultsPathGivesThePackStepByStep) {
    // Has to be written before Open(), so that the restarted server works with these steps.
    Files::Write(folder / "settings.json",
                 R"({"values": {"PurchasePaths": {"2": {"Type": "Ad"}, "5": {"Type": "Ad"}}}})");
    Open();
    Ask(buyer, Operations::TrackUserEcpmOp, {.Ecpm = 1}); // ads for this player earn little
    constexpr std::int32_t path = 1;
    constexpr std::int32_t pack = 31;
    const RowPointer<IapGRSI> product =
        Transact([&](Transaction& tx) { return Shop::Products(tx.PlayerOf(buyer))->Get(pack); });
    std::map<CurrencyType, std::int32_t> before;
    for (const ItemIdCount& item : product->ItemContents)
        before[item.CurrencyType()] = Count(item.CurrencyType());

    const auto nodes = PurchasePathHelper::GetNodes(path, product->ProductId);
    // The refused claim below needs a second node, and a path without several steps would prove
    // little.
    ASSERT_GT(nodes.size(), 2U);
    const auto claim = [&](const PurchasePathHelper::Node& node) {
        return Ask(buyer, Operations::ClaimPurchasePathNodeOp, {.PathId = path, .NodeId = node.NodeId});
    };
    EXPECT_THROW(claim(nodes[1]), Refusal) << "steps have an order";
    // Buying the pack changes the rules for the rest of the path: ad steps before the purchase
    // need a watched ad, those after it can be claimed at once.
    bool hasPaid = false;
    for (const auto& node : nodes) {
        if (!node.IsPurchase()) {
            if (node.Type == PurchasePathNodeType::Ad && !hasPaid) {
                EXPECT_THROW(claim(node), Refusal) << "an ad must be watched first";
                Watch(*this, buyer, VideoAd::PurchasePath);
            }
            claim(node);
            EXPECT_THROW(claim(node), Refusal);
            continue;
        }
        // Tries the claim before the purchase as well, since the step must not open by itself when
        // the path reaches it.
        EXPECT_THROW(claim(node), Refusal) << "it must be bought";
        EXPECT_EQ(Collect(buyer, pack, Pay(pack)), 0);
        hasPaid = true;
        claim(node); // reports what came with the pack, but gives nothing
    }
    // Compares what was gained in each currency with the pack's own count and allows a difference
    // of up to 2 in either direction.
    for (const ItemIdCount& item : product->ItemContents)
        EXPECT_NEAR(Count(item.CurrencyType()) - before[item.CurrencyType()], item.Count, 2) << item.ItemId;
}

TEST_F(ShopTest, APackThatWasBoughtWholeHasNoStepsLeft) {
    constexpr std::int32_t pack = 31;
    std::vector<std::string> groups;
    // The list starts empty, so the first call takes the player out of all test groups and keeps
    // them here, and the second call puts them back. The pack is thus bought without any group,
    // and the path is asked for with them.
    const auto swapGroups = [&] {
        Transact([&](Transaction& tx) { std::swap(tx.PlayerOf(buyer).Get<AccountState>().Cohorts, groups); });
    };
    swapGroups();
    EXPECT_EQ(Collect(buyer, pack, Pay(pack)), 0);
    swapGroups();
    EXPECT_THROW(Ask(buyer, Operations::ClaimPurchasePathNodeOp, {.PathId = 1, .NodeId = 1}), Refusal);
    const auto status = Ask(buyer, Operations::GetPurchasePathStatusOp, {});
    // No step was claimed, yet all 7 count as claimed, because the purchase brought the whole
    // content.
    EXPECT_EQ(status.ClaimedNodes.Find(1)->size(), 7U) << "the game offers none of them";
}

// A player who runs out of cash gets a limited offer now and then.
TEST_F(ShopTest, ADealOpensAndExpires) {
    const auto openDeal = [&] {
        std::int32_t open = 0;
        Transact([&](Transaction& tx) {
            for (const std::int32_t deal : {403, 404})
                if (Shop::IsDealOpen(tx.PlayerOf(buyer), deal)) open = deal;
        });
        return open;
    };
    // One lack of cash needn't open a deal, so the tests below repeat the call many times, both to
    // get a deal and to show that none comes.
    const auto runOut = [&] {
        Transact([&](Transaction& tx) { Shop::OfferDeal(tx.PlayerOf(buyer), TempDealTriggerEvent::LowCash); });
        return openDeal();
    };
    int tries = 0;
    for (; tries < 50; ++tries)
        EXPECT_EQ(runOut(), 0) << "no deals before the end of the first chapter";
    Unlock(buyer, {Unlocks::GamePlan});
    // The counter still stands at 50 from the loop above, so this gives up after 150 calls. The
    // limit keeps a shop that offers nothing from hanging the test.
    while (runOut() == 0 && ++tries < 200)
        DeviceClock::Advance(TimeSpan::FromMinutes(1));
    const std::int32_t first = openDeal();
    ASSERT_NE(first, 0);
    DeviceClock::Advance(TimeSpan::FromHours(4));
    EXPECT_EQ(openDeal(), 0) << "the deal expired";
    EXPECT_EQ(Pay(first), "");
    for (tries = 0; tries < 50; ++tries)
        EXPECT_EQ(runOut(), 0) << "only one deal a day";
    DeviceClock::Advance(TimeSpan::FromDays(1));
    // The clock stands still here: a new day is enough for another deal.
    for (tries = 0; runOut() == 0 && tries < 200; ++tries)
        continue;
    const std::int32_t second = openDeal();
    EXPECT_EQ(Collect(buyer, second, Pay(second)), 0);
    EXPECT_EQ(openDeal(), 0) << "already bought";
}

// Only this test group has a button for them.
TEST_F(ShopTest, IndividualPackagesAreOfferedToTheirTestGroup) {
    Unlock(buyer, {Unlocks::GamePlan});
    // The group without the packages comes first. In the other order, a deal opened for the test
    // group could still be open when the second group is checked.
    for (const bool isInTest : {false, true}) {
        bool isOffered = false;
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(buyer);
            player.Get<AccountState>().Cohorts = {isInTest ? "ab_individual_package_test_B" : "ab_ad_perk_test_B"};
            for (int i = 0; i < 100; ++i)
                Deeds::Report(player, QuestAction::TrainFighter);
            for (const std::int32_t deal : {430, 431, 432, 433})
                isOffered |= Shop::IsDealOpen(player, deal);
        });
        EXPECT_EQ(isOffered, isInTest);
    }
}

// The offer congratulates the player on it.
TEST_F(ShopTest, OnlyANewLevelOfAFighterBringsTheLevelUpPack) {
    constexpr std::int32_t levelUpPack = 420;
    Unlock(buyer, {Unlocks::GamePlan});
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(buyer);
        for (int i = 0; i < 100; ++i)
            Deeds::Report(player, QuestAction::TrainFighter);
        // Training alone must not open the pack, however often it is reported.
        EXPECT_FALSE(Shop::IsDealOpen(player, levelUpPack));
        auto& fighter = Roster::Find(player, Roster::All(player).front()->Id);
        for (int level = 0; level < 12 && !Shop::IsDealOpen(player, levelUpPack); ++level) {
            // Puts the fighter at the upper end of the current skill range before each Rise. The
            // range is read again in every round because the fighter changes, and the loop ends at
            // the first offer or after 12 levels.
            fighter.SumSkills = FighterSkillHelper::GetFighterLevelRange(fighter.MaxSumSkills).ToSkillPoints;
            Roster::Rise(player, fighter);
        }
        EXPECT_TRUE(Shop::IsDealOpen(player, levelUpPack));
    });
}

TEST_F(ShopTest, ASubscriptionAlsoPaysForDaysOffline) {
    constexpr std::int32_t salary = 42;
    EXPECT_EQ(Collect(buyer, salary, Pay(salary)), 0);
    const auto letters = [&] {
        std::size_t count = 0;
        for (const auto& letter : Ask(buyer, Operations::GetInboxOp, {.Count = 100}).Messages)
            count += letter->MessageTypeId == 106 ? 1 : 0;
        return count;
    };
    EXPECT_EQ(letters(), 0U);
    // The tenth of a day puts the clock clearly past the third payment, so the count of 3 doesn't
    // hang on the exact moment of the purchase.
    DeviceClock::Advance(TimeSpan::FromDays(3.1));
    Open();
    EXPECT_EQ(letters(), 3U);
    DeviceClock::Advance(TimeSpan::FromDays(60));
    Open();
    // More than 63 days have passed, but the letters stop at 30: the subscription pays for its
    // days and then ends.
    EXPECT_EQ(letters(), 30U);
}

TEST_F(ShopTest, AVipFindsAChestOnEachDayOfPlay) {
    const auto chests = [&] {
        Ask(buyer, Operations::GetInboxOp, {}); // the chest comes after the first request of a day
        std::size_t count = 0;
        for (const auto& letter : Ask(buyer, Operations::GetInboxOp, {.Count = 100}).Messages)
            count += letter->TitleKey == "VipChest.dailyTitle" ? 1 : 0;
        return count;
    };
    EXPECT_EQ(chests(), 0U);
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(buyer), {{CurrencyType::VipPoints, 10}}); });
    // Ten VIP points are enough for the first chest. The next call on the same day finds the same
    // single letter, so further requests don't bring more.
    EXPECT_EQ(chests(), 1U);
    EXPECT_EQ(chests(), 1U);
    DeviceClock::Advance(TimeSpan::FromDays(1)); // the game stays open
    EXPECT_EQ(chests(), 2U);
}

TEST_F(ShopTest, ACodePaysAfterTheFirstPurchase) {
    const auto claim = [&] { return Ask(buyer, Operations::ClaimCodeRewardOp, {}); };
    EXPECT_THROW(Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "nonsense"}), Refusal);
    EXPECT_EQ(Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "FIRSTBELL"}).Status, CodeRewardStatus::Registered);
    EXPECT_THROW(claim(), Refusal);
    EXPECT_EQ(Collect(buyer, creditPack, Pay(creditPack)), 0);
    // Registering a known code again is no error. It reports how far the reward has come:
    // registered, available after a purchase, and claimed at the end.
    EXPECT_EQ(Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "FIRSTBELL"}).Status,
              CodeRewardStatus::RewardAvailable)
        << "the link is used again";
    // Read after the purchase, so the credits of the pack don't count as the reward.
    const std::int32_t before = Count(CurrencyType::Credits);
    claim();
    EXPECT_GT(Count(CurrencyType::Credits), before);
    EXPECT_THROW(claim(), Refusal);
    EXPECT_EQ(Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "FIRSTBELL"}).Status, CodeRewardStatus::Claimed);
}

// The game closes between the purchase and the claim, or the player continues on another device.
TEST_F(ShopTest, AMissedRewardOfACodeComesByLetter) {
    const auto gifts = [&] {
        // The letter comes with the login, so the helper logs in before it reads the inbox. It can
        // be called repeatedly: a second login must not send the reward again.
        Ask(buyer, Operations::LoginBatchOp, {});
        auto letters = Ask(buyer, Operations::GetInboxOp, {.Count = 100}).Messages;
        std::erase_if(letters, [](const auto& letter) { return letter->TitleKey != "gameEvent.restTitle"; });
        return letters;
    };
    Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "FIRSTBELL"});
    EXPECT_TRUE(gifts().empty());
    EXPECT_EQ(Collect(buyer, creditPack, Pay(creditPack)), 0);
    ASSERT_EQ(gifts().size(), 1U);
    EXPECT_FALSE(gifts().front()->Rewards.empty());
    // The letter replaces the claim, so the player can't have both.
    EXPECT_THROW(Ask(buyer, Operations::ClaimCodeRewardOp, {}), Refusal);
}

// Players who test a more generous economy see a fifth more credits in every gift.
TEST_F(ShopTest, TheEconomyTestPaysWhatItShows) {
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(buyer);
        player.Get<AccountState>().Cohorts = {"economy_generous"};
        Wallet::Give(player, {{CurrencyType::Keys, 3}});
    });
    // Measures the credits that one claim brings. The purchase further down stays outside of it,
    // since its credits would hide the amount of the code reward.
    const auto paid = [&](const auto& claim) {
        const std::int32_t before = Count(CurrencyType::Credits);
        claim();
        return Count(CurrencyType::Credits) - before;
    };
    // A fifth more than 25 is 30. In the same way the chest below pays 60 instead of 50, and the
    // code 90 instead of 75.
    EXPECT_EQ(paid([&] { Ask(buyer, Operations::JoinSocialOp, {.JoinType = UserAction::JoinDiscord}); }), 30);
    EXPECT_EQ(paid([&] {
                  const auto chest = static_cast<std::uint8_t>(ChestType::IAPBonusChest);
                  Ask(buyer, Operations::ExchangeSpecialDealChestOp, {.ChestType = chest});
              }),
              60);
    Ask(buyer, Operations::RegisterCodeRewardOp, {.Code = "FIRSTBELL"});
    EXPECT_EQ(Collect(buyer, creditPack, Pay(creditPack)), 0);
    EXPECT_EQ(paid([&] { Ask(buyer, Operations::ClaimCodeRewardOp, {}); }), 90);
}

// The products on a shelf of the shop on one day, for any player.
TEST_F(ShopTest, NoShelfIsEverEmpty) {
    const auto products = Storage::GetGrid<IapGSI>();
    const auto events = Storage::GetGrid<GameEventGSI>();
    const auto count = [&](DateTime now, auto isWanted) {
        int found = 0;
        for (const auto& [id, row] : products->Values())
            found += row->IsOngoing(now) && isWanted(*row) ? 1 : 0;
        return found;
    };
    // Covers every day of 2026 and 2027 at noon, because a gap in the rotation may show on a
    // single date only.
    for (int day = 0; day < 730; ++day) {
        const DateTime now = DateTime::Utc(2026, 1, 1, 12) + TimeSpan::FromDays(day);
        for (const auto place : {IapDisplayLocation::Daily, IapDisplayLocation::Weekly, IapDisplayLocation::Monthly})
            EXPECT_GE(count(now,
                            [&](const IapGRSI& row) {
                                // Clothes and free gifts don't fill a shelf: a player may own the
                                // clothes already, and a gift is gone after one claim. Three other
                                // products must remain.
                                return row.DisplayLocation == place && row.AssetContents.empty() && !row.IsFree();
                            }),
                      3)
                << Enumeration::Name(place) << " on " << now.ToText();
        EXPECT_GE(
            count(now,
                  [](const IapGRSI& row) { return row.Type == IapType::SpecialDeal && !row.AssetContents.empty(); }),
            3)
            << "clothes on " << now.ToText();
        for (const IapType type : {IapType::Credit, IapType::Subscription, IapType::GrowthFund, IapType::OTP})
            EXPECT_GE(count(now, [&](const IapGRSI& row) { return row.Type == type; }), 1) << Enumeration::Name(type);
        // Holiday offers are required only while a holiday runs. They need a popup order above 0
        // to count.
        if (events->IsOngoing(GameEventType::Holiday, now))
            EXPECT_GE(
                count(now, [](const IapGRSI& row) { return row.Type == IapType::Holiday && row.DealPopupOrder > 0; }),
                1)
                << "holiday offers on " << now.ToText();
    }
}

// The cards count down to the next deals of their kind.
TEST_F(ShopTest, ClothesChangeWithTheDayTheWeekAndTheMonth) {
    for (int day = 0; day < 730; ++day) {
        const DateTime now = DateTime::Utc(2026, 1, 1, 12) + TimeSpan::FromDays(day);
        // Compares the reset time sent to the game with the end of the deal's own period. If they
        // differed, a card would count down to a moment at which the clothes don't change.
        for (const IapStatus& deal : Storage::GetGrid<IapGSI>()->GetIaps(now, {}))
            if (deal.Iap->Type == IapType::SpecialDeal && !deal.Iap->AssetContents.empty())
                EXPECT_EQ(deal.Iap->GetMostRecentInstanceEnd(now).ToText(), deal.NextReset.ToText()) << deal.Id;
    }
}

// Several products can share one entry of the store, which has a single price.
TEST_F(ShopTest, AProductOfTheStoreHasOnePrice) {
    std::map<std::string, Decimal> prices;
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->CostsMoney())
            EXPECT_EQ(prices.try_emplace(row->ProductId, row->ReferencePriceUSD).first->second, row->ReferencePriceUSD)
                << id;
}

}
