#pragma once

#include "base/core/Seconds.h"
#include "server/foundation/Player.h"

namespace tolvex::server {

// A player's progress today.
struct TodayState {
    std::int32_t Day = 0;                   // days since 2000; 0 before the first one
    std::int32_t DaysAway = 0;              // days since the last visit when this day began; 0 after a visit
    std::vector<std::int16_t> OpenedChests; // opened chests for daily points
    bool HasLeagueReward = false;           // the league reward isn't claimed yet
    DESCRIBED(TodayState)
};

namespace Today {

// Days begin at midnight UTC.
constexpr std::int32_t EndOf(std::int32_t now) {
    return (now / day + 1) * day;
}

// Starts a new day if this is the first visit on it, or the first thing that counts for a task, such as a league fight
// at night. So absent players need no job. There are no days before the end of the tutorial.
TodayState& Of(Player& player);

// The player is in the game now. Doesn't count while the server catches up, because the player has not been there on the
// days that pass meanwhile.
void Visit(Player& player);

// Whether the player has been in the game on the day of this time or later. The league and the team also fight for
// players who stay away, but nobody gets a letter for that.
bool HasComeSince(Player& player, std::int32_t time);

}

}
