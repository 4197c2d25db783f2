#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/foundation/SceneType.h"

namespace tolvex {

// Called after an arena was loaded, so that the fight can add its own view.
HOOK(ArenaSceneLoaded, fights, void(int arenaId));

// The 3D scene behind the screens. Each call runs exactly one of its two callbacks, once.
class ISceneService : public Trackable {
public:
    Event<SceneType, SceneType> OnSceneTypeChanged; // the types before and after a load
    virtual SceneType currentSceneType() const = 0;

    // Calls during a load share its arena. If an arena can't be loaded, the first one replaces it.
    virtual void LoadFightArena(int arenaId, const Delegate<>& onSuccess, const Delegate<>& onFail,
                                bool forceReload) = 0;
    // `sceneId`: the gym type.
    virtual void LoadGymScene(int sceneId, const Delegate<>& onSuccess, const Delegate<>& onFail) = 0;
    virtual void LoadFightClubVoid(const Delegate<>& onSuccess, const Delegate<>& onFail) = 0;
};

}
