#pragma once

#include "server/Transaction.h"
#include "server/tables/Team.h"

namespace tolvex::server {

namespace Teams {

// Every record that shows a team's tag beside a name has these two.
template<class Shown>
void Show(Transaction& work, std::int64_t teamId, Shown& shown) {
    const Team* team = teamId != 0 ? work.See<Team>(teamId) : nullptr;
    if (!team) return;
    shown.TeamId = teamId;
    shown.TeamTag = team->Tag;
}

}

}
