#pragma once

#include "base/core/Event.h"
#include "client/player/UserABTests.h"

#include <string>
#include <string_view>

namespace tolvex {

// Applies the variants of the static data for the player's cohorts, and removes them for the next player.
class CohortsABTestingController {
public:
    // Called at the start of the game, and again when developers change the source of the cohorts.
    static void Init();

    // Raised when the rows of static data that cohorts may change are new: read them again.
    static Event<>& OnCohortsApplied();
    // Raised when the server has adopted other groups, which may change the prices.
    static Event<>& OnServerAdoptedCohorts();
    // At once if cohorts were applied already, otherwise when they first are.
    static void RunAfterCohortsOverrideApply(const Delegate<>& action);

    // Call this after something that affects tests: new revenue of advertisements, or a purchase.
    static void ApplyEcpmCohorts(bool shouldSyncWithServer);
    static void SyncCohortsToServerIfNeeded();

    // A template may have a variant for a group of players: "_variantB".
    static std::string GetTemplateVariantSuffix(std::string_view templateName);

    static bool IsDisplayArenaProgressionTestActive() { return UserABTests::DisplayArenaProgressionTest.IsActive(); }
    static bool IsNewRecruitingFlowTestActive() { return UserABTests::NewRecruitingFlowTest.IsActive(); }
    static bool IsIndividualOffersActive() { return UserABTests::IndividualPackageTest.IsActive(); }
    static bool IsMorviskSurveyActive() { return UserABTests::MorviskSurveyTest.IsActive(); }
    static bool IsAdsWatchingIncentiveTestActive() { return UserABTests::AdsWatchingIncentiveTest.IsActive(); }
    static bool IsAdPerkTestActive() { return UserABTests::AdPerkTest.IsActive(); }
    static bool IsKeyPackBreakdownTestActive() { return UserABTests::KeyPackBreakdownTest.IsActive(); }
    static bool IsRewardedInterstitialTestActive() { return UserABTests::RewardedInterstitialTest.IsActive(); }
};

}
