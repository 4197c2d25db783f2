/*
 * Declares the service that keeps the blocked features and the callers waiting for them.
 */
#pragma once

#include "client/device/features/IDeviceFeatureService.h"
#include "client/foundation/Service.h"
#include "shared/messages/DeviceFeatures.h"

#include <optional>

namespace tolvex {

class DeviceFeatureService : public IDeviceFeatureService, public IServiceBase, public Trackable {
public:
    void Initialise() override {}
    const std::vector<DeviceFeature>& blockedFeatures() const override { return blocked; }
    void DownloadFeatureList(Delegate<> onCompleted) override;
    bool IsFeatureBlocked(DeviceFeature feature) const override;

private:
    void HandleList(const DeviceFeaturesResponseV2& response);
    void HandleFailure(std::optional<int> status);
    void Complete();

    bool downloading = false;
    /* Stays false after a failure, which is what permits another attempt; once true, it is never
       reset. */
    bool downloaded = false;
    std::vector<Delegate<>> onDownloadCompleted;
    /* Written only when a list arrives, so it is empty before that and after failed downloads. */
    std::vector<DeviceFeature> blocked;
};

}
