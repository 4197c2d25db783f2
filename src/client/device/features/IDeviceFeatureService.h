#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/DeviceFeature.h"

#include <vector>

namespace tolvex {

// Features that are disabled on this device because the server knows that they cause problems there.
class IDeviceFeatureService {
public:
    virtual ~IDeviceFeatureService() = default;
    virtual const std::vector<DeviceFeature>& blockedFeatures() const = 0;
    // Always calls back. Without a list every feature is allowed.
    virtual void DownloadFeatureList(Delegate<> onCompleted) = 0;
    virtual bool IsFeatureBlocked(DeviceFeature feature) const = 0;
};

}
