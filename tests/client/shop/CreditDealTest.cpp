/*
 * Checks that one purchase keeps its transaction id over failed tries and that the next purchase
 * gets another. The clock is frozen and moved by hand, and the held network answers only when
 * told, so each press leaves a request whose id can be read.
 */
#include "base/core/DeviceClock.h"
#include "base/engine/World.h"
#include "client/shop/ValidationHandler.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Shop.h"
#include "support/HeldNetwork.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct CreditDealTest : testing::Test, Trackable {
    World world;
    ~CreditDealTest() override { DeviceClock::Release(); }
};

// The server takes the price once for each transaction id.
TEST_F(CreditDealTest, AllTriesOfAPurchaseHaveOneTransactionId) {
    DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
    HeldNetwork& network = HeldNetwork::Start();
    ValidationHandler shop(nullptr);
    int bought = 0;
    const auto press = [&] {
        constexpr std::int32_t deal = 27;
        shop.ValidateFreeProduct(deal, {this, [&] { ++bought; }}, {});
        return network.Last<PurchaseRequest>().TransactionID;
    };
    const std::string first = press();
    for (int tries = 0; tries < 2; ++tries) {
        // A cancelled operation doesn't settle the purchase, so the press an hour later must send
        // the first id again.
        network.Fail(CustomErrorCode::ClientOperationCancelled);
        DeviceClock::Advance(TimeSpan::FromHours(1));
        EXPECT_EQ(press(), first);
    }
    EXPECT_EQ(bought, 0);
    network.Answer();
    EXPECT_EQ(bought, 1);
    DeviceClock::Advance(TimeSpan::FromSeconds(1));
    const std::string second = press();
    EXPECT_NE(second, first) << "another purchase";
    // AlreadyDone settles the purchase as a success does, so the next press gets a new id.
    network.Fail(CustomErrorCode::AlreadyDone);
    DeviceClock::Advance(TimeSpan::FromSeconds(1));
    EXPECT_NE(press(), second) << "the player knows that it worked";
}

}
}
