#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

class AvatarDisplay;
class NameField;
namespace ui {
class Button;
}

// "What do people call you?" The first names of the manager and his gym. Whoever opens it may give a Delegate<bool>: it
// hears, back in the hub, whether they were taken.
class ChooseManagerName : public ScreenOf<std::optional<Delegate<bool>>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Apply();
    // Names that others would take; most players keep one of them.
    void Suggest();
    // Somebody who has a gym already, under another sign-in.
    void LinkOld();
    void OnClose();

    DESCRIBED(ChooseManagerName)

private:
    void CheckChangeButton();
    void HandleSent(bool succeeded);

    Ref<AvatarDisplay> avatar;
    Ref<NameField> managerField;
    Ref<NameField> gymField;
    Ref<ui::Button> changeButton;
    Ref<SceneObject> linkOld;
};

}
