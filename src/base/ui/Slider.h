#pragma once

#include "base/ui/DragTaker.h"
#include "base/ui/PointerListener.h"
#include "base/ui/ProgressBar.h"

namespace tolvex::ui {

// A progress bar that the player sets: by a press on it, a drag, the wheel or the arrow keys.
class Slider : public ProgressBar, public PointerListener, public DragTaker {
public:
    bool interactable = true;
    // The thumb went down, or up again.
    Event<bool> onThumbPress;
    Event<> onDragFinished;

    // One of several things, by its number from 1 on.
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
