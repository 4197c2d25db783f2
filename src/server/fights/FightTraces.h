#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Fight.h"

namespace tolvex::server {

// Applies the effects that all seen fights have: counts results and moves, updates the score between the two fighters,
// and costs stamina and rest for those who were sent into the fight.
void LeaveTraces(Transaction& tx, const Fight& fight, const FightDTO& record);

}
