#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace tolvex {

// The revenue per thousand views of the advertisements that this player was shown.
class UserAdsEcpm {
public:
    static constexpr std::size_t initialEcpmSamplesRequired = 3;

    // A value that developers set on the device replaces the measured ones.
    std::vector<float> GetTrackedEcpm() const;
    std::optional<float> AverageEcpm() const;

    void UpdateFromServer(std::span<const float> samples);
    void AddTrackedEcpm(float ecpm);

    bool ShouldLoadAdsSamplesForEcpm() const;
    // The action loads one advertisement to find out its revenue.
    void SetAdsLoadCallback(Delegate<> action) { preloadEcpmSampleAd = std::move(action); }
    void TryStartInitialEcpmCollection() const;

private:
    std::vector<float> trackedEcpms;
    Delegate<> preloadEcpmSampleAd;
};

}
