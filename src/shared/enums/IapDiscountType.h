/*
 * Numbers the kinds of purchase discounts. The values aren't flags: Discount is 1 and BestValue 2,
 * but DiscountAndBestValue is 4.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(IapDiscountType, std::int32_t, Discount = 1, BestValue = 2, ValueMultiplied = 3, DiscountAndBestValue = 4,
            ValueMultipliedAndBestValue = 5, ValueAddedAndPercentage = 6, None = 7);

}
