#pragma once

#include "base/engine/Component.h"
#include "client/screens/DialogueData.h"

namespace tolvex {

class TutorialHighlight;
namespace ui {
class Label;
class MultiTweener;
class Row;
class Sprite;
class Widget;
}

// A speech bubble with the face of who speaks.
class DialoguePopup : public Component {
public:
    void Show(const DialogueData& data, const Delegate<>& onClose);
    // Gone for a while, until ShowPopup.
    void Cover();
    void ShowPopup();
    // Ends the line.
    void HidePopup();
    void OnTapped();

    DESCRIBED(DialoguePopup)

private:
    void KeepOnScreen();
    void Complete();

    Ref<ui::Row> bounds;
    Ref<ui::Label> textLabel;
    Ref<ui::Sprite> avatarSprite;
    Ref<ui::Sprite> shineSprite;
    Ref<ui::Widget> confirmButton;
    Ref<SceneObject> backgroundBlock;
    Ref<SceneObject> backgroundButton;
    Ref<ui::MultiTweener> transitionTweener;

    Vector2 place;
    float usualWidth = 0;
    bool canHideOnTap = false;
    bool isShowing = false;
    Delegate<> completeAction;
    Ref<TutorialHighlight> confirmBtnHighlight;
};

}
