#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Purchases whose price or limit depends on how many the player has made, until the server starts to count again.
ENUMERATION(CountedPurchase, std::uint8_t, Stamina = 1, FocusPoints = 2, FightClubTicket = 3, CardStoreRefresh = 4,
            RerollToken = 5);

}
