#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/GymTemplateType.h"

namespace tolvex {

// The type of the player's gym, which decides how much its hall echoes.
HOOK(CurrentGymType, player, GymTemplateType());

}
