/*
 * Says whether a step of a purchase path is free, an advertisement or a purchase.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(PurchasePathNodeType, std::int32_t, Free = 0, Ad = 1, Purchase = 2);

}
