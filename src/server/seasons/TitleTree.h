#pragma once

#include "server/Transaction.h"
#include "server/tables/TeamMatchup.h"

namespace tolvex::server {

class SeasonClock;

// The championship of a season: on each of its days the winners of the day before meet, until one team is left.
namespace TitleTree {

// The best of the highest division, the strongest in different halves.
void Plant(Transaction& work, const SeasonClock& clock);
// The winner goes on. Nobody knows against whom until that matchup is over as well.
void Advance(Transaction& work, const TeamMatchup& matchup);

}

}
