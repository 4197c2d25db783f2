#pragma once

#include "server/Transaction.h"
#include "server/tables/TeamMatchup.h"

namespace tolvex::server {

// What happened before the world began, and as long as no player could see it. Results are drawn by strength; their fights are only looked for when somebody
// wants to see them.
namespace SeasonPast {

// The seasons before this one.
void Remember(Transaction& work);
bool IsRemembered(Transaction& work);
// Whether somebody could have watched what happened then.
bool IsBefore(Transaction& work, std::int32_t date);

// Takes the place of the fights of an evening, and of its end.
void Invent(Transaction& work, TeamMatchup& matchup);
// From now on its fights can be watched.
void Recall(Transaction& work, TeamMatchup& matchup);

}

}
