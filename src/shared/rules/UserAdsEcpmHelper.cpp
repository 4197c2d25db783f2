/*
 * Sorts users into cohorts by the average of their tracked ad values, and uses the cohort to
 * decide on tracking and features. The caller owns the list of samples: AddSample maintains it,
 * and the other functions only read it. A real purchase overrides the average.
 */
#include "shared/rules/UserAdsEcpmHelper.h"

#include "shared/data/Storage.h"
#include "shared/tables/AdsUserCohortsGSI.h"

#include <numeric>

namespace tolvex {

// No samples give no average, which differs from an average of 0.
std::optional<float> UserAdsEcpmHelper::Average(std::span<const float> ecpms) {
    if (ecpms.empty()) return std::nullopt;
    return static_cast<float>(std::accumulate(ecpms.begin(), ecpms.end(), 0.0) / static_cast<double>(ecpms.size()));
}

void UserAdsEcpmHelper::AddSample(std::vector<float>& ecpms, float ecpm) {
    constexpr std::size_t most = 50;
    ecpms.push_back(ecpm);
    // Drops the oldest sample, so the average follows the latest 50.
    if (ecpms.size() > most) ecpms.erase(ecpms.begin());
}

std::optional<std::int32_t> UserAdsEcpmHelper::GetUserCohort(bool hasAnyRealPurchase,
                                                             std::span<const float> trackedEcpms) {
    if (hasAnyRealPurchase) return iapPayerCohortId;
    const auto average = Average(trackedEcpms);
    if (!average) return std::nullopt;
    const std::int16_t cohort = Storage::GetGrid<AdsUserCohortsGSI>()->GetCohortId(*average);
    // An id of 0 or less counts as no cohort.
    return cohort > 0 ? std::optional<std::int32_t>(cohort) : std::nullopt;
}

bool UserAdsEcpmHelper::IsLowEcpmCohort(std::optional<std::int32_t> cohort) {
    // A user without a cohort is not in a low one.
    return cohort && *cohort < 3;
}

bool UserAdsEcpmHelper::IsInAdMonTrackGroup(bool hasAnyRealPurchase, std::span<const float> trackedEcpms) {
    return IsLowEcpmCohort(GetUserCohort(hasAnyRealPurchase, trackedEcpms));
}

bool UserAdsEcpmHelper::IsCohortFeatureEnabled(std::string_view abTestFeatureName, bool hasAnyRealPurchase,
                                               std::span<const float> trackedEcpms) {
    const auto cohort = GetUserCohort(hasAnyRealPurchase, trackedEcpms);
    if (!cohort || *cohort == iapPayerCohortId) return false;
    // Features with this text in their name are on for every cohort that gets this far, others
    // only for the low ones.
    return abTestFeatureName.find("ab_first_offer_price_scaling_test") != std::string_view::npos ||
           IsLowEcpmCohort(cohort);
}

}
