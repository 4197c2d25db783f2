#pragma once

#include "base/ui/DragTaker.h"
#include "client/appearance/FighterFigure.h"

namespace tolvex {

// Beside a FighterFigure: whoever drags there turns him.
class FigureTurner : public Component, public ui::DragTaker {
public:
    void Created() override;
    bool WantsDrag(Vector2 moved) const override;
    void OnDragMoved(Vector2 delta) override;

    DESCRIBED(FigureTurner)
};

}
