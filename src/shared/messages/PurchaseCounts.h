#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/CountedPurchase.h"
#include "shared/protocol/Record.h"

#include <cstdint>

namespace tolvex {

// How often the player has made purchases whose price or limit depends on their number. The event PropertiesChanged
// tells this to all devices of the player.
struct PurchaseCountsDTO {
    OrderedMap<CountedPurchase, std::int32_t> Counts;

    DESCRIBED(PurchaseCountsDTO)
};

}
