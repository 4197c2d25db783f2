#include "base/core/DeviceClock.h"
#include "base/engine/World.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/shop/ValidationHandler.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Shop.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

// Its responses are what the test says.
struct ListeningNetwork : INetworkService, IServiceBase {
    std::vector<std::string> transactions;
    std::optional<OperationCall> last;

    void Initialise() override {}
    void GetFeatures(const ClientDeviceInfoRequestV2DTO&, Delegate<const DeviceFeaturesResponseV2&>,
                     Delegate<std::optional<int>>) override {}
    void Connect() override {}
    void Disconnect() override {}
    std::int64_t AverageOperationMilliseconds() const override { return 0; }
    std::int64_t LastOperationMilliseconds() const override { return 0; }
    float LoadingStorageProgress() const override { return 0; }
    std::string GetActiveUri() const override { return ""; }
    void Send(OperationCall call) override {
        transactions.push_back(ServerOperationMapper::Get<PurchaseRequest>(call.writeRequest()).TransactionID);
        last = std::move(call);
    }
    void Fail(CustomErrorCode code) const { last->onFail(static_cast<std::int16_t>(code)); }
    void Answer() const { last->onSettled(); }
};

struct CreditDealTest : testing::Test, Trackable {
    World world;
    ~CreditDealTest() override { DeviceClock::Release(); }
};

// The server takes the price once for each transaction id.
TEST_F(CreditDealTest, AllTriesOfAPurchaseHaveOneTransactionId) {
    DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
    Service::RegisterService<INetworkService>().ServiceClass<ListeningNetwork>().Register();
    auto& network = static_cast<ListeningNetwork&>(Service::Get<INetworkService>());
    ValidationHandler shop(nullptr);
    int bought = 0;
    const auto press = [&] {
        constexpr std::int32_t deal = 27;
        shop.ValidateFreeProduct(deal, {this, [&] { ++bought; }}, {});
        return network.transactions.back();
    };
    const std::string first = press();
    for (int tries = 0; tries < 2; ++tries) {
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
    network.Fail(CustomErrorCode::AlreadyDone);
    DeviceClock::Advance(TimeSpan::FromSeconds(1));
    EXPECT_NE(press(), second) << "the player knows that it worked";
}

}
}
