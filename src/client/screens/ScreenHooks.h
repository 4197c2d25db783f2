#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "base/engine/Math.h"
#include "client/screens/Screen.h"

#include <cstdint>
#include <string>

namespace tolvex {

class Camera;
class VekScreen;

// Functions that features provide to screens, bars and popups.
HOOK(MayLeaveScreen, startup, bool());  // false while the game loads or a fight is shown
HOOK(ShowAdminPanel, devtools, void()); // only for authorized players
HOOK(PopupFirstOpened, partners, void(const std::string& popupName));

HOOK(OpenShopScreen, shop, VekScreen*(VekScreen_Type)); // together with its neighbouring screens

// Loads the gym behind the main screen. Each function reports when it is done.
HOOK(LoadGymScene, startup, void(const Delegate<>& onLoaded));
HOOK(IsOwnGymLoaded, gym, bool()); // false in another manager's gym, and in the player's previous one
HOOK(SpawnGymMembers, gym, void(const Delegate<>& onSpawned));

HOOK(GymCamera, gym, Camera*());         // null without a gym
HOOK(IsGymAt, gym, bool(Vector2 pixel)); // and nothing covers the gym there

// Whether the open fighter pages belong to an upcoming fight.
HOOK(IsCurrentInfoBundleForFight, fighters, bool());

}
