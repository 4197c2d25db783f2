#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/GymTemplateType.h"

namespace tolvex {

// Decides how the hall sounds.
HOOK(CurrentGymType, player, GymTemplateType());

}
