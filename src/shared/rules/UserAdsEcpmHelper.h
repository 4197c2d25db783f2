#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace tolvex {

// Groups players by what the advertisements shown to them earn per thousand views.
class UserAdsEcpmHelper {
public:
    static constexpr std::int32_t iapPayerCohortId = 2147483647;

    // Players who pay are a group of their own; without a sample there is none.
    static std::optional<std::int32_t> GetUserCohort(bool hasAnyRealPurchase, std::span<const float> trackedEcpms);
    static bool IsLowEcpmCohort(std::optional<std::int32_t> cohort);
    static bool IsInAdMonTrackGroup(bool hasAnyRealPurchase, std::span<const float> trackedEcpms);
    // The test of the first offer's price is for every group, the others for those that earn little.
    static bool IsCohortFeatureEnabled(std::string_view abTestFeatureName, bool hasAnyRealPurchase,
                                       std::span<const float> trackedEcpms);
    static std::optional<float> Average(std::span<const float> ecpms);
};

}
