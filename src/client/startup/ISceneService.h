#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/foundation/SceneType.h"

namespace tolvex {

// A fight brings its own view into each arena that was loaded.
HOOK(ArenaSceneLoaded, fights, void(int arenaId));

// The 3D scene below the screens. Of the two actions of a call one runs, once.
class ISceneService : public Trackable {
public:
    Event<SceneType, SceneType> OnSceneTypeChanged; // before and after a load
    virtual SceneType currentSceneType() const = 0;

    // Calls that arrive while one is loaded share its arena. The first arena stands in for one that cannot be had.
    virtual void LoadFightArena(int arenaId, const Delegate<>& onSuccess, const Delegate<>& onFail,
                                bool forceReload) = 0;
    // `sceneId` is the type of the gym.
    virtual void LoadGymScene(int sceneId, const Delegate<>& onSuccess, const Delegate<>& onFail) = 0;
    virtual void LoadFightClubVoid(const Delegate<>& onSuccess, const Delegate<>& onFail) = 0;
};

}
