#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace tolvex {

// What the advertisements earned, for a thousand views, that this player was shown.
class UserAdsEcpm {
public:
    static constexpr std::size_t initialEcpmSamplesRequired = 3;

    // What developers set on the device goes before what was measured.
    std::vector<float> GetTrackedEcpm() const;
    std::optional<float> AverageEcpm() const;

    void UpdateFromServer(std::span<const float> samples);
    void AddTrackedEcpm(float ecpm);

    bool ShouldLoadAdsSamplesForEcpm() const;
    // Loads one advertisement to learn what it earns.
    void SetAdsLoadCallback(Delegate<> action) { preloadEcpmSampleAd = std::move(action); }
    void TryStartInitialEcpmCollection() const;

private:
    std::vector<float> trackedEcpms;
    Delegate<> preloadEcpmSampleAd;
};

}
