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

// A speech bubble with the speaker's portrait.
class DialoguePopup : public Component {
public:
    void Show(const DialogueData& data, const Delegate<>& onClose);
    // Hides the bubble until ShowPopup.
    void Cover();
    void ShowPopup();
    // Closes the line.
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
    double endTime = 0;             // for lines that close by themselves
    std::optional<double> timeLeft; // until endTime, while the bubble is covered
    Delegate<> completeAction;
    Ref<TutorialHighlight> confirmBtnHighlight;
};

}
