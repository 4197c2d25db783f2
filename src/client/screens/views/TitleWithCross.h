#pragma once

#include "base/core/DateTime.h"
#include "base/engine/Component.h"
#include "client/screens/views/ICloseOnBackButton.h"

#include <string>
#include <vector>

namespace tolvex {

class RealtimeTimer;
class TutorialHighlight;
enum class HighlightColor : std::int32_t;
namespace ui {
class Label;
class Widget;
}

struct TimerActionOptions {
    bool makeCountdownAction = false; // the last seconds are announced on the whole screen
    bool allowReadyButton = false;
    std::string readyButtonText;
};

// The bar of nearly every screen: the back button, the title, the player's currencies and the button to the gym. Before
// a fight, it shows a countdown instead, and a start button at the lower right. Screens share one bar, so each sets
// what it needs when it opens.
class TitleWithCross : public Component, public ICloseOnBackButton {
public:
    // A check before an action. It calls its argument to let the action continue.
    using Check = Delegate<const Delegate<>&>;
    // True if the player pressed ready, false if the time ran out.
    using TimeEndCallback = Delegate<bool>;

    // Restores the buttons when the player returns to a screen, whatever the previous screen had shown.
    void ShowWaysOut();
    void SetCloseButtonMode();
    void SetNoTitleMode();
    // `what` is the text before the countdown: "Fight starts in ".
    void SetTimerActionMode(DateTime expireDate, const std::string& what, const TimeEndCallback& timeEndCallback,
                            const Check& readyCheck, const TimerActionOptions& options = {});
    void SetUntimedActionMode(const TimeEndCallback& readyCallback, const Check& readyCheck,
                              const std::string& readyButtonText = {});

    void ChangeTitle(const std::string& newTitle);
    // The space between the back button and the elements on the right.
    SceneObject* TitlePlace() const { return titleModeObject->Parent(); }
    void SetCurrencyState(bool show, bool doubleRow = false);

    // Updates whether the player can go back, by button or back key.
    void SetBackButton();
    void SetCanToGoBackCheck(const Check& backCheck) { canGoBackCheck = backCheck; } // used once
    void SetCanCrossCloseCheck(const Check& closeCheck) { canCrossCloseCheck = closeCheck; }
    // Removes the check of a closing screen, unless the next screen has already set its own.
    void ForgetCheck(const Check& check);
    // Allows going back during a countdown, on all pages.
    void LetGoBack();
    void SetCrossButtonVisible(bool active);
    void SetBackButtonVisible(bool active);
    void SetReadyButtonVisible(bool active);
    void SetReadyButtonLoadingVisible(bool active);

    void HighLightBackButton();
    void HighlightWidget(ui::Widget& theButton, HighlightColor highlightColor);
    void RemoveAllHighlights();

    void InterruptTimer();
    void OnCrossClose();
    void OnBackButton();
    void CloseOnBackButton() override;

    DESCRIBED(TitleWithCross)

private:
    void ShowTimerAndReady(const std::string& readyButtonText, bool withTimer);
    void HideTimerAndReady();
    void Ready();
    void LeaveToGym();
    void GoBack();
    void ResetBackButtonCD() { backButtonCD = false; }
    void AnnounceFight(DateTime fight);
    static void Ask(const Check& check, const Delegate<>& action);

    Ref<SceneObject> crossButton;
    Ref<SceneObject> backButton;
    Ref<SceneObject> titleModeObject;
    Ref<ui::Label> title;
    Ref<SceneObject> currencyPriceAnchor;
    Ref<SceneObject> doubleCurrencyPriceAnchor;
    Ref<SceneObject> timerAndReadyButtonParent;
    Ref<SceneObject> timerPanel;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> readyButton;
    Ref<SceneObject> readyButtonLoading;

    bool countsDown = false;
    std::string lastTitle;
    Ref<SceneObject> currencyPriceItem;
    bool doubleRowCurrencyPrice = false;

    Check canGoBackCheck;
    Check canCrossCloseCheck;
    Check readyCheck;
    TimeEndCallback timeEndCallback;
    bool allowReady = true;
    bool backButtonCD = false; // ignores further presses of the back button for a moment
    bool readyForCountdown = false;
    bool waitsForFight = false; // the player can't go back any more

    std::vector<Ref<TutorialHighlight>> highlights;
};

}
