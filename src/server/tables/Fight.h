#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

class Table;

// How far a fight has come. Until it has been seen, only its record tells how it ended.
ENUMERATION(FightState, std::uint8_t, Agreed = 0, Computed = 1, Seen = 2);

struct Fight : FightSimpleDTO {
    tolvex::FightCategory Category{};
    std::int64_t Subject = 0; // what it belongs to: a bracket, a matchup, a stage; the category tells
    FightState State{};
    std::optional<std::int64_t> RedUserId;
    std::optional<std::int64_t> BlueUserId;
    // The part that an earlier fight has left of their health, from 0 to 1.
    double RedHealth = 1;
    double BlueHealth = 1;
    // By which they fight, from the moment when they can no longer change it; empty before.
    OrderedMap<std::uint8_t, std::uint8_t> RedPlan;
    OrderedMap<std::uint8_t, std::uint8_t> BluePlan;
    // As they were then, since fighters change their names, teams and divisions, and leave.
    std::string RedName;
    std::string BlueName;
    std::int64_t RedTeamId = 0;
    std::int64_t BlueTeamId = 0;
    std::string RedTeamTag;
    std::string BlueTeamTag;
    std::int32_t RedDivision = 0;
    std::int32_t BlueDivision = 0;
    std::uint8_t WeightClass = 0;
    double RedRankDifference = 0;
    double BlueRankDifference = 0;
    std::int32_t RedTrophies = 0; // won or lost by it
    std::int32_t BlueTrophies = 0;

    DESCRIBED(Fight)
    static const Table& Rows();
};

// How often each of two fighters has won against the other; the one with the smaller id is the first.
struct PairScore {
    std::int64_t Id = 0;
    std::int64_t FirstId = 0;
    std::int64_t SecondId = 0;
    std::int32_t FirstWins = 0;
    std::int32_t SecondWins = 0;
    std::int64_t LastWinnerId = 0;

    DESCRIBED(PairScore)
    static const Table& Rows();
};

}
