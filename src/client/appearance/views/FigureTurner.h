#pragma once

#include "base/ui/DragTaker.h"
#include "client/appearance/FighterFigure.h"

namespace tolvex {

// Beside a FighterFigure: whoever drags there turns him.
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
    float moved = 0; // since the last frame, in units
    float speed = 0; // units a second
};

}
