#include "client/screens/views/TitleWithCross.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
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

void SetActive(const Ref<SceneObject>& object, bool active) {
    if (object) object->SetActive(active);
}

}

DESCRIBE(TitleWithCross) {
    d.Base<Component>()
        .Field("crossButton", &TitleWithCross::crossButton)
        .Field("backButton", &TitleWithCross::backButton)
        .Field("titleModeObject", &TitleWithCross::titleModeObject)
        .Field("title", &TitleWithCross::title)
        .Field("currencyPriceAnchor", &TitleWithCross::currencyPriceAnchor)
        .Field("doubleCurrencyPriceAnchor", &TitleWithCross::doubleCurrencyPriceAnchor)
        .Field("timerAndReadyButtonParent", &TitleWithCross::timerAndReadyButtonParent)
        .Field("timerPanel", &TitleWithCross::timerPanel)
        .Field("timer", &TitleWithCross::timer)
        .Field("readyButton", &TitleWithCross::readyButton)
        .Field("readyButtonLoading", &TitleWithCross::readyButtonLoading)
        .Handler("InterruptTimer", &TitleWithCross::InterruptTimer)
        .Handler("OnCrossClose", &TitleWithCross::OnCrossClose)
        .Handler("OnBackButton", &TitleWithCross::OnBackButton);
}

// Modes

void TitleWithCross::ShowWaysOut() {
    countsDown = false;
    SetActive(crossButton, true);
    SetBackButton();
    HideTimerAndReady();
}

void TitleWithCross::SetCloseButtonMode() {
    ShowWaysOut();
    SetActive(titleModeObject, true);
    SetCurrencyState(false, doubleRowCurrencyPrice);
}

void TitleWithCross::SetNoTitleMode() {
    ShowWaysOut();
    SetActive(titleModeObject, false);
}

void TitleWithCross::ShowTimerAndReady(const std::string& readyButtonText, bool withTimer) {
    readyButton->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(Text::IsBlank(readyButtonText) ? Texts::Get("Game/Common/ready") : readyButtonText);
    SetActive(timerAndReadyButtonParent, true);
    SetActive(timerPanel, withTimer);
    SetReadyButtonLoadingVisible(false);
    SetActive(crossButton, false);
    SetBackButton();
    SetActive(currencyPriceItem, false);
}

void TitleWithCross::HideTimerAndReady() {
    SetActive(timerAndReadyButtonParent, false);
    SetActive(timerPanel, false);
}

void TitleWithCross::SetTimerActionMode(DateTime expireDate, const std::string& what, const TimeEndCallback& callback,
                                        const Check& check, const TimerActionOptions& options) {
    countsDown = true;
    readyForCountdown = options.makeCountdownAction;
    waitsForFight = !options.makeCountdownAction;
    ShowTimerAndReady(options.readyButtonText, true); // when visible, it also shows a time that has already passed
    timeEndCallback = callback;
    readyCheck = check;
    allowReady = options.allowReadyButton;
    SetReadyButtonVisible(allowReady);
    const Delegate<> announce(this, [this, expireDate] { AnnounceFight(expireDate); });
    const Delegate<> timeIsUp(this, [callback] { callback(false); });
    timer->StartupNewCountdown(ServerDateTime(expireDate), what, {{FightCountdown::Seconds, announce}, {0, timeIsUp}});
}

void TitleWithCross::AnnounceFight(DateTime fight) {
    if (!std::exchange(readyForCountdown, false)) return;
    waitsForFight = true;
    SetBackButton();
    if (VekBundleScreens* const bundle = ScreensManager::Instance().CurrentBundle()) bundle->ActivateCountdown(fight);
}

void TitleWithCross::SetUntimedActionMode(const TimeEndCallback& readyCallback, const Check& check,
                                          const std::string& readyButtonText) {
    countsDown = false;
    ShowTimerAndReady(readyButtonText, false);
    timeEndCallback = readyCallback;
    readyCheck = check;
    allowReady = true;
    SetReadyButtonVisible(true);
    SetActive(titleModeObject, true);
}

// Title and currencies

void TitleWithCross::ChangeTitle(const std::string& newTitle) {
    SetActive(titleModeObject, true);
    if (newTitle != lastTitle || Text::IsBlank(lastTitle)) {
        title->Object().SetActive(true);
        title->SetText(newTitle);
        for (ui::Tween* tween : titleModeObject->GetComponents<ui::Tween>()) {
            tween->SetAndApply(0);
            tween->PlayForward();
        }
    }
    lastTitle = newTitle;
}

void TitleWithCross::SetCurrencyState(bool show, bool doubleRow) {
    if (!show) return SetActive(currencyPriceItem, false);
    if (doubleRow != doubleRowCurrencyPrice && currencyPriceItem) currencyPriceItem->Destroy();
    doubleRowCurrencyPrice = doubleRow;
    if (currencyPriceItem)
        currencyPriceItem->SetActive(true);
    else if (!IsTutorialRunning())
        currencyPriceItem =
            ScreenElementsHelper::GetObject(doubleRow ? "CurrencyPriceDoubleRow" : "CurrencyPrice",
                                            doubleRow ? *doubleCurrencyPriceAnchor : *currencyPriceAnchor);
    HideTimerAndReady();
}

// Back and close buttons

void TitleWithCross::SetBackButton() {
    const ScreensManager& screens = ScreensManager::Instance();
    const VekScreen* previous = screens.PreviousScreen();
    const bool mayLeave = !countsDown || !waitsForFight;
    SetBackButtonVisible(previous && previous->ScreenType() != Screens::Main && mayLeave);
}

void TitleWithCross::LetGoBack() {
    waitsForFight = false;
    SetBackButton();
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
    if (!std::exchange(allowReady, false)) return;
    Log::i("InterruptTimer.", LogGroup::Fights);
    SetReadyButtonLoadingVisible(true);
    timeEndCallback(true);
}

void TitleWithCross::ForgetCheck(const Check& check) {
    if (canGoBackCheck == check) canGoBackCheck = {};
    if (canCrossCloseCheck == check) canCrossCloseCheck = {};
}

void TitleWithCross::OnCrossClose() {
    if (PopupSystem::Instance().IsBlockingPopupActive()) return;
    const auto leave = [this] {
        ScreensManager::Instance().AskBeforeLeaving(true, {this, &TitleWithCross::LeaveToGym});
    };
    Ask(canCrossCloseCheck, {this, leave});
}

void TitleWithCross::LeaveToGym() {
    if (IsTutorialRunning()) return;
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.ContainsScreenType(Screens::Social_GymVisit))
        return screens.ReturnToScreentype(Screens::Social_GymVisit, Screens::Main);
    const VekScreen* current = screens.CurrentScreen();
    if (current && current->CustomCrossButtonAction()) return current->CustomCrossButtonAction()();
    screens.OpenMainScreen();
}

void TitleWithCross::OnBackButton() {
    if (backButtonCD || IsTutorialRunning() || PopupSystem::Instance().IsBlockingPopupActive()) return;
    const auto leave = [this] { ScreensManager::Instance().AskBeforeLeaving(false, {this, &TitleWithCross::GoBack}); };
    Ask(canGoBackCheck, {this, leave});
}

void TitleWithCross::GoBack() {
    canGoBackCheck = {};
    backButtonCD = true;
    RemoveAllHighlights();
    CallLater({this, &TitleWithCross::ResetBackButtonCD}, BackCoolDown);
    if (VekScreen* current = ScreensManager::Instance().CurrentScreen()) current->OnBack();
}

// The back key does what the buttons in sight do.
void TitleWithCross::CloseOnBackButton() {
    if (backButton && backButton->ActiveSelf())
        OnBackButton();
    else if (crossButton && crossButton->ActiveSelf())
        OnCrossClose();
}

// Highlights

void TitleWithCross::HighLightBackButton() {
    if (backButton) HighlightWidget(*backButton->GetComponent<ui::Widget>(), HighlightColor::Blue);
}

void TitleWithCross::HighlightWidget(ui::Widget& theButton, HighlightColor highlightColor) {
    highlights.emplace_back(ScreenElementsHelper::GetWidgetHighlight(theButton, {.highlightColor = highlightColor}));
}

void TitleWithCross::RemoveAllHighlights() {
    for (const Ref<TutorialHighlight>& highlight : std::exchange(highlights, {}))
        if (highlight) highlight->Object().Destroy();
}

}
