#pragma once

#include "server/Player.h"

namespace tolvex::server {

// What a day has brought a player so far.
struct TodayState {
    std::int32_t Day = 0;                   // since 2000; 0 before his first one
    std::vector<std::int16_t> OpenedChests; // of those that points for tasks open
    bool HasLeagueReward = false;           // what his fighters' places in the league are worth waits for him
    DESCRIBED(TodayState)
};

namespace Today {

// All days begin at midnight UTC.
constexpr std::int32_t Length = 86400;
constexpr std::int32_t EndOf(std::int32_t now) {
    return (now / Length + 1) * Length;
}

// A new day begins when he is first seen on it; who is away needs no job for it. None begins before the end of his first steps.
TodayState& Of(Player& player);

}

}
