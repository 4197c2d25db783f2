#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

namespace ui {
class Label;
}

// How the player finds his gym again on another device, and how he gives it up. Shown with `true` it lights the way to
// connect the account.
class SettingsAccountPanel : public PopupPanel {
public:
    void Take(const Subject& given) override { isToConnect = given.As<std::optional<bool>>().value_or(false); }
    void Refresh() override;
    void Shown() override;
    void Hidden() override;
    void Hide() override;
    void OnEmailClicked();
    void OnZazeConnectClicked();
    void OnDeleteAccountClicked();
    void ClearIcons(); // they are drawn anew
    void OnWipeLocalData();

    DESCRIBED(SettingsAccountPanel)

private:
    void LightConnection(bool isLinked);

    Ref<SceneObject> emailOption;
    Ref<ui::Label> emailState;
    Ref<ui::Label> emailAction;
    Ref<SceneObject> zazeConnectOption;
    bool isToConnect = false;
    Ref<TutorialHighlight> light;
};

}
