/*
 * Checks the way of a paid purchase through the queue and the text form in which results are kept.
 * The queue hands a purchase to a validation handler that only stores the callbacks, so the test
 * decides when and how the server answers. Final results end up in one list, in the order in which
 * they came. Nothing is sent before SetReadyToProcess, and each step needs the world to run.
 */
#include "base/core/DeviceClock.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/shop/IAPPurchaseNotifications.h"
#include "client/shop/QueueHandler.h"
#include "shared/enums/CustomErrorCode.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// A server controlled by the test.
struct Goods : IPurchaseValidationHandler {
    std::vector<std::string> asked;
    Delegate<const std::string&> give;
    Delegate<const std::string&, std::optional<std::int16_t>> refuse;

    bool ValidatePurchase(const Purchase& purchase, Delegate<const std::string&> onSuccess,
                          Delegate<const std::string&, std::optional<std::int16_t>> onFail) override {
        asked.push_back(purchase.transactionId);
        // Only the callbacks of the latest request are kept, so a test has to answer one before
        // the queue asks again.
        give = std::move(onSuccess);
        refuse = std::move(onFail);
        return true;
    }
};

struct PurchaseRoadTest : testing::Test, Trackable {
    World world;
    std::shared_ptr<Goods> goods = std::make_shared<Goods>();
    std::vector<std::string> over;
    // Optional because it is built at the end of the constructor, after the services are
    // registered and both callbacks exist.
    std::optional<QueueHandler> queue;

    PurchaseRoadTest() {
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
        VekServiceRegistar::RegisterAndRunAllServices();
        const auto given = [this](const Purchase& purchase) { over.push_back("given " + purchase.transactionId); };
        const auto refused = [this](const Purchase& purchase, std::optional<std::int16_t>) {
            over.push_back("refused " + purchase.transactionId);
        };
        queue.emplace(goods, Delegate<const Purchase&>(this, given),
                      Delegate<const Purchase&, std::optional<std::int16_t>>(this, refused));
    }
    ~PurchaseRoadTest() override {
        DeviceClock::Release();
        // The body of the destructor runs before the members are destroyed, so this comes while
        // the queue and the list its callbacks write to still exist.
        EndLife();
    }
    static Purchase Paid(const std::string& transaction) {
        Purchase purchase;
        purchase.transactionId = transaction;
        purchase.purchaseStatus = PurchaseStatus::Paid;
        return purchase;
    }
};

TEST_F(PurchaseRoadTest, SendsPurchasesInOrderAndRetriesAfterAPause) {
    queue->QueuePurchase(Paid("a"));
    queue->QueuePurchase(Paid("b"));
    // This has the transaction id of the first purchase and must not count as another: the results
    // at the end name "a" once.
    queue->QueuePurchase(Paid("a"));
    world.Run(0.1);
    EXPECT_TRUE(goods->asked.empty()) << "no player is logged in";
    queue->SetReadyToProcess();
    world.Run(0.1);
    EXPECT_THAT(goods->asked, testing::ElementsAre("a"));
    // This error isn't final. Nothing is added to the results, and "b" has to wait behind "a"
    // until the retry is answered.
    goods->refuse("a", static_cast<std::int16_t>(CustomErrorCode::ClientRetriesOutOfLimit));
    world.Run(0.1);
    EXPECT_THAT(goods->asked, testing::ElementsAre("a")) << "the retry waits after a failure";
    DeviceClock::Advance(TimeSpan::FromSeconds(QueueHandler::SecondsBetweenResendPurchase + 1));
    world.Run(0.1);
    EXPECT_THAT(goods->asked, testing::ElementsAre("a", "a"));
    goods->give("a");
    world.Run(0.1);
    // This error is final, so "b" goes to the results at once and not into another pause.
    goods->refuse("b", static_cast<std::int16_t>(CustomErrorCode::PurchasePendingForOtherUser));
    EXPECT_THAT(over, testing::ElementsAre("given a", "refused b"));
}

TEST_F(PurchaseRoadTest, ResultsAreSavedAndRestored) {
    const PurchaseNotification cancelled{.IapID = 12, .PurchaseFailureReason = VekPurchaseFailureReason::UserCancelled};
    // The product id comes first, the purchase status fourth and the failure reason last. The
    // status isn't set here, so its place stays empty between two bars.
    EXPECT_EQ(cancelled.Serialize(), "12|False|False||True|UserCancelled");
    EXPECT_EQ(PurchaseNotification::Deserialize(cancelled.Serialize()), cancelled);
    const auto pending = PurchaseNotification::Deserialize("7|False|True|Pending|False|");
    ASSERT_TRUE(pending);
    EXPECT_EQ(pending->CurrentPurchaseStatus, PurchaseState::Pending);
    // Empty text, too few fields and an id that isn't a number each give no result at all, not a
    // partly filled one.
    for (const char* broken : {"", "7|True", "x|True|False||False|"})
        EXPECT_FALSE(PurchaseNotification::Deserialize(broken)) << broken;
}

}
}
