#include "client/widgets/FrameTraveller.h"

#include "base/engine/ParticleEffect.h"
#include "base/engine/World.h"
#include "base/ui/Area.h"

#include <cmath>

namespace tolvex {

DESCRIBE(FrameTraveller) {
    d.Base<Component>().Field("movingSpeed", &FrameTraveller::movingSpeed);
}

namespace {

Vector2 OnFrame(const Rect& frame, float way) {
    if (way < frame.width) return {frame.x + way, frame.Top()};
    way -= frame.width;
    if (way < frame.height) return {frame.Right(), frame.Top() - way};
    way -= frame.height;
    if (way < frame.width) return {frame.Right() - way, frame.y};
    return {frame.x, frame.y + way - frame.width};
}

}

// No streak leads here from where it was before.
void FrameTraveller::Shown() {
    way = 0;
    LateFrame();
    if (auto* const trail = GetComponent<ParticleEffect>()) trail->Clear();
}

void FrameTraveller::LateFrame() {
    const Rect frame = Object().Parent()->GetComponent<ui::Area>()->LocalRect();
    const float round = 2 * (frame.width + frame.height);
    if (round <= 0) return;
    way = std::fmod(way + movingSpeed * World::Current().GetTime().RealDelta(), round);
    Object().SetLocalPosition(Vector3(OnFrame(frame, way)));
}

}
