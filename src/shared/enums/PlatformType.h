/*
 * Tells the two phone platforms, the editor and the backend apart.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(PlatformType, std::int32_t, Android = 0, iOS = 1, EngineEditor = 2, Backend = 3);

}
