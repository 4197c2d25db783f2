#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

namespace ui {
class Label;
}

// Lets the player link the account for use on other devices, or delete it. With `true` as subject, it highlights the
// option to link the account.
class SettingsAccountPanel : public PopupPanel {
public:
    void SetSubject(const Subject& given) override { isToConnect = given.As<std::optional<bool>>().value_or(false); }
    void Refresh() override;
    void Shown() override;
    void Hidden() override;
    void Hide() override;
    void OnEmailClicked();
    void OnZazeConnectClicked();
    void OnDeleteAccountClicked();
    void ClearIcons(); // they are created again when needed
    void OnWipeLocalData();

    DESCRIBED(SettingsAccountPanel)

private:
    void LightConnection(bool isLinked);

    Ref<ui::Label> why;
    Ref<SceneObject> emailOption;
    Ref<ui::Label> emailState;
    Ref<SceneObject> link;
    Ref<SceneObject> signOut;
    Ref<SceneObject> zazeConnectOption;
    bool isToConnect = false;
    Ref<TutorialHighlight> light;
};

}
