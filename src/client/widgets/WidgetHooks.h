#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/CustomErrorCode.h"

#include <cstdint>
#include <string>

namespace tolvex {

// What widgets ask of the features around them.
HOOK(IsCityMapOpen, hub, bool());
HOOK(BonusChanceText, quests, std::string(CurrencyType, std::int32_t chance)); // as the manager's perks word it

// With which the player links his account on the web platform.
HOOK(GetZazeLinkCode, partners,
     void(const Delegate<const std::string&>& onSuccess, const Delegate<CustomErrorCode>& onError));

}
