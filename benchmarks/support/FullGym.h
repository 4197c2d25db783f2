/*
 * Prepares a heavy gym scene for benchmarks and sets the graphics quality. Filling the gym
 * registers the services, loads the player's data, loads the scene and then steps the world until
 * the gym and its members have spawned.
 */
#pragma once

#include "base/engine/SceneLoader.h"
#include "base/engine/World.h"
#include "client/device/quality/GameQualitySettings.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/training/Trainings.h"
#include "support/GymLayout.h"

namespace tolvex {

// 1 is LOW, 3 is HIGH.
inline void SetQuality(std::int64_t level) {
    GameQualitySettings::Load(static_cast<QualitySettingLevels>(level))->Apply();
}

// The biggest gym when completely full: every cell is used, and eight of twenty fighters train.
inline void FillGym() {
    VekServiceRegistar::RegisterAndRunAllServices();
    const LoginBatchResponse player = Furnished(GymLayout(13, "full"), 20, 8);
    Gym::Load(player);
    Trainings::Load(player);
    SceneLoader::Load("Gym_13");
    bool isFull = false;
    World& world = World::Current();
    world.Step(1.0 / 60);
    GymType* const gym = GymType::Current();
    // The members are waited for only after the gym itself has spawned. The callbacks write to a
    // local variable, so the function must not return before they have run; the loop below ensures
    // this.
    gym->WhenSpawned({gym, [&] { gym->Members().WhenSpawned({gym, [&] { isFull = true; }}); }});
    while (!isFull)
        world.Step(1.0 / 60);
}

}
