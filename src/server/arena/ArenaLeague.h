#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/ArenaGroup.h"
#include "server/tables/Fight.h"
#include "server/tables/Fighter.h"

#include <vector>

namespace tolvex::server {

// Below the highest division, every fighter who is strong enough has seven rivals. Each pair meets once in a season, on
// a fixed schedule, even if the fighters are busy. On Monday the best of a group are promoted, the last relegated, and
// new groups drawn.
namespace ArenaLeague {

// The end of the current season, in seconds since 2000.
std::int32_t SeasonEnd(std::int32_t now);
bool Plays(const Fighter& fighter);

// The fighter's place in a group. Fighters without one join others of similar strength; null if the season is nearly
// over.
const ArenaMember* Enter(Transaction& tx, const Fighter& fighter);
std::vector<const ArenaMember*> MembersOf(Transaction& tx, std::int64_t group);
// Another fighter takes over the place and the points.
void Leave(Transaction& tx, std::int64_t fighter);

// A member's opponents in order. Skips rounds without one.
struct Meeting {
    const ArenaMember* rival = nullptr;
    std::int32_t date = 0;
    const Fight* fight = nullptr; // set when the game plans are fixed
};
std::vector<Meeting> MeetingsOf(Transaction& tx, const ArenaMember& member);

}

}
