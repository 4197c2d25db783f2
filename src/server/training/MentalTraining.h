/*
 * Remembers how many purchases fell on the latest purchase day, so a new day counts from zero
 * without a reset.
 */
#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex::server {

struct MentalTrainingState {
    std::int32_t PurchaseDay = 0; // days since 2000
    std::int32_t PurchasesOnThatDay = 0;
    DESCRIBED(MentalTrainingState)

    std::int32_t PurchasesOn(std::int32_t day) const { return day == PurchaseDay ? PurchasesOnThatDay : 0; }
};

}
