/*
 * Fetches the list of blocked features once and answers queries from the held copy. Callers that
 * arrive during the download share one request, and both outcomes end in Complete, which releases
 * them. Until a list has arrived nothing is blocked.
 */
#include "client/device/features/DeviceFeatureService.h"

#include "base/core/CallAll.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/INetworkService.h"

#include <algorithm>
#include <utility>

namespace tolvex {

OFFER_SERVICE(IDeviceFeatureService, DeviceFeatureService);

FILL_HOOK(BlockedDeviceFeatures, [] {
    // The hook may be asked while no service is available; it then reports no blocked features.
    const auto* const features = Service::TryGet<IDeviceFeatureService>();
    return features ? features->blockedFeatures() : std::vector<DeviceFeature>();
});

namespace {

ClientDeviceInfoRequestV2DTO DescribeDevice() {
    const Application& application = Application::Get();
    return {.OperatingSystem = application.systemText,
            .DeviceModel = application.deviceModel,
            .Branch = Branch::Live, // for every server environment
            .ClientVersion = {.MajorVersion = ApplicationInfo::MajorVersion(),
                              .MinorVersion = ApplicationInfo::MinorVersion(),
                              .PatchVersion = ApplicationInfo::PatchVersion(),
                              .BuildNumber = ApplicationInfo::BuildNumber()},
            .GooglePlayStoreAvailable = false}; // this platform has no such store
}

}

void DeviceFeatureService::DownloadFeatureList(Delegate<> onCompleted) {
    // With the list at hand the callback runs before this method returns; otherwise it waits in
    // the queue.
    if (downloaded) return onCompleted();
    onDownloadCompleted.push_back(std::move(onCompleted));
    // The callback is queued before this check, so a caller that finds a download under way is
    // still served by it.
    if (std::exchange(downloading, true)) return;
    Service::Get<INetworkService>().GetFeatures(DescribeDevice(), {this, &DeviceFeatureService::HandleList},
                                                {this, &DeviceFeatureService::HandleFailure});
}

bool DeviceFeatureService::IsFeatureBlocked(DeviceFeature feature) const {
    return std::ranges::find(blocked, feature) != blocked.end();
}

void DeviceFeatureService::HandleList(const DeviceFeaturesResponseV2& response) {
    blocked.assign(response.BlockedFeatures.begin(), response.BlockedFeatures.end());
    // Set before Complete, so a callback that asks again is answered at once instead of starting
    // another download.
    downloaded = true;
    std::vector<std::string> names;
    for (const DeviceFeature feature : blocked)
        names.push_back(Enumeration::Name(feature));
    Log::i("Blocked Features: " + Text::Join(names, ", "));
    Complete();
}

void DeviceFeatureService::HandleFailure(std::optional<int> status) {
    Log::w("Unable to download feature list due to bad response: " + (status ? std::to_string(*status) : "no answer"));
    Complete();
}

// If the list couldn't be loaded, the next call requests it again.
void DeviceFeatureService::Complete() {
    downloading = false;
    // The flag is cleared and the queue emptied before the callbacks run. After a failure, a
    // callback may therefore call DownloadFeatureList again and gets a new request and a new
    // queue.
    CallAll(std::exchange(onDownloadCompleted, {}));
}

}
