/*
 * Looks a feature up in the list of blocked ones, one entry after another.
 */
#pragma once

#include "client/foundation/VekServiceRegistar.h"

#include <algorithm>

namespace tolvex {

inline bool IsDeviceFeatureBlocked(DeviceFeature feature) {
    const auto blocked = BlockedDeviceFeatures();
    return std::ranges::find(blocked, feature) != blocked.end();
}

}
