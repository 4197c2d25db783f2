/*
 * Checks the download of the list of blocked features. One test uses a server to see that failures
 * are survived and retried; the other uses a network service that answers at once, to check the
 * effect of the list and the device data sent with the request.
 */
#include "client/device/features/DeviceFeatureService.h"

#include "base/core/Json.h"
#include "support/HeldNetwork.h"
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
    // Both callers have to be told that the download is over, even though the server refuses one
    // request.
    Download();
    ASSERT_TRUE(StepUntil([&] { return completed == 2; }));
    EXPECT_TRUE(features.blockedFeatures().empty());
    Download();
    ASSERT_TRUE(StepUntil([&] { return completed == 3; }));
    Download();
    EXPECT_EQ(completed, 4) << "an existing list is used at once";
}

struct ListingNetwork : HeldNetwork {
    DeviceFeaturesResponseV2 list;
    ClientDeviceInfoRequestV2DTO asked;

    void GetFeatures(const ClientDeviceInfoRequestV2DTO& device, Delegate<const DeviceFeaturesResponseV2&> onSuccess,
                     Delegate<std::optional<int>>) override {
        asked = device;
        // Answers within the call, so the test needn't step the world.
        onSuccess(list);
    }
    void Initialise() override {
        // Features may be given by number or by name, and the reader has to accept both in one
        // list.
        list = FromJson<DeviceFeaturesResponseV2>(Json::Parse(R"({"BlockedFeatures": [8, "Zendesk"]})"));
    }
};

TEST(BlockedFeaturesTest, FeaturesBlockedByTheServerStayOff) {
    const World world;
    Service::RegisterService<INetworkService>().ServiceClass<ListingNetwork>().Register();
    DeviceFeatureService features;
    // Asked before the download, so that the change afterwards can be put down to the list.
    EXPECT_FALSE(features.IsFeatureBlocked(DeviceFeature::Zendesk));
    features.DownloadFeatureList({});
    EXPECT_TRUE(features.IsFeatureBlocked(DeviceFeature::Zendesk));
    EXPECT_TRUE(features.IsFeatureBlocked(DeviceFeature::Advertisements));
    EXPECT_FALSE(features.IsFeatureBlocked(DeviceFeature::Firebase));
    // The cast is valid because ListingNetwork was registered for this interface above.
    const auto& asked = static_cast<ListingNetwork&>(Service::Get<INetworkService>()).asked;
    EXPECT_EQ(asked.Branch, Branch::Live);
    EXPECT_EQ(asked.ClientVersion.MajorVersion, 1);
    EXPECT_NE(asked.OperatingSystem, "");
    EXPECT_NE(asked.DeviceModel, "");
}

}
}
