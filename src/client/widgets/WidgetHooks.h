#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/CustomErrorCode.h"

#include <cstdint>
#include <string>

namespace tolvex {

// Functions that features provide to widgets.
HOOK(IsCityMapOpen, hub, bool());

// The code that links the player's account to the web platform.
HOOK(GetZazeLinkCode, partners,
     void(const Delegate<const std::string&>& onSuccess, const Delegate<CustomErrorCode>& onError));

}
