#include "client/device/features/DeviceFeatureService.h"

#include "client/link/INetworkService.h"
#include "support/ServedWorld.h"

namespace tolvex {
namespace {

struct DeviceFeatureServiceTest : ServedWorld {
    DeviceFeatureService features;
    int completed = 0;

    void Download() {
        features.DownloadFeatureList({this, [this] { ++completed; }});
    }
};

TEST_F(DeviceFeatureServiceTest, StartsWithoutAListAndTriesAgain) {
    Pull(R"({"path": "GetFeatureList", "status": 404, "times": 1})");
    Download();
    Download();
    ASSERT_TRUE(StepUntil([&] { return completed == 2; }));
    EXPECT_TRUE(features.blockedFeatures().empty());
    Download();
    ASSERT_TRUE(StepUntil([&] { return completed == 3; }));
    Download();
    EXPECT_EQ(completed, 4) << "an existing list is used at once";
}

struct NetworkWithList : INetworkService {
    DeviceFeaturesResponseV2 list;
    ClientDeviceInfoRequestV2DTO asked;

    void GetFeatures(const ClientDeviceInfoRequestV2DTO& device, Delegate<const DeviceFeaturesResponseV2&> onSuccess,
                     Delegate<std::optional<int>>) override {
        asked = device;
        onSuccess(list);
    }
    void Connect() override {}
    void Disconnect() override {}
    std::int64_t AverageOperationMilliseconds() const override { return 0; }
    std::int64_t LastOperationMilliseconds() const override { return 0; }
    float LoadingStorageProgress() const override { return 0; }
    std::string GetActiveUri() const override { return ""; }
    void Send(OperationCall) override {}
};

struct ListingNetwork : NetworkWithList, IServiceBase {
    void Initialise() override { list.BlockedFeatures = {DeviceFeature::Advertisements, DeviceFeature::Zendesk}; }
};

TEST(BlockedFeaturesTest, FeaturesBlockedByTheServerStayOff) {
    const World world;
    Service::RegisterService<INetworkService>().ServiceClass<ListingNetwork>().Register();
    DeviceFeatureService features;
    EXPECT_FALSE(features.IsFeatureBlocked(DeviceFeature::Zendesk));
    features.DownloadFeatureList({});
    EXPECT_TRUE(features.IsFeatureBlocked(DeviceFeature::Zendesk));
    EXPECT_TRUE(features.IsFeatureBlocked(DeviceFeature::Advertisements));
    EXPECT_FALSE(features.IsFeatureBlocked(DeviceFeature::Firebase));
    const auto& asked = static_cast<ListingNetwork&>(Service::Get<INetworkService>()).asked;
    EXPECT_EQ(asked.Branch, Branch::Live);
    EXPECT_EQ(asked.ClientVersion.MajorVersion, 1);
    EXPECT_NE(asked.OperatingSystem, "");
    EXPECT_NE(asked.DeviceModel, "");
}

}
}
