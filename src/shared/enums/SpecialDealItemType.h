/*
 * Kinds of content that a special deal can hold; they start at 1, so 0 matches none.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(SpecialDealItemType, std::int32_t, Cash = 1, Prestige = 2, Credits = 3, GymItem = 4, Customization = 5,
            Gym = 6, Arena = 7, Custom = 8, CountableItem = 9, TournamentTicket = 10, Stamina = 11, QiPoints = 12,
            OfficialTournamentTicket = 13, VipPoints = 14);

}
