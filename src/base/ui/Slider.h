#pragma once

#include "base/ui/DragTaker.h"
#include "base/ui/PointerListener.h"
#include "base/ui/ProgressBar.h"

namespace tolvex::ui {

// A progress bar that the player can change: by press, drag, mouse wheel or arrow keys.
class Slider : public ProgressBar, public PointerListener, public DragTaker {
public:
    bool interactable = true;
    // True when the thumb is pressed, false when it is released.
    Event<bool> onThumbPress;
    Event<> onDragFinished;

    // Selects one of several options, counted from 1.
    void SetChoice(int count, int choice);
    int Choice() const;

    void Created() override;

    void OnPress(bool down) override;
    bool OnKey(Key key) override;
    bool TakesKeys() const override { return interactable; }

    bool WantsDrag(Vector2 moved) const override;
    void OnDragMoved(Vector2 delta) override;
    void OnDragLeft() override;

    DESCRIBED(Slider)

private:
    void FollowPointer();
};

}
