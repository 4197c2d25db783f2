/*
 * Decides whether a player takes part in a test, and builds the text that names their variant. The
 * group comes from UserCohort, which calls GetCohortNameToApply in turn when it collects the
 * groups to send. Tests that depend on ad revenue also look at the player's purchases and tracked
 * samples.
 */
#include "client/player/UserAbTest.h"

#include "base/core/Log.h"
#include "client/player/UserABTests.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/UserAdsEcpmHelper.h"

namespace tolvex {

std::string UserAbTest::Name() const {
    return UserABTests::BuildCohortName(suffix);
}

std::string UserAbTest::GetTestValue() const {
    return UserController::UserCohort().GetTestValue(Name());
}

bool UserAbTest::IsActive() const {
    if (ConfigType && !ConfigHelper::GetBool(*ConfigType)) return false;
    if (IsEcpmTest && !IsEcpmFeatureActive()) return false;
    return IsAnyRunning();
}

bool UserAbTest::ShouldDeactivateForPurchases() const {
    return DeactivateOnPurchasingAny && UserController::UserPurchases().HasAnyPurchase();
}

bool UserAbTest::IsEcpmFeatureActive() const {
    // UserAdsEcpm() is null and UserPurchases() throws before the login, so this check must stay
    // ahead of both.
    if (!IsEcpmTest || !UserController::HasUserData()) return false;
    if (ConfigType && !ConfigHelper::GetBool(*ConfigType)) return false;
    return UserAdsEcpmHelper::IsCohortFeatureEnabled(Name(), ShouldDeactivateForPurchases(),
                                                     UserController::UserAdsEcpm()->GetTrackedEcpm());
}

std::string UserAbTest::GetEcpmCohortSendValue() const {
    const auto cohort = UserAdsEcpmHelper::GetUserCohort(ShouldDeactivateForPurchases(),
                                                         UserController::UserAdsEcpm()->GetTrackedEcpm());
    // Cohort number 2 gives "ecpm2".
    return cohort ? "ecpm" + std::to_string(*cohort) : "";
}

std::string UserAbTest::GetCohortNameToApply() const {
    const std::string group = GetTestValue();
    if (group.empty() || (IsEcpmTest && !IsEcpmFeatureActive())) return {};
    // The name "ab_x_test" with group "B" gives "ab_x_test_B". When revenue selects the variant,
    // the ending is "ecpm2" instead.
    return Name() + "_" + (UsesEcpmCohortStorage ? GetEcpmCohortSendValue() : group);
}

}
