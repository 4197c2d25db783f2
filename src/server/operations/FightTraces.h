#pragma once

#include "server/Transaction.h"
#include "server/tables/Fight.h"

namespace tolvex::server {

// What every fight leaves behind when it has been seen, whatever its kind: the results and moves that are counted, the
// score of the two against each other, and for those who were sent into it their rest and the stamina it took.
void LeaveTraces(Transaction& work, const Fight& fight, const FightDTO& record);

}
