/*
 * Numbers the kinds of purchases. Values can't be cast to IapDisplayLocation: Subscription is 4
 * here and 5 there, and zero is Credit here but None there.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(IapType, std::int32_t, Credit = 0, SpecialDeal = 1, OTP = 2, TempDeal = 3, Subscription = 4, GrowthFund = 5,
            Holiday = 6, StarterPack = 7, SeasonalFightPass = 8, MJDeal = 9, LevelUpDeal = 10, DiscountDeal = 11,
            AdRemovalOTP = 12);

}
