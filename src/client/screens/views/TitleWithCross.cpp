/*
 * Runs the bar that the screens of a bundle share, in one of three modes: close buttons, a timed
 * action or an untimed one. The last two go through ShowTimerAndReady, and a timed one is polled
 * by CheckCountdown until the time is up or Ready cancels it; hasEnded records either end. Back,
 * cross and ready each pass through Ask, so that an optional check can hold the action back or
 * continue it later. Back and cross then also ask the ScreensManager before they leave.
 */
#include "client/screens/views/TitleWithCross.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/Tween.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/visit/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/FightCountdown.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

namespace {

constexpr double BackCoolDown = 0.5;
constexpr double SecondsBetweenChecks = 0.2;

// The screen below has its own back button in the same place, so a double press must not reach it.
struct LastBack {
    // Kept per process rather than in the bar, because the screen below may belong to another bar.
    double ignoresUntil = 0;
};

double Now() {
    return World::Current().GetTime().Now();
}

// Accepts a missing object, such as a price item that hasn't been created yet.
void SetActive(const Ref<SceneObject>& object, bool active) {
    if (object) object->SetActive(active);
}

}

DESCRIBE(TitleWithCross, Component) {
    FIELDS(crossButton, backButton, titleModeObject, title, currencyPriceAnchor, timerAndReadyButtonParent, timerPanel,
           timer, readyButton, readyButtonLoading);
    HANDLERS(InterruptTimer, OnCrossClose, OnBackButton);
}

// Modes

void TitleWithCross::SetCloseButtonMode() {
    // A check left over from a countdown would still call timeEndCallback in this mode.
    CancelCall({this, &TitleWithCross::CheckCountdown});
    allowsGoingBack = true;
    SetActive(crossButton, true);
    SetBackButton();
    SetActive(timerAndReadyButtonParent, false);
    SetActive(timerPanel, false);
    SetActive(titleModeObject, true);
    SetCurrencyState(false);
}

// Common start of both action modes. Callers set allowsGoingBack before it, because SetBackButton
// reads it, and the callbacks, because the first check is due at once and may find the time
// already up.
void TitleWithCross::ShowTimerAndReady(const std::string& readyButtonText, std::optional<DateTime> expireDate) {
    const Delegate<> check(this, &TitleWithCross::CheckCountdown);
    CancelCall(check);
    countdownEnd = expireDate;
    hasEnded = false;
    scene = &World::Current().ActiveScene();
    if (expireDate) CallRepeatedly(check, 0, SecondsBetweenChecks);
    // The label is found even while the button is hidden.
    readyButton->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(Text::IsBlank(readyButtonText) ? Texts::Get("Game/Common/ready") : readyButtonText);
    SetActive(timerAndReadyButtonParent, true);
    SetActive(timerPanel, expireDate.has_value()); // also shows a time that has already passed
    SetReadyButtonLoadingVisible(false);
    SetActive(crossButton, false);
    SetBackButton();
    SetCurrencyState(false);
}

void TitleWithCross::SetTimerActionMode(DateTime expireDate, const std::string& what, const TimeEndCallback& callback,
                                        const Check& check, const TimerActionOptions& options) {
    announcesFight = options.makeCountdownAction;
    allowsGoingBack = options.allowsGoingBack;
    timeEndCallback = callback;
    readyCheck = check;
    ShowTimerAndReady(options.readyButtonText, expireDate);
    // ShowTimerAndReady leaves the visibility of the ready button as it was, so it is set for each
    // mode.
    SetReadyButtonVisible(options.allowReadyButton);
    timer->StartupNewCountdown(ServerDateTime(expireDate), what);
}

void TitleWithCross::SetUntimedActionMode(const TimeEndCallback& readyCallback, const Check& check,
                                          const std::string& readyButtonText) {
    allowsGoingBack = true;
    timeEndCallback = readyCallback;
    readyCheck = check;
    ShowTimerAndReady(readyButtonText, {});
    SetReadyButtonVisible(true);
}

// Also runs while other screens cover this one.
void TitleWithCross::CheckCountdown() {
    // Open popups would close without an answer: a video would lose its reward, and a purchase would be declined.
    if (PopupSystem::Instance().IsShowingPopup()) return;
    ScreensManager& screens = ScreensManager::Instance();
    const bool isCovered = !Object().ActiveInHierarchy();
    // During a fight or a visit to another gym, it waits until the player is back.
    if (isCovered && (scene != &World::Current().ActiveScene() || !MayLeaveScreen())) return;
    const double left = ServerDateTime::LeftUntil(*countdownEnd).TotalSeconds();
    // Until FightCountdown::Seconds before the end, nothing happens. After that, a bar in view
    // without announcesFight waits for zero, while a covered bar goes on, because the screens
    // above it are about to close.
    if (left > FightCountdown::Seconds || (left > 0 && !announcesFight && !isCovered)) return;
    if (left > 0) {
        allowsGoingBack = false;
        SetBackButton();
        // The current bundle may be one that covers this bar, and its countdown is the one in
        // sight.
        return screens.CurrentBundle()->ActivateCountdown(*countdownEnd);
    }
    CancelCall({this, &TitleWithCross::CheckCountdown});
    const Ref<TitleWithCross> self = this;
    if (isCovered) screens.ReturnToBundle(Bundle());
    // Returning closes the screens above, and this may destroy the bar.
    if (!self) return;
    // Set before the callback, so that a press on ready, or a check that answers late, does
    // nothing.
    hasEnded = true;
    timeEndCallback(false);
}

// Title and currencies

void TitleWithCross::ChangeTitle(const std::string& newTitle) {
    title->Object().SetActive(!Text::IsBlank(newTitle));
    // The same title again doesn't replay the tweens.
    if (newTitle != lastTitle || Text::IsBlank(lastTitle)) {
        title->SetText(newTitle);
        for (ui::Tween* tween : titleModeObject->GetComponents<ui::Tween>()) {
            tween->SetAndApply(0);
            tween->PlayForward();
        }
    }
    lastTitle = newTitle;
}

void TitleWithCross::SetCurrencyState(bool show) {
    // Created when first shown, but not during the tutorial, where an item that doesn't exist yet
    // stays away.
    if (show && !currencyPriceItem && !IsTutorialRunning())
        currencyPriceItem = ScreenElementsHelper::GetObject("CurrencyPrice", *currencyPriceAnchor);
    SetActive(currencyPriceItem, show);
}

// Back and close buttons

VekBundleScreens& TitleWithCross::Bundle() const {
    // Relies on GetOrCreateTitleWithCross, which makes the bar a direct child of the bundle's
    // object.
    return *Object().Parent()->GetComponent<VekBundleScreens>();
}

void TitleWithCross::SetBackButton() {
    const ScreensManager& screens = ScreensManager::Instance();
    const VekScreen* previous = screens.PreviousScreen();
    SetBackButtonVisible(previous && previous->ScreenType() != Screens::Main && allowsGoingBack);
}

void TitleWithCross::SetCrossButtonVisible(bool active) {
    SetActive(crossButton, active);
}

void TitleWithCross::SetBackButtonVisible(bool active) {
    SetActive(backButton, active);
}

void TitleWithCross::SetReadyButtonVisible(bool active) {
    SetActive(readyButton, active);
}

void TitleWithCross::SetReadyButtonLoadingVisible(bool active) {
    SetActive(readyButtonLoading, active);
}

void TitleWithCross::Ask(const Check& check, const Delegate<>& action) {
    if (check)
        check(action);
    else
        action();
}

void TitleWithCross::InterruptTimer() {
    Ask(readyCheck, {this, &TitleWithCross::Ready});
}

void TitleWithCross::Ready() {
    // The readyCheck may answer twice, or after the time is up; only the first end counts.
    if (std::exchange(hasEnded, true)) return;
    CancelCall({this, &TitleWithCross::CheckCountdown});
    Log::i("InterruptTimer.", LogGroup::Fights);
    SetReadyButtonLoadingVisible(true);
    timeEndCallback(true);
}

// The canCrossCloseCheck comes first, then the ScreensManager asks, and LeaveToGym runs only when
// both let it continue.
void TitleWithCross::OnCrossClose() {
    if (PopupSystem::Instance().IsBlockingPopupActive()) return;
    const auto leave = [this] {
        ScreensManager::Instance().AskBeforeLeaving(true, {this, &TitleWithCross::LeaveToGym},
                                                    Screens::Social_GymVisit); // or home if the player visits nobody
    };
    Ask(canCrossCloseCheck, {this, leave});
}

// Prefers a gym visit that is already open, then the current screen's own cross action, then the
// main screen.
void TitleWithCross::LeaveToGym() {
    if (IsTutorialRunning()) return;
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.ContainsScreenType(Screens::Social_GymVisit))
        return screens.ReturnToScreentype(Screens::Social_GymVisit, Screens::Main);
    const VekScreen* current = Bundle().CurrentScreen();
    if (current && current->CustomCrossButtonAction()) return current->CustomCrossButtonAction()();
    screens.OpenMainScreen();
}

void TitleWithCross::OnBackButton() {
    if (Now() < Process::Get<LastBack>().ignoresUntil || IsTutorialRunning() ||
        PopupSystem::Instance().IsBlockingPopupActive())
        return;
    const auto leave = [this] { ScreensManager::Instance().AskBeforeLeaving(false, {this, &TitleWithCross::GoBack}); };
    Ask(canGoBackCheck, {this, leave});
}

void TitleWithCross::GoBack() {
    // The pause starts when the player really leaves, as the checks may take long. It is set
    // before OnBack, which may destroy this bar. Leaving at 10.0 ignores presses until 10.5.
    Process::Get<LastBack>().ignoresUntil = Now() + BackCoolDown;
    if (VekScreen* current = Bundle().CurrentScreen()) current->OnBack();
}

// The back key does what the buttons in sight do.
void TitleWithCross::CloseOnBackButton() {
    // The back button goes first if both are shown; with neither, the key does nothing.
    if (backButton && backButton->ActiveSelf())
        OnBackButton();
    else if (crossButton && crossButton->ActiveSelf())
        OnCrossClose();
}

void TitleWithCross::HighLightBackButton() {
    ScreenElementsHelper::GetWidgetHighlight(*backButton->GetComponent<ui::Widget>(),
                                             {.highlightColor = HighlightColor::Blue});
}

}
