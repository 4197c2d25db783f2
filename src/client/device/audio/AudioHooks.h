#pragma once

#include "base/core/Hooks.h"
#include "client/device/AudioSituation.h"
#include "client/device/UISound.h"

namespace tolvex {

HOOK(SetAudioSituation, device, void(AudioSituation));
HOOK(PlayUISound, device, void(UISound));

}
