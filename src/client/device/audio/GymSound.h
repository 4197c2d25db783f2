/*
 * Names the gym designer's sounds for AudioManager::PlaySound; zero is already a real sound.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(GymSound, std::int32_t, Designer_Apply = 0, Designer_Close = 1, Designer_PlaceItem = 2,
            Designer_Rotate = 3);

}
