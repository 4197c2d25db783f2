#pragma once

#include "base/engine/Component.h"
#include "client/screens/DialogueData.h"

#include <optional>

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
    void HideAfter(double seconds);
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
    double endTime = 0;             // of a line that goes by itself
    std::optional<double> timeLeft; // to it, while it is covered
    Delegate<> completeAction;
    Ref<TutorialHighlight> confirmBtnHighlight;
};

}
