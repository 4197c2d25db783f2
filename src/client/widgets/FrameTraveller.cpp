/*
 * Moves an object around the edge of its parent's area while its scale drifts between random
 * sizes. LateFrame reads the parent's rectangle anew each time, so the path follows a resized
 * parent.
 */
#include "client/widgets/FrameTraveller.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/ParticleEffect.h"
#include "base/engine/World.h"
#include "base/ui/Area.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(FrameTraveller, Component) {
    FIELDS(movingSpeed);
}

namespace {

// Uses up the edges in turn: top, right, bottom, left. On a frame of 100 by 50, a way of 120 is 20
// below the top right corner, and 260 is 10 above the bottom left one.
Vector2 OnFrame(const Rect& frame, float way) {
    if (way < frame.width) return {frame.x + way, frame.Top()};
    way -= frame.width;
    if (way < frame.height) return {frame.Right(), frame.Top() - way};
    way -= frame.height;
    if (way < frame.width) return {frame.Right() - way, frame.y};
    return {frame.x, frame.y + way - frame.width};
}

}

// Prevents a trail from the old position.
void FrameTraveller::Shown() {
    way = 0;
    LateFrame();
    if (auto* const trail = GetComponent<ParticleEffect>()) trail->Clear();
}

void FrameTraveller::LateFrame() {
    const Rect frame = Object().Parent()->GetComponent<ui::Area>()->LocalRect();
    const float round = 2 * (frame.width + frame.height);
    // An empty frame has no path, and fmod by 0 would give NaN.
    if (round <= 0) return;
    const float seconds = World::Current().GetTime().RealDelta();
    way = std::fmod(way + movingSpeed * frame.height * seconds, round);
    Object().SetLocalPosition(Vector3(OnFrame(frame, way)));
    Pulse(seconds);
}

void FrameTraveller::Pulse(float seconds) {
    constexpr float most = 1.6F;
    constexpr float growth = 0.33F; // per second
    const float now = Object().LocalScale().x;
    const float left = wantedScale - now;
    const float scale = now + std::clamp(left, -growth * seconds, growth * seconds);
    Object().SetLocalScale({scale, scale, 1});
    // The next size is drawn only once this one is reached; growing from 1 to 1.33 takes a second.
    if (scale == wantedScale) wantedScale = Lerp(1, most, static_cast<float>(CustomRandom::Random().NextDouble()));
}

}
