/*
 * Checks that each store turns an order into a receipt in the form the server reads. The stores
 * share one StoreController: an order given to it reaches them, and each writes its own receipt.
 * The first test goes the whole way, from ordering and paying at the payment desk to the tokens on
 * the account. The others pass in handmade orders and read single fields of the receipt.
 */
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/PartnerLink.h"
#include "client/player/UserEconomy.h"
#include "client/shop/EngineIAPStore.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"
#include "support/GameClient.h"

#include <gmock/gmock.h>

#include <limits>

namespace tolvex {
namespace {

struct ReceiptsTest : GameClient {
    AppleIAPStore apple;
    GooglePlayIAPStore google;
    ZazeIAPStore web;
    EditorIAPStore editor;

    // The store has to exist before the order is sent, and the order must then be its first
    // purchase, since only the front one is read.
    Json Receipt(const EngineIAPStore& store, const StoreOrder& order) {
        StoreController::Get().purchasePending(order);
        return Json::Parse(store.GetPurchases().front().receipt);
    }
    PaymentOrder AtDesk(const std::string& step, const PaymentRequest& request) {
        std::optional<PaymentAnswer> answer;
        // A missing answer is stored as an empty one, so the wait below ends in that case too and
        // the caller gets an empty order.
        const auto hear = [&](const PaymentAnswer* told) { answer = told ? *told : PaymentAnswer(); };
        PartnerLink::AskAsPlayer<PaymentAnswer>("PaymentDesk/" + step, request, {this, hear});
        EXPECT_TRUE(StepUntil([&] { return answer.has_value(); }));
        return answer->Orders.empty() ? PaymentOrder() : answer->Orders.front();
    }
};

TEST_F(ReceiptsTest, TheServerAcceptsThoseOfEachStore) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Login("veteran");
    constexpr std::array packs{11, 12, 13, 14};
    std::vector<ExpectedProduct> products;
    for (const std::int32_t pack : packs) {
        const std::string product = Storage::GetGrid<IapGSI>()->Get(pack)->ProductId;
        const std::string number = AtDesk("Order", {.ProductId = product, .IapId = pack}).Number;
        EXPECT_EQ(AtDesk("Pay", {.Number = number}).State, PaymentState::Paid);
        products.push_back({product, ProductType::Consumable});
    }
    apple.Initialize(products);
    StoreController::Get().HandleLogin();
    // Only the Apple store was initialized, yet the purchases must also reach the editor store, as
    // all share the controller.
    ASSERT_TRUE(StepUntil([&] { return editor.GetPurchases().size() == packs.size(); }));

    std::size_t next = 0;
    for (const EngineIAPStore* store : std::initializer_list<const EngineIAPStore*>{&apple, &google, &web, &editor}) {
        // Each store takes another pack, the first store the first one and so on. With four packs
        // for four stores, no transaction is sent to the server twice.
        const Purchase& bought = store->GetPurchases()[next++];
        const std::int32_t before = UserController::UserEconomy().Tokens().Count;
        Ask(Operations::BankPurchaseOp,
            {.Receipt = bought.receipt, .TransactionID = bought.transactionId, .IapId = *bought.CapturedIapId});
        EXPECT_GT(UserController::UserEconomy().Tokens().Count, before) << bought.receipt;
    }
}

TEST_F(ReceiptsTest, TheAppStoreSignsItsReceipts) {
    const Json own =
        Receipt(apple, {.productId = "pack", .transactionId = "7", .jwsRepresentation = "signed", .appReceipt = "all"});
    // The signed text becomes the payload, while the receipt of the whole app is kept beside it as
    // the previous one.
    EXPECT_EQ(own["Payload"].AsText(), "signed");
    EXPECT_EQ(own["PreviousPayload"].AsText(), "all");
    EXPECT_EQ(own["TransactionID"].AsText(), "7");
    EXPECT_EQ(own["ReceiptType"].AsText(), "StoreKit2JWS");
    // Older devices have it in the order's own receipt.
    for (const auto& [receipt, payload] : {std::pair{R"({"Payload": "older"})", "older"}, std::pair{"no record", ""}}) {
        // A new store for each case keeps the order of the last case from being the front one. A
        // receipt that isn't JSON gives an empty previous payload and no failure.
        const AppleIAPStore store;
        const Json old = Receipt(store, {.productId = "pack", .receipt = receipt, .jwsRepresentation = "signed"});
        EXPECT_EQ(old["PreviousPayload"].AsText(), payload);
    }
}

TEST_F(ReceiptsTest, TheAppStoreSignatureMayBeMissing) {
    // Without a signature the order's own receipt is passed on, so its field is found at the top
    // level and not inside a payload.
    EXPECT_TRUE(
        Receipt(apple, {.productId = "pack", .transactionId = "7", .receipt = R"({"old": true})"})["old"].AsBool());
}

TEST_F(ReceiptsTest, ReadsNestedGoogleReceipts) {
    const auto wrap = [](const Json::Object& purchase) {
        // The purchase is JSON text inside a text field of JSON that is itself text in the outer
        // receipt, so a reader has to parse three times.
        return Json(Json::Object{{"Payload", Json(Json::Object{{"json", Json(purchase).Dump()}}).Dump()}}).Dump();
    };
    const Json::Object purchase{{"orderId", "GPA.1"}, {"productId", "pack"},    {"purchaseTime", 1000},
                                {"purchaseState", 0}, {"purchaseToken", "abc"}, {"acknowledged", 1}};
    const Json own = Receipt(google, {.productId = "pack", .transactionId = "7", .receipt = wrap(purchase)});
    EXPECT_EQ(own["orderId"].AsText(), "GPA.1");
    EXPECT_EQ(own["purchaseToken"].AsText(), "abc");
    // The time comes in milliseconds and leaves in ticks of 100 nanoseconds: 1000 ms are
    // 10,000,000 ticks after the Unix epoch.
    EXPECT_EQ(own["purchaseTime"].ToText(), std::to_string(DateTime::UnixEpochTicks + 10'000'000));
    EXPECT_EQ(own["purchaseState"].ToText(), "0");
    EXPECT_TRUE(own["acknowledged"].AsBool());

    // Milliseconds are multiplied by 10,000 to get ticks, which the largest 64-bit number can't
    // take without overflow.
    const Json::Object never{{"orderId", "GPA.1"}, {"purchaseTime", std::numeric_limits<std::int64_t>::max()}};
    const Json now = Receipt(google, {.productId = "pack", .transactionId = "7", .receipt = wrap(never)});
    EXPECT_EQ(DateTime{std::stoll(now["purchaseTime"].ToText())}.Year(), DateTime::UtcNow().Year())
        << "an invalid time is replaced";
}

TEST_F(ReceiptsTest, ReadsGoogleReceiptsInTheOldFormat) {
    // The raw string keeps the backslashes, so the quotes arrive escaped behind a prefix and the
    // text isn't JSON as it stands. It has no acknowledged field, which has to read as false.
    const Json own = Receipt(google, {.productId = "pack",
                                      .transactionId = "7",
                                      .receipt = R"(x:{\"orderId\":\"GPA.2\",\"purchaseToken\":\"def\"})"});
    EXPECT_EQ(own["orderId"].AsText(), "GPA.2");
    EXPECT_EQ(own["purchaseToken"].AsText(), "def");
    EXPECT_FALSE(own["acknowledged"].AsBool());
}

}
}
