/*
 * The states of a code's reward, with values rising from NotAvailable to Claimed.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(CodeRewardStatus, std::uint8_t, NotAvailable = 0, Registered = 1, RewardAvailable = 2, Claimed = 3);

}
