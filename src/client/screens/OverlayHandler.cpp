/*
 * Keeps a list of overlays and starts, hides, resumes and drops them as screens, popups and the
 * loading animation change. An overlay goes from Queued to Showing, may then alternate between
 * Showing and Interrupted, and leaves the list through OverlayFinished or ClearOverlays. Queueing
 * and finishing lead to ShowNext, which starts what the screen and the other overlays permit.
 * Callbacks may call back into this code, so an overlay's state changes before its callback runs,
 * and loops that run callbacks go over copies of the list.
 */
#include "client/screens/OverlayHandler.h"

#include "base/core/Process.h"
#include "client/disciplines/Screens.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightScreens.h"
#include "client/fights/Screens.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/startup/Screens.h"

#include <algorithm>
#include <memory>

namespace tolvex {

namespace {

constexpr int MostStartedAtOnce = 2;

struct Overlay {
    enum class State : std::uint8_t { Queued, Showing, Interrupted };

    OverlayType type;
    Delegate<> onTrigger;
    Delegate<> onInterrupt;
    Delegate<> onResume;
    Delegate<bool> onUpdate; // called when it is queued again after starting; receives whether it is interrupted
    State state = State::Queued;

    // The state changes first, so that a nested pass started by the callback doesn't find this
    // overlay still queued and trigger it again.
    void Trigger() {
        state = State::Showing;
        onTrigger();
    }
    // Queued and already hidden overlays are left alone, so several pauses in a row, such as a
    // popup over a loading animation, run onInterrupt once.
    void Interrupt() {
        if (state != State::Showing) return;
        state = State::Interrupted;
        onInterrupt();
    }
    void Resume() {
        if (state != State::Interrupted) return;
        state = State::Showing;
        onResume();
    }
};

// Overlays that may already be visible when this one starts. All other types start alone.
bool GoesWith(OverlayType starting, OverlayType shown) {
    using enum OverlayType;
    // The relation works in one direction: OnboardingMessage may start while LENS is visible, but
    // LENS has to wait while OnboardingMessage is visible.
    switch (starting) {
    case OnboardingMessage:
        return shown == LENS || shown == PrestigeProgressionTowardsGym || shown == QuestProgression ||
               shown == VIPProgress;
    case TrainingProgressPopup:
        return shown == LENS || shown == PrestigeProgressionTowardsGym || shown == QuestProgression;
    case ClaimQuestPopup:
        return shown == QuestProgression;
    default:
        return false;
    }
}

// The player watches or prepares a fight, or the game leads on from here by itself: the next screen would cover what a
// notice opens.
bool IsNoDisturbScreen(VekScreen_Type screen) {
    using namespace Screens;
    switch (screen) {
    case LoadingScene:
    case Social_Maintenance:
    case Disciplines_DisciplinesUnlockScreen:
    case Fight_Arena_Fight:
    case Fight_Arena_Versus:
    case Fight_Arena_Breakdown:
    case Fight_Arena_Result:
    case Fight_Gym_Fight:
    case Fight_Gym_Result:
    case Fight_HistoryFightInfo:
    case TeamVsTeam_TVTResultScreen:
    case TeamVsTeam_TVTVersusScreen:
        return true;
    // These pages count only while IsCurrentInfoBundleForFight is true; otherwise notices may
    // appear over them.
    case Fighter_Information:
    case Fighter_Skills:
    case Fighter_Tactics_Tactics:
    case Fighter_History:
        return IsCurrentInfoBundleForFight();
    default:
        return false;
    }
}

// A popup or a loading animation covers the screen.
bool IsScreenCovered() {
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    return (screen && screen->IsShowingLoading()) || PopupSystem::Instance().IsShowingOverlayBlockingPopup();
}

// Only tutorial messages may appear at any time.
bool Disturbs(OverlayType type) {
    return type != OverlayType::OnboardingMessage && OverlayHandler::IsPlayerBusy();
}

// Whether the screen permits this type, regardless of other overlays.
bool IsPermitted(OverlayType type) {
    using enum OverlayType;
    if (Disturbs(type) || IsScreenCovered()) return false;
    // May be null only for OnboardingMessage, whose case doesn't use it. For the other types, a
    // missing screen counts as a busy player, so Disturbs has already ended the check above.
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    switch (type) {
    case OnboardingMessage:
    case QuestProgression:
    case LENS:
    case PrestigeProgressionTowardsGym:
    case VIPProgress:
        return true;
    case ClaimQuestPopup:
    case StoreReviewPopup:
    case TrainingProgressPopup:
        return screen->ScreenType() == Screens::Main;
    case Offers: // not while a highlight shows the player what to press
        return screen->ScreenType() == Screens::Main && !screen->Object().GetComponentInChildren<TutorialHighlight>();
    default:
        Log::e("Not handled the overlay type: " + Enumeration::Name(type));
        return false;
    }
}

struct Overlays : Trackable {
    using Pointer = std::shared_ptr<Overlay>;
    // Shared pointers keep an overlay alive while its own callback runs, even if that callback
    // finishes it and so erases it from this list.
    std::vector<Pointer> all; // sorted by type, highest first; one of each type

    Overlays() {
        PopupSystem& popups = PopupSystem::Instance();
        popups.OnPopupOpened += {this, [](PopupPanel&) { OverlayHandler::PauseOverlays(); }};
        popups.OnPopupClosed += {this, [](PopupPanel&) { OverlayHandler::ResumeShowingOverlays(true); }};
        ScreensManager& screens = ScreensManager::Instance();
        screens.OnShowLoading += {this, [](VekScreen&) { OverlayHandler::PauseOverlays(); }};
        screens.OnHideLoading += {this, [](VekScreen&) { OverlayHandler::ResumeShowingOverlays(true); }};
        screens.currentScreenChanged += {this, [this](VekScreen_Type) {
                                             // Hides what the new screen doesn't tolerate. The way
                                             // back needs no code here: when nothing new can
                                             // start, ShowNext resumes the hidden overlays.
                                             for (const Pointer& one : std::vector(all))
                                                 if (Disturbs(one->type)) one->Interrupt();
                                             ShowNext(0);
                                         }};
        MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, [](const UserInfoUpdatedGM& message) {
                                                                 if (message.IsUserChanged)
                                                                     OverlayHandler::ClearOverlays();
                                                             }});
    }

    Pointer Find(OverlayType type) const {
        const auto found = std::ranges::find(all, type, &Overlay::type);
        return found == all.end() ? nullptr : *found;
    }
    // A temporarily hidden overlay keeps its place.
    bool HasPlaceFor(OverlayType type) const {
        // Visible and hidden overlays both hold their place. TrainingProgressPopup may therefore
        // start beside a hidden QuestProgression, but not beside hidden Offers. A type that has
        // itself started doesn't go with itself and can't start again.
        return std::ranges::all_of(all, [type](const Pointer& other) {
            return other->state == Overlay::State::Queued || GoesWith(type, other->type);
        });
    }
    bool IsAnyShown() const {
        return std::ranges::any_of(all, [](const Pointer& one) { return one->state != Overlay::State::Queued; });
    }

    void ShowNext(int started);
};

Overlays& GetOverlays() {
    return Process::Get<Overlays>();
}

// A callback may queue or finish other overlays, which starts a nested pass.
void Overlays::ShowNext(int started) {
    // `started` counts the overlays triggered by this chain of calls, so one pass starts two at
    // most.
    if (started >= MostStartedAtOnce) return;
    // Collected anew in each call, because the overlay just started may shut out the rest. With
    // QuestProgression (5) and ClaimQuestPopup (1) queued on the main screen, both are ready and
    // QuestProgression starts. The second call finds ClaimQuestPopup still permitted beside it and
    // starts it too.
    std::vector<Pointer> ready;
    for (const Pointer& one : all)
        if (one->state == Overlay::State::Queued && OverlayHandler::MayStart(one->type)) ready.push_back(one);
    if (!ready.empty()) {
        ready.front()->Trigger();
        if (ready.size() > 1) ShowNext(started + 1);
        return;
    }
    // Nothing new could start, so hidden overlays return. The argument must be false: with true,
    // the call would come back here with the same state and never end.
    if (started == 0 && IsAnyShown() && !IsScreenCovered()) OverlayHandler::ResumeShowingOverlays(false);
}

}

void OverlayHandler::Setup() {
    GetOverlays();
}

void OverlayHandler::QueueOverlay(OverlayType type, Delegate<> onTrigger, Delegate<> onInterrupt, Delegate<> onResume,
                                  Delegate<bool> onUpdate) {
    Overlays& overlays = GetOverlays();
    // A type that still waits keeps its first callbacks, and the new ones are dropped. One that
    // has started is told through its stored onUpdate, not through the one passed here.
    if (const auto held = overlays.Find(type)) {
        if (held->state != Overlay::State::Queued) held->onUpdate(held->state == Overlay::State::Interrupted);
        return;
    }
    Log::i("Adding to queue overlay " + Enumeration::Name(type));
    overlays.all.push_back(std::make_shared<Overlay>(
        Overlay{type, std::move(onTrigger), std::move(onInterrupt), std::move(onResume), std::move(onUpdate)}));
    // ShowNext triggers the first ready overlay, so this order lets the highest type start first.
    std::ranges::sort(overlays.all, std::ranges::greater{}, &Overlay::type);
    overlays.ShowNext(0);
}

void OverlayHandler::OverlayFinished(OverlayType type) {
    Overlays& overlays = GetOverlays();
    // The place must be free before the next pass looks for overlays to start. A type that is not
    // in the list ends here, so reporting twice does no harm.
    if (std::erase_if(overlays.all, [type](const auto& one) { return one->type == type; }) == 0) return;
    Log::i("Removing overlay from queue: " + Enumeration::Name(type));
    overlays.ShowNext(0);
}

bool OverlayHandler::MayStart(OverlayType type) {
    return IsPermitted(type) && GetOverlays().HasPlaceFor(type);
}

bool OverlayHandler::IsPlayerBusy() {
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    return !screen || IsNoDisturbScreen(screen->ScreenType());
}

void OverlayHandler::PauseOverlays() {
    // Goes over a copy, because onInterrupt may finish its overlay, and erasing from the list
    // would invalidate a loop over it.
    for (const auto& one : std::vector(GetOverlays().all))
        one->Interrupt();
}

void OverlayHandler::ResumeShowingOverlays(bool showNewOverlays) {
    // Overlays that would disturb on this screen stay interrupted and keep their place until a
    // later call.
    for (const auto& one : std::vector(GetOverlays().all))
        if (!Disturbs(one->type)) one->Resume();
    if (showNewOverlays) GetOverlays().ShowNext(0);
}

void OverlayHandler::ClearOverlays() {
    // Visible overlays must be hidden through onInterrupt first, since their callbacks are gone
    // once the list is empty.
    PauseOverlays();
    Log::i("Overlays clear");
    GetOverlays().all.clear();
}

}
