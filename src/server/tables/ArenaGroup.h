#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// Fighters of one division and weight class who fight each other in an arena season.
struct ArenaGroup {
    std::int64_t Id = 0;
    std::int32_t Season = 0; // its end, in seconds since 2000
    std::int32_t Division = 0;
    std::uint8_t WeightClass = 0;
    std::int32_t FirstFight = 0; // 0 while others can join
    std::int32_t Pause = 0;      // seconds between two rounds
    std::int32_t Round = 0;      // the next round without planned fights

    std::int32_t DateOf(std::int32_t round) const { return FirstFight + round * Pause; }

    DESCRIBED(ArenaGroup)
    static const Table& Rows();
};

struct ArenaMember {
    std::int64_t Id = 0;
    std::int64_t GroupId = 0;
    std::int64_t FighterId = 0;
    std::int64_t UserId = 0;
    std::int32_t Place = 0; // from 0; determines the opponent in each round
    std::int32_t Points = 0;

    DESCRIBED(ArenaMember)
    static const Table& Rows();
};

}
