#include "client/appearance/views/FigureTurner.h"

#include "base/ui/TouchArea.h"

#include <cmath>

namespace tolvex {

DESCRIBE(FigureTurner) {
    d.Base<Component>();
}

void FigureTurner::Created() {
    Object().GetOrAddComponent<ui::TouchArea>();
}

bool FigureTurner::WantsDrag(Vector2 moved) const {
    return std::abs(moved.x) >= std::abs(moved.y);
}

void FigureTurner::OnDragMoved(Vector2 delta) {
    constexpr float degreesForAUnit = 0.35F;
    SceneObject* const fighter = GetComponent<FighterFigure>()->Model();
    if (fighter)
        fighter->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, -delta.x * degreesForAUnit) * fighter->LocalRotation());
}

}
