#pragma once

#include "client/screens/views/VekScreen.h"
#include "shared/enums/LoginInfoKind.h"

namespace tolvex {

class AvatarDisplay;
class NameField;
namespace ui {
class Button;
}

// "What do people call you?" The player chooses the first names of the manager and the gym. The optional Delegate<bool>
// is called back in the hub with whether the names were accepted.
class ChooseManagerName : public ScreenOf<std::optional<Delegate<bool>>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Apply();
    // Suggests realistic names; most players keep one of them.
    void Suggest();
    // For a player who already has a gym in another world, or under another login.
    void LinkOld();
    void OnClose();

    DESCRIBED(ChooseManagerName)

private:
    void CheckButtons();
    void HandleSent(bool succeeded);
    void HandleLogin(LoginInfoKind kind);

    Ref<AvatarDisplay> avatar;
    Ref<NameField> managerField;
    Ref<NameField> gymField;
    Ref<ui::Button> suggest;
    Ref<ui::Button> changeButton;
    Ref<SceneObject> linkOld;
};

}
