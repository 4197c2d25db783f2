#pragma once

#include "base/engine/World.h"

namespace tolvex {

// How finely the world's fixed steps run. Nothing moves by physics but the body of a fighter who was knocked out.
struct GameConfig {
    static constexpr double regularFixedDeltaTime = 1;
    static constexpr double physicsSimulationFixedDeltaTime = 0.01;

    static void UseRegularSteps() { World::Current().GetTime().SetFixedDelta(regularFixedDeltaTime); }
    static void UsePhysicsSteps() { World::Current().GetTime().SetFixedDelta(physicsSimulationFixedDeltaTime); }
};

}
