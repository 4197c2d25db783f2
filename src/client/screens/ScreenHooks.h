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

// What screens, bars and popups ask of the features around them.
HOOK(HandlePendingLink, startup, void()); // a link that waited for a screen
HOOK(ShowAdminPanel, devtools, void()); // for those who may
HOOK(PopupFirstOpened, partners, void(const std::string& popupName));

HOOK(OpenShopScreen, shop, VekScreen*(VekScreen_Type)); // with its neighbours

// The way to the gym, which lies under the main screen. Each tells when it is done.
HOOK(IsSplashVisible, startup, bool());
HOOK(LoadGymScene, startup, void(const Delegate<>& onLoaded));
HOOK(SpawnGymMembers, gym, void(const Delegate<>& onSpawned));

HOOK(GymCamera, gym, Camera*()); // null without a gym
HOOK(IsGymAt, gym, bool(Vector2 pixel)); // nothing lies before it there

// Whether the fighter on the screen is seen by who is about to fight him.
HOOK(IsCurrentInfoBundleForFight, fighters, bool());

}
