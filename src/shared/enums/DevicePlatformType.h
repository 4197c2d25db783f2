/*
 * Numbers the device platforms; None is 3, so a zeroed value reads as Engine instead.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(DevicePlatformType, std::int16_t, Engine = 0, Ios = 1, Android = 2, None = 3, WP8 = 4, SteamWindows = 5,
            SteamMacOs = 6, Zaze = 7);

}
