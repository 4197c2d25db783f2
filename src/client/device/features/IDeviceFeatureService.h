#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/DeviceFeature.h"

#include <vector>

namespace tolvex {

// Which features must stay off on this device, because the server knows that they misbehave there.
class IDeviceFeatureService {
public:
    virtual ~IDeviceFeatureService() = default;
    virtual const std::vector<DeviceFeature>& blockedFeatures() const = 0;
    // Calls back whether or not the list could be had; without one every feature is allowed.
    virtual void DownloadFeatureList(Delegate<> onCompleted) = 0;
    virtual bool IsFeatureBlocked(DeviceFeature feature) const = 0;
};

}
