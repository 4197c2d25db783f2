/*
 * Stores each tutorial as two player preferences, a seen flag and a step number. The flag has
 * three states: missing means never started, false means running, and true means finished. Lessons
 * starts tutorials when features are unlocked and ends the one about disciplines when the player
 * goes elsewhere. The static methods keep no state of their own, so progress survives a restart.
 */
#include "client/quests/FeaturesTutorialController.h"

#include "base/core/Process.h"
#include "client/disciplines/Screens.h"
#include "client/fights/FightHooks.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/ScreensManager.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// Unlocking one of these starts its tutorial at step 1 unless it is already finished. Gladiator
// has a second way to start, in CheckShouldShowGladiatorTutorial.
constexpr std::array StartOnUnlock{Unlocks::GamePlan,    Unlocks::BaseSkills,         Unlocks::Gladiator,
                                   Unlocks::Disciplines, Unlocks::ProfessionalLeague, Unlocks::StreamlineTraining};

std::string StepKey(Unlocks feature) {
    return Constant::PlayerPref::PlayerStepCountInFeatureTutorialPrefix + Enumeration::Name(feature);
}
std::string SeenKey(Unlocks feature) {
    return Constant::PlayerPref::PlayerHasSeenFeatureTutorialPrefix + Enumeration::Name(feature);
}

bool IsUnlocked(Unlocks feature) {
    return UserController::HasUserData() && UserController::UserUnlocks().IsUnlocked(feature);
}

// Opening another screen ends the tutorial about disciplines.
bool IsAllowedScreenForFeature(Unlocks feature, VekScreen_Type screen) {
    using namespace Screens;
    constexpr VekScreen_Type disciplines[]{Main, Disciplines_GachaScreen, Disciplines_DisciplinesUnlockScreen,
                                           Disciplines_DisciplinesCollectionScreen};
    // Other features allow all screens, so HandleScreenOpened can end only the tutorial about
    // disciplines.
    return feature != Unlocks::Disciplines || std::ranges::count(disciplines, screen) != 0;
}

struct Lessons : Trackable {
    Lessons() {
        // The update event for this user may already have passed, so the current user is followed
        // directly.
        if (UserController::HasUserData()) Follow(UserController::CurrentUserData()); // already logged in
        UserController::OnUserUpdated() += {this, &Lessons::Follow};
        ScreensManager::Instance().OnScreenOpened += {this, &Lessons::HandleScreenOpened};
    }

    void Follow(UserData& user) {
        const Delegate<Unlocks, bool> unlocked(this, [](Unlocks feature, bool isUnlocked) {
            if (isUnlocked && std::ranges::count(StartOnUnlock, feature) &&
                !FeaturesTutorialController::IsTutorialFinished(feature))
                FeaturesTutorialController::StartFeatureTutorial(feature);
        });
        // The old subscription is removed before the member is overwritten. Otherwise a second
        // update of the same user would leave two handlers, and one unlock would start the
        // tutorial twice.
        user.UserUnlocks.OnUnlockUpdated -= follower;
        follower = unlocked;
        user.UserUnlocks.OnUnlockUpdated += follower;
    }

    void HandleScreenOpened(VekScreen& screen) {
        if (screen.ScreenType() == Screens::Main) FeaturesTutorialController::CheckShouldShowGladiatorTutorial();
        // The range starts at 2, so a tutorial still on step 1 survives a visit to another screen
        // and can be continued later.
        for (const Unlocks feature : Enumeration::Values<Unlocks>())
            if (!IsAllowedScreenForFeature(feature, screen.ScreenType()) &&
                FeaturesTutorialController::IsFeatureBetweenSteps(feature, 2, INT32_MAX))
                FeaturesTutorialController::MarkFeatureTutorialAsSeen(feature);
    }

    // Kept as a member because removing the subscription needs the delegate that was added.
    Delegate<Unlocks, bool> follower;
};

}

bool FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks feature) {
    // The default is true, so a missing flag counts as seen and a tutorial that was never started
    // isn't shown. IsTutorialFinished uses the opposite default; for a missing flag both return
    // false.
    return IsUnlocked(feature) && !UserPlayerPrefs::GetBool(SeenKey(feature), true);
}

bool FeaturesTutorialController::IsTutorialFinished(Unlocks feature) {
    return IsUnlocked(feature) && UserPlayerPrefs::GetBool(SeenKey(feature), false);
}

int FeaturesTutorialController::GetStepCount(Unlocks feature) {
    return UserPlayerPrefs::GetInt(StepKey(feature));
}

bool FeaturesTutorialController::IsFeatureOnStep(Unlocks feature, int step) {
    // The upper end is exclusive, so step 3 becomes the range from 3 up to but not including 4.
    return IsFeatureBetweenSteps(feature, step, step + 1);
}

bool FeaturesTutorialController::IsFeatureBetweenSteps(Unlocks feature, int min, int max) {
    const int step = GetStepCount(feature);
    return ShouldShowFeatureTutorial(feature) && min <= step && step < max;
}

// Writing false also creates the key, which tells CheckShouldShowGladiatorTutorial that this
// tutorial has been started before.
void FeaturesTutorialController::StartFeatureTutorial(Unlocks feature) {
    UserPlayerPrefs::SetBool(SeenKey(feature), false);
    UserPlayerPrefs::SetInt(StepKey(feature), 1);
}

// Repeating the call does no harm: the first one moves from step 3 to 4, and a second one with
// `fromStep` 3 returns false.
bool FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(Unlocks feature, int fromStep) {
    return IsFeatureOnStep(feature, fromStep) && ProceedToStepOnFeature(feature, fromStep + 1);
}

bool FeaturesTutorialController::ProceedToStepOnFeature(Unlocks feature, int newStep) {
    // From step 5, a new step of 7 is accepted and skips 6, while 5 or 4 is refused.
    if (!ShouldShowFeatureTutorial(feature) || GetStepCount(feature) >= newStep) return false;
    UserPlayerPrefs::SetInt(StepKey(feature), newStep);
    return true;
}

// Leaves the step number stored. The questions about steps still return false, because they check
// the seen flag too.
void FeaturesTutorialController::MarkFeatureTutorialAsSeen(Unlocks feature) {
    UserPlayerPrefs::SetBool(SeenKey(feature), true);
}

// When the game closes, the manager of the screens is hidden or destroyed before they are.
void FeaturesTutorialController::LeaveFeatureTutorial(Unlocks feature) {
    const auto* const screens = ScreensManager::TryInstance();
    if (screens && screens->Object().ActiveSelf()) MarkFeatureTutorialAsSeen(feature);
}

void FeaturesTutorialController::CheckShouldShowGladiatorTutorial() {
    constexpr Unlocks feature = Unlocks::Gladiator;
    // An existing key, whatever its value, means that the tutorial was started or finished on this
    // device, so it isn't started again.
    if (!IsUnlocked(feature) || UserPlayerPrefs::HasKey(SeenKey(feature))) return;
    const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(feature);
    const auto completed = chapter ? ManagerJourneyController::GetChapterCompletionDate(*chapter) : std::nullopt;
    // Starts only if the chapter was completed before the unlock: completed at 10:00 and unlocked
    // at 10:01 qualifies, unlocked at 9:00 or at the same moment does not.
    if (completed && *completed < *UserController::UserUnlocks().GetUnlockedTime(feature))
        StartFeatureTutorial(feature);
}

// Creating the object is enough, because its constructor subscribes to the events.
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Lessons>(); });
FILL_HOOK(IsBeingTaught, &FeaturesTutorialController::ShouldShowFeatureTutorial);

}
