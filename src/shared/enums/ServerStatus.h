/*
 * Tells whether a server is online, in maintenance or offline.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(ServerStatus, std::int32_t, Online = 0, Maintenance = 1, Offline = 2);

}
