#pragma once

#include "client/player/UserAbTest.h"

#include <span>

namespace tolvex {

// The A/B tests that this version of the game supports.
class UserABTests {
public:
    static const UserAbTest PriceTaxonomyTest;
    static const UserAbTest DisplayArenaProgressionTest;
    static const UserAbTest NewRecruitingFlowTest;
    static const UserAbTest IndividualPackageTest;
    static const UserAbTest MorviskSurveyTest;
    static const UserAbTest FirstOfferPriceScalingTest;
    static const UserAbTest AdsWatchingIncentiveTest;
    static const UserAbTest AdPerkTest;
    static const UserAbTest KeyPackBreakdownTest;
    static const UserAbTest FlyingObjectsTest;
    static const UserAbTest RewardedInterstitialTest;

    static std::span<const UserAbTest* const> AllTests();
    // Null for an unknown name; letter case doesn't matter.
    static const UserAbTest* GetTest(std::string_view name);
    // "ab_" and the suffix.
    static std::string BuildCohortName(std::string_view suffix);
};

}
