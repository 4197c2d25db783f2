/*
 * Lays out a choice between two gyms: the screen holds two panels of one class, and each panel is
 * given its own gym together with the other one. A panel passes presses on through its three
 * delegates and doesn't decide anything in those handlers. PanelState names the steps a panel can
 * be in, and the screen's Show takes one state for each panel, so both sides are set together.
 */
#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/settings/AccountLink.h"

namespace tolvex {

namespace ui {
class Button;
class Label;
class Sprite;
class TextInput;
}

// One of the two gyms. Giving one up requires a code.
class ChooseProgressScreenPanel : public Component {
public:
    MEMBER_ENUMERATION(PanelState, std::int32_t, Choose = 0, Confirm = 1, ConfirmOther = 2);

    // Some names repeat those of the panel's labels: gymName and cash are plain values here, but
    // labels in the panel.
    struct GymData {
        std::uint8_t gymType = 0;
        std::int64_t userID = 0;
        std::string gymName;
        std::int32_t currentRank = 0;
        std::int32_t credits = 0;
        std::int32_t cash = 0;
        std::int32_t prestige = 0;
    };

    // The three press handlers below only call these, so what a press does depends on what the
    // owner binds here.
    Delegate<> ChoosePressed;
    Delegate<> ConfirmPressed;
    Delegate<> CancelPressed;

    // `otherGym` stays when this gym is given up.
    void SetGymData(const GymData& gym, const GymData& otherGym);
    void ChangeState(PanelState state);

    void OnChoosePressed() { ChoosePressed(); }
    void OnConfirmPressed() { ConfirmPressed(); }
    void OnCancelPressed() { CancelPressed(); }
    void OnCodeInputChanged();

    DESCRIBED(ChooseProgressScreenPanel)

private:
    void CountFighters(std::int64_t manager);

    Ref<ui::Sprite> gymIcon;
    Ref<ui::Label> gymName;
    Ref<ui::Label> userID;
    Ref<ui::Label> cash;
    Ref<ui::Label> credits;
    Ref<ui::Label> prestige;
    Ref<ui::Label> currentRank;
    Ref<ui::Label> fighters;
    Ref<SceneObject> gymInfo;
    Ref<SceneObject> confirmChoice;
    Ref<SceneObject> panelHighlight;
    Ref<ui::Button> chooseButton;
    Ref<ui::Label> keptGym;
    Ref<ui::Label> codeLabel;
    Ref<ui::TextInput> codeInput;
    Ref<ui::Button> confirmButton;
    std::string code;
};

// A login is already linked to another gym: the player must keep one of the two.
class ChooseProgressScreen : public ScreenOf<ProgressChoice> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Close() override;

    DESCRIBED(ChooseProgressScreen)

private:
    using State = ChooseProgressScreenPanel::PanelState;
    void Show(State current, State other);
    void Decide(const Delegate<>& action);

    // Both sides share one class, so what differs between them comes from the data and the state
    // they are given.
    Ref<ChooseProgressScreenPanel> currentProgress;
    Ref<ChooseProgressScreenPanel> otherProgress;
    Ref<SceneObject> progressMessage;
    bool isDecided = false;
};

}
