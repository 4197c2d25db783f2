#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/CustomErrorCode.h"

#include <cstdint>
#include <string>

namespace tolvex {

// What widgets ask of the features around them.
HOOK(IsCityMapOpen, hub, bool());

// With which the player links his account on the web platform.
HOOK(GetZazeLinkCode, partners,
     void(const Delegate<const std::string&>& onSuccess, const Delegate<CustomErrorCode>& onError));

}
