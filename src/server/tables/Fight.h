#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

class Table;

// The state of a fight. Until it is `Seen`, only the record may reveal the result.
ENUMERATION(FightState, std::uint8_t, Agreed = 0, Computed = 1, Seen = 2);

struct Fight : FightSimpleDTO {
    tolvex::FightCategory Category{};
    std::int64_t Subject = 0; // the id of its bracket, matchup or stage, depending on the category
    FightState State{};
    // Drawn when the fight is agreed, so that the server gets the same result if it has to compute the fight again.
    std::int32_t Seed = 0;
    std::optional<std::int64_t> RedUserId;
    std::optional<std::int64_t> BlueUserId;
    // The share of health left after earlier fights, from 0 to 1.
    double RedHealth = 1;
    double BlueHealth = 1;
    // The game plans for this fight, once they can't change any more; empty before.
    OrderedMap<std::uint8_t, std::uint8_t> RedPlan;
    OrderedMap<std::uint8_t, std::uint8_t> BluePlan;
    // Copies from the time of the fight, since fighters can change their names, teams and divisions, or leave.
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
    std::int32_t RedTrophies = 0; // gained or lost in this fight
    std::int32_t BlueTrophies = 0;

    DESCRIBED(Fight)
    static const Table& Rows();
};

// The wins of two fighters against each other; the one with the smaller id is the first.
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
