/*
 * Keeps the revenue samples of the player's advertisements and has the cohorts applied again
 * whenever the samples change. The average and the cohort are calculated from GetTrackedEcpm, so
 * an enabled override hides the measured samples without erasing them.
 */
#include "client/player/UserAdsEcpm.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserAdsEcpmOverride.h"
#include "client/player/UserController.h"
#include "client/player/UserPurchases.h"
#include "shared/rules/UserAdsEcpmHelper.h"

namespace tolvex {

std::vector<float> UserAdsEcpm::GetTrackedEcpm() const {
    if (!UserAdsEcpmOverride::IsEnabled()) return trackedEcpms;
    const auto value = UserAdsEcpmOverride::GetOverrideAverageEcpm();
    // An enabled override without a usable value gives an empty list, not the measured samples.
    return value ? std::vector{*value} : std::vector<float>();
}

std::optional<float> UserAdsEcpm::AverageEcpm() const {
    return UserAdsEcpmHelper::Average(GetTrackedEcpm());
}

void UserAdsEcpm::UpdateFromServer(std::span<const float> samples) {
    // Replaces the samples that AddTrackedEcpm has collected so far.
    trackedEcpms.assign(samples.begin(), samples.end());
    const auto cohort =
        UserAdsEcpmHelper::GetUserCohort(UserController::UserPurchases().HasAnyPurchase(), GetTrackedEcpm());
    Log::i(Format("Updated user ECPM cohort with server values. Count: {0}, AverageEcpm: {1}, UserCohort: {2}",
                  trackedEcpms.size(), AverageEcpm(), cohort));
    CohortsABTestingController::ApplyEcpmCohorts(false);
}

void UserAdsEcpm::AddTrackedEcpm(float ecpm) {
    UserAdsEcpmHelper::AddSample(trackedEcpms, ecpm);
    CohortsABTestingController::ApplyEcpmCohorts(true);
}

bool UserAdsEcpm::ShouldLoadAdsSamplesForEcpm() const {
    // With 2 measured samples another advertisement is wanted, with 3 none.
    return !UserAdsEcpmOverride::IsEnabled() && trackedEcpms.size() < initialEcpmSamplesRequired;
}

void UserAdsEcpm::TryStartInitialEcpmCollection() const {
    if (ShouldLoadAdsSamplesForEcpm()) preloadEcpmSampleAd();
}

}
