/*
 * Numbers the places that display purchases. The values differ from those of IapType: Holiday is 8
 * here and 6 there.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(IapDisplayLocation, std::int32_t, None = 0, Credit = 1, Daily = 2, Weekly = 3, Monthly = 4,
            Subscription = 5, GrowthFund = 6, OTP = 7, Holiday = 8, StarterPack = 9, SeasonalFightPass = 10);

}
