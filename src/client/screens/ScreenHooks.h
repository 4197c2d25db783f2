#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/device/AudioSituation.h"
#include "client/device/UISound.h"
#include "client/screens/VekScreen_Type.h"

#include <cstdint>
#include <string>

namespace tolvex {

class Camera;
class SceneObject;
class VekScreen;

// What screens, bars and popups ask of the features around them.
HOOK(SetAudioSituation, void(AudioSituation));
HOOK(PlayUISound, void(UISound));
HOOK(HandlePendingLink, void()); // a link that waited for a screen
HOOK(ShowAdminPanel, void(SceneObject& screen));
HOOK(PopupFirstOpened, void(const std::string& popupName));

HOOK(OpenShopScreen, VekScreen*(VekScreen_Type)); // with its neighbours

// The player's first steps.
HOOK(IsTutorialRunning, bool());
HOOK(IsOnboardingQuestOpen, bool(std::int16_t questId)); // widgets that wait for this quest stay shut
HOOK(IsNavigatingOnScreen, bool());

// The way to the gym, which lies under the main screen. Each tells when it is done.
HOOK(IsSplashVisible, bool());
HOOK(LoadGymScene, void(const Delegate<>& onLoaded));
HOOK(SpawnGymMembers, void(const Delegate<>& onSpawned));
HOOK(GymEntered, void());
HOOK(GymVisitEnded, void());

// What lies under the player's finger there.
HOOK(GymCamera, Camera*());
HOOK(IsMoveCameraZone, bool(const SceneObject&)); // a widget that only lets one look around

// The numbers that run down before a fight.
HOOK(ShowFightCountdown, void(bool show));

}
