#pragma once

#include "base/ui/DragTaker.h"
#include "client/appearance/FighterFigure.h"

namespace tolvex {

// Lets the player rotate the FighterFigure on the same object by dragging.
class FigureTurner : public Component, public ui::DragTaker {
public:
    void Created() override;
    void OnTouched(bool down) override;
    bool WantsDrag(Vector2 moved) const override;
    void OnDragMoved(Vector2 delta) override;
    void Frame() override;

    DESCRIBED(FigureTurner)

private:
    void Turn(float units);

    bool isHeld = false;
    float moved = 0; // units since the last frame
    float speed = 0; // units per second
};

}
