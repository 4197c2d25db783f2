#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Tournaments.h"

#include <cstdint>
#include <optional>

namespace tolvex::server {

class Table;

// A knockout tournament. Stages and brackets count from 1; brackets count through all stages.
struct Tournament {
    std::int64_t Id = 0;
    FightCategory Category{};
    TournamentState State{};
    std::int32_t Participants = 0; // places in the first stage
    std::uint8_t WeightClass = 0;  // 0 for any
    std::int32_t FighterLevel = 0;
    std::int32_t Strength = 0; // the typical skill points of its fighters
    bool IsGameEvent = false;
    std::int32_t Begins = 0; // the time of the first fights
    std::int16_t Stage = 1;
    std::int32_t Pause = 0; // between stages, if the creator has chosen it
    std::optional<std::int64_t> Winner;
    std::int32_t Created = 0;
    std::int32_t Changed = 0;

    std::int16_t Stages() const;

    DESCRIBED(Tournament)
    static const Table& Rows();
};

struct TournamentBracket {
    std::int64_t Id = 0;
    std::int64_t TournamentId = 0;
    std::int32_t Seed = 0;
    std::int16_t Stage = 1;
    std::int64_t FirstFighterId = 0; // 0 while the place is empty
    std::int64_t SecondFighterId = 0;
    std::int64_t WinnerFighterId = 0;
    std::optional<std::int32_t> NextRound;
    std::optional<std::int32_t> Finished;
    bool WasDrawn = false;
    std::int32_t Created = 0;
    std::int32_t Changed = 0;

    DESCRIBED(TournamentBracket)
    static const Table& Rows();
};

// A fighter in a tournament. The row exists until the fighter is out and the prize is claimed.
struct TournamentEntry {
    std::int64_t Id = 0;
    std::int64_t TournamentId = 0;
    std::int64_t FighterId = 0;
    std::int64_t UserId = 0;
    bool IsPlayed = false; // by a player
    bool IsOver = false;
    bool HasReward = false;
    bool CountsForTeam = false; // in the team's event
    std::int64_t BracketId = 0; // the latest one
    std::int16_t Stage = 1;     // the highest stage reached
    std::int16_t Place = 0;     // 1 for the winner; 0 until the fighter is out
    double Health = 1;          // share of health left, in tournaments without recovery between fights
    DESCRIBED(TournamentEntry)
    static const Table& Rows();
};

// A tournament created by a player. `TournamentId` is its tree.
struct PrivateTournament : PrivateTournamentDTO {
    std::int32_t Pot = 0;      // the money paid so far for the prize
    std::int32_t Answered = 0; // the number of invited managers who have answered

    DESCRIBED(PrivateTournament)
    static const Table& Rows();
};

}
