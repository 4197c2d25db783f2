#include "client/screens/views/PageInScene.h"

#include "client/link/PropertyChanges.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

void LoadOwnGym(const Delegate<>& onLoaded) {
    LoadGymScene({&ScreensManager::Instance(), [onLoaded] { SpawnGymMembers(onLoaded); }});
}

bool PageInGym::IsSceneLoaded() const {
    return IsOwnGymLoaded() || !HasGym(); // without a player, there is no gym to load
}

}
