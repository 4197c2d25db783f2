#pragma once

#include "server/Transaction.h"
#include "server/tables/ArenaGroup.h"
#include "server/tables/Fight.h"
#include "server/tables/Fighter.h"

#include <vector>

namespace tolvex::server {

// Below the top, every fighter who is strong enough has seven rivals. Each meets each once in a season, at hours that are
// known beforehand, whatever else he does; on Monday the first of a group go up, the last go down, and new groups are drawn.
namespace ArenaLeague {

// Of the season that is on, in seconds since 2000.
std::int32_t SeasonEnd(std::int32_t now);
bool Plays(const Fighter& fighter);

// His place in a group. Who has none gets one among others of his strength, unless the season is nearly over: then null.
const ArenaMember* Enter(Transaction& work, const Fighter& fighter);
std::vector<const ArenaMember*> MembersOf(Transaction& work, std::int64_t group);
// Somebody else takes his place and his points.
void Leave(Transaction& work, std::int64_t fighter);

// Whom a member meets, the first one first. Rounds without an opponent are left out.
struct Meeting {
    const ArenaMember* rival = nullptr;
    std::int32_t date = 0;
    const Fight* fight = nullptr; // from the moment when the game plans are closed
};
std::vector<Meeting> MeetingsOf(Transaction& work, const ArenaMember& member);

}

}
