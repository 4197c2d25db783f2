#pragma once

#include "base/core/Hooks.h"
#include "client/device/AudioSituation.h"
#include "client/device/UISound.h"
#include "shared/enums/GymTemplateType.h"

namespace tolvex {

// Decides how the hall sounds.
HOOK(CurrentGymType, player, GymTemplateType());

HOOK(SetAudioSituation, device, void(AudioSituation));
HOOK(PlayUISound, device, void(UISound));

}
