/*
 * Contains two automatic scenarios, driven by an Update call per frame: one logs the loading steps
 * until loading is done, the other taps its way through the tutorial. Each ends itself with
 * CompleteTest. While loading, a VekScreensListener also reports and closes message popups.
 */
#include "client/devtools/scenarios/Scenarios.h"

#include "base/engine/World.h"
#include "client/devtools/views/Driver.h"
#include "client/hub/TutorialManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

constexpr float SecondsToRead = 1.5F;
constexpr float SecondsBetweenTaps = 0.6F;

float FrameTime() {
    return static_cast<float>(World::Current().GetTime().Delta());
}

}

// Returns the text only in the frame in which the popup changes. Afterwards the timer runs down,
// and a popup that stays open is clicked again every 1.5 seconds.
std::optional<std::string> VekScreensListener::Update() {
    MessagePopup* const popup = PopupSystem::Instance().CurrentOpenPopup();
    if (popup != shown.Get()) {
        shown = popup;
        closingTime = SecondsToRead;
        if (popup) return popup->Configuration().Text;
    }
    if (!popup || (closingTime -= FrameTime()) >= 0) return std::nullopt;
    closingTime = SecondsToRead;
    popup->OnOkayClicked();
    // A popup still open after the okay click gets a confirm click as well.
    if (popup->IsActive()) popup->OnConfirmClicked();
    return std::nullopt;
}

void ConnectionTest::Update() {
    if (const auto message = screensListener.Update()) WriteLogString("Popup raised with message: " + *message);
    const LoadingStep step = LoadingManager::Instance().CurrentLoadingState();
    if (step == currentStep) return;
    currentStep = step;
    WriteLogString("LoadingStep: " + Enumeration::Name(step));
    if (step == LoadingStep::doneLoading) CompleteTest();
}

void TutorialTest::Update() {
    // The first tap waits two seconds, later ones 0.6 seconds each.
    if ((waitingTime -= FrameTime()) >= 0) return;
    waitingTime = SecondsBetweenTaps;
    const ScreensManager& screens = ScreensManager::Instance();
    if (TutorialManager::HasTutorialPassed() && screens.CurrentScreenTypeIs(Screens::Main)) return CompleteTest();
    // The skip button of a film appears after a tap.
    const SceneObject* const film = Driver::Find("TutorialCinematic");
    const SceneObject* const skip = Driver::Find("skipButton");
    // std::exchange gives the old value, at first false, so the first tap goes to the film, the
    // second to the button, and so on in turn.
    if (film && skip) return Tap(*(std::exchange(asksToSkip, !asksToSkip) ? skip : film));
    const auto lit = Driver::Lit();
    // The tutorial continues only after the player has chosen a name.
    const SceneObject* const suggest = Driver::Find("suggest");
    if (lit.empty() && suggest) return Tap(*suggest);
    if (!lit.empty()) Tap(*lit.front());
}

void TutorialTest::Tap(const SceneObject& object) {
    WriteLogString("Tap on " + object.Name());
    Driver::Tap(object);
}

}
