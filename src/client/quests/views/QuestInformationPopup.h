#pragma once

#include "base/engine/Template.h"
#include "client/player/UserQuest.h"
#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

namespace ui {
class Button;
class Label;
class Sprite;
}

// A place where a quest can be done.
struct QuestGoToButtonData {
    const char* sign;
    std::string label;
    VekScreen_Type screen;
    Unlocks needs = Unlocks::None;
};

class QuestPopupGoButton : public Component {
public:
    void Init(const QuestGoToButtonData& place, const Delegate<VekScreen_Type>& onTap);
    void Press() { tapped(screen); }

    DESCRIBED(QuestPopupGoButton)

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> label;
    Ref<ui::Label> locked;
    Ref<ui::Button> button;
    VekScreen_Type screen{};
    Delegate<VekScreen_Type> tapped;
};

// Explains a quest that has no screen of its own, and lists the places for it.
class QuestInformationPopup : public PopupOf<UserQuestPointer> {
public:
    void Refresh() override;
    void CloseOnBackButton() override;

    DESCRIBED(QuestInformationPopup)

private:
    void Go(VekScreen_Type screen);

    Ref<ui::Label> questLabel;
    Ref<ui::Label> infoLabel;
    Ref<SceneObject> buttonGrid;
    TemplateOf<QuestPopupGoButton> goButton;
    std::vector<Ref<QuestPopupGoButton>> buttons;
};

}
