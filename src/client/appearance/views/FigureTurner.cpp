/*
 * Turns the fighter's model under the player's finger and lets it run on after release.
 * OnDragMoved turns it at once and adds up the movement, from which Frame derives the speed for
 * the time after.
 */
#include "client/appearance/views/FigureTurner.h"

#include "base/engine/World.h"
#include "base/ui/TouchArea.h"

#include <cmath>
#include <utility>

namespace tolvex {

DESCRIBE(FigureTurner, Component) {}

void FigureTurner::Created() {
    Object().GetOrAddComponent<ui::TouchArea>();
}

// Takes sideways drags: (5, 3) is accepted, (3, 5) is not.
bool FigureTurner::WantsDrag(Vector2 moved) const {
    return std::abs(moved.x) >= std::abs(moved.y);
}

void FigureTurner::OnTouched(bool down) {
    isHeld = down;
    if (down) speed = 0;
}

void FigureTurner::OnDragMoved(Vector2 delta) {
    moved += delta.x;
    Turn(delta.x);
}

// A figure released while turning keeps turning for a moment.
void FigureTurner::Frame() {
    const float seconds = World::Current().GetTime().RealDelta();
    // The time is a divisor below, so it must not be 0.
    if (seconds <= 0) return;
    if (isHeld) {
        constexpr float newest = 0.4F; // weight of the last frame, to smooth a trembling finger
        speed = Lerp(speed, std::exchange(moved, 0.F) / seconds, newest);
    } else if (speed != 0) {
        constexpr float slowest = 10;
        Turn(speed * seconds);
        // Halves the speed about every 0.2 seconds, whatever the frame rate.
        speed *= std::exp(-3.5F * seconds);
        if (std::abs(speed) < slowest) speed = 0;
    }
}

void FigureTurner::Turn(float units) {
    // A drag of 100 units turns the figure by 35 degrees.
    constexpr float degreesForAUnit = 0.35F;
    SceneObject* const fighter = GetComponent<FighterFigure>()->Model();
    if (fighter)
        fighter->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, -units * degreesForAUnit) * fighter->LocalRotation());
}

}
