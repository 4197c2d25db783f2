/*
 * Events that can trigger a temporary deal, such as finished training, low cash or an elimination;
 * None is 0.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TempDealTriggerEvent, std::int32_t, None = 0, TrainingComplete = 1, Level5Discipline = 2,
            LowStaminaDrinks = 3, LowCash = 4, EliminatedFromTournament = 5, LowFcTickets = 6, LowFocusPoints = 7,
            MJDeal1 = 8, MJDeal2 = 9, MJDeal3 = 10, MJDeal4 = 11, MJDeal5 = 12, MJDeal6 = 13);

}
