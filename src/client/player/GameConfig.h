#pragma once

#include "base/engine/World.h"

namespace tolvex {

// The lengths of the world's fixed time steps. Only the body of a fighter who was knocked out uses physics.
struct GameConfig {
    static constexpr double regularFixedDeltaTime = 1;
    static constexpr double physicsSimulationFixedDeltaTime = 0.01;

    static void UseRegularSteps() { World::Current().GetTime().SetFixedDelta(regularFixedDeltaTime); }
    static void UsePhysicsSteps() { World::Current().GetTime().SetFixedDelta(physicsSimulationFixedDeltaTime); }
};

}
