#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/TeamMatchup.h"

namespace tolvex::server {

class SeasonClock;

// The championship of a season: each day the winners of the day before meet, until one team is left.
namespace TitleTree {

// Creates the matchups with the best teams of the highest division. The strongest are in different halves.
void Plant(Transaction& tx, const SeasonClock& clock);
// Moves the winner to the next round. The new opponent is shown when the neighbouring matchup is over too.
void Advance(Transaction& tx, const TeamMatchup& matchup);

}

}
