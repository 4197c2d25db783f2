#pragma once

#include "base/core/DateTime.h"
#include "base/engine/Component.h"
#include "client/screens/views/ICloseOnBackButton.h"

#include <optional>
#include <string>

namespace tolvex {

class RealtimeTimer;
class Scene;
class VekBundleScreens;
namespace ui {
class Label;
}

struct TimerActionOptions {
    bool makeCountdownAction = false; // the last seconds are announced on the whole screen
    bool allowsGoingBack = false;     // until those last seconds
    bool allowReadyButton = false;
    std::string readyButtonText;
};

// The bar of nearly every screen: the back button, the title, the player's currencies and the button to the gym. Before
// a fight, it shows a countdown instead, and a start button at the lower right. Screens that are side by side share it.
class TitleWithCross : public Component, public ICloseOnBackButton {
public:
    // A check before an action. It calls its argument to let the action continue.
    using Check = Delegate<const Delegate<>&>;
    // True if the player pressed ready, false if the time ran out.
    using TimeEndCallback = Delegate<bool>;

    void SetCloseButtonMode();
    // `what` is the text before the countdown: "Fight starts in ". When the time is up, screens that cover this one are
    // closed first.
    void SetTimerActionMode(DateTime expireDate, const std::string& what, const TimeEndCallback& timeEndCallback,
                            const Check& readyCheck, const TimerActionOptions& options = {});
    void SetUntimedActionMode(const TimeEndCallback& readyCallback, const Check& readyCheck,
                              const std::string& readyButtonText = {});

    void ChangeTitle(const std::string& newTitle); // hidden without a text
    // The space between the back button and the elements on the right.
    SceneObject* TitlePlace() const { return titleModeObject->Parent(); }
    void SetCurrencyState(bool show);

    // Updates whether the player can go back, by button or back key.
    void SetBackButton();
    void SetCanToGoBackCheck(const Check& backCheck) { canGoBackCheck = backCheck; }
    void SetCanCrossCloseCheck(const Check& closeCheck) { canCrossCloseCheck = closeCheck; }
    void SetCrossButtonVisible(bool active);
    void SetBackButtonVisible(bool active);
    void SetReadyButtonVisible(bool active);
    void SetReadyButtonLoadingVisible(bool active);

    void HighLightBackButton();

    void InterruptTimer();
    void OnCrossClose();
    void OnBackButton();
    void CloseOnBackButton() override;

    DESCRIBED(TitleWithCross)

private:
    VekBundleScreens& Bundle() const;
    void ShowTimerAndReady(const std::string& readyButtonText, std::optional<DateTime> expireDate);
    void CheckCountdown();
    void Ready();
    void LeaveToGym();
    void GoBack();
    static void Ask(const Check& check, const Delegate<>& action);

    Ref<SceneObject> crossButton;
    Ref<SceneObject> backButton;
    Ref<SceneObject> titleModeObject;
    Ref<ui::Label> title;
    Ref<SceneObject> currencyPriceAnchor;
    Ref<SceneObject> timerAndReadyButtonParent;
    Ref<SceneObject> timerPanel;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> readyButton;
    Ref<SceneObject> readyButtonLoading;

    std::string lastTitle;
    Ref<SceneObject> currencyPriceItem;

    Check canGoBackCheck;
    Check canCrossCloseCheck;
    Check readyCheck;
    TimeEndCallback timeEndCallback;
    std::optional<DateTime> countdownEnd;
    Ref<Scene> scene; // behind the screens when the countdown started
    bool announcesFight = false;
    bool allowsGoingBack = true;
    bool hasEnded = false; // the player pressed ready, or the time is up
};

}
