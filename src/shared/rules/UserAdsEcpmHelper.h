#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace tolvex {

// Groups players by the average ad revenue per thousand views.
class UserAdsEcpmHelper {
public:
    static constexpr std::int32_t iapPayerCohortId = 2147483647;

    // Paying players have their own group; without any samples, there is none.
    static std::optional<std::int32_t> GetUserCohort(bool hasAnyRealPurchase, std::span<const float> trackedEcpms);
    static bool IsLowEcpmCohort(std::optional<std::int32_t> cohort);
    static bool IsInAdMonTrackGroup(bool hasAnyRealPurchase, std::span<const float> trackedEcpms);
    // The price test of the first offer includes all groups, other tests only those with low revenue.
    static bool IsCohortFeatureEnabled(std::string_view abTestFeatureName, bool hasAnyRealPurchase,
                                       std::span<const float> trackedEcpms);
    static std::optional<float> Average(std::span<const float> ecpms);
    // Keeps the newest ones, so that the game and the server find the same average.
    static void AddSample(std::vector<float>& ecpms, float ecpm);
};

}
