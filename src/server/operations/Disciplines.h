#pragma once

#include "server/Transaction.h"
#include "server/fights/Bonus.h"
#include "server/tables/Fighter.h"

#include <vector>

namespace tolvex::server {

namespace Disciplines {

// What the cards that he wears do for him in a fight.
std::vector<Bonus> BonusesOf(Transaction& work, const Fighter& fighter);

}

}
