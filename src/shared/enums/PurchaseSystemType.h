#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The store that confirms a purchase.
ENUMERATION(PurchaseSystemType, std::int32_t, Apple = 0, Google = 1, EngineEditor = 2, Zaze = 4);

}
