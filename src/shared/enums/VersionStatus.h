/*
 * Says whether an app version is fine, should be updated or must be updated.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(VersionStatus, std::int32_t, Ok = 0, NotifyUpdate = 1, ForceUpdate = 2, Unspecified = 3);

}
