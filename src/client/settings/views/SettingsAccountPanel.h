#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// How the player finds his gym again on another device, and how he gives it up.
class SettingsAccountPanel : public PopupPanel {
public:
    void Refresh() override;
    void OnEmailClicked();
    void OnZazeConnectClicked();
    void OnDeleteAccountClicked();
    void ClearIcons(); // they are drawn anew
    void OnWipeLocalData();

    DESCRIBED(SettingsAccountPanel)

private:
    Ref<SceneObject> emailOption;
    Ref<ui::Label> emailState;
    Ref<ui::Label> emailAction;
    Ref<SceneObject> zazeConnectOption;
};

}
