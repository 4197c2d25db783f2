#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/TeamMatchup.h"

namespace tolvex::server {

// Seasons from before the world was created, and matchups that no player could see. Results are random, weighted by
// strength; the fights are only computed when somebody wants to watch them.
namespace SeasonPast {

// Creates the past seasons.
void Remember(Transaction& tx);
bool IsRemembered(Transaction& tx);
// True if nobody could have watched the fights of this date.
bool IsBefore(Transaction& tx, std::int32_t date);

// Sets the results of a matchup without computing its fights.
void Invent(Transaction& tx, TeamMatchup& matchup);
// Computes the fights of such a matchup, so that players can watch them.
void Recall(Transaction& tx, TeamMatchup& matchup);

}

}
