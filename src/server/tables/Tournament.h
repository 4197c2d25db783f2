#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Tournaments.h"

#include <cstdint>
#include <optional>

namespace tolvex::server {

class Table;

// A tree of fights in which the loser drops out. Stages and brackets count from 1, the brackets through all stages.
struct Tournament {
    std::int64_t Id = 0;
    FightCategory Category{};
    TournamentState State{};
    std::int32_t Participants = 0; // corners of the first stage
    std::uint8_t WeightClass = 0;  // 0 for any
    std::int32_t FighterLevel = 0;
    std::int32_t Strength = 0; // skill points of those who fit in
    bool IsGameEvent = false;
    std::int32_t Begins = 0; // its first fights
    std::int16_t Stage = 1;
    std::int32_t Pause = 0; // from stage to stage, where its creator has chosen it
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
    std::int64_t FirstFighterId = 0; // 0 as long as nobody stands in that corner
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

// A fighter in a tournament, from his joining until he is out and his prize has been fetched.
struct TournamentEntry {
    std::int64_t Id = 0;
    std::int64_t TournamentId = 0;
    std::int64_t FighterId = 0;
    std::int64_t UserId = 0;
    bool IsPlayed = false; // by somebody who can be told of it
    bool IsOver = false;
    bool HasReward = false;
    bool CountsForTeam = false; // in the event of his team
    std::int64_t BracketId = 0; // the latest one
    std::int16_t Stage = 1;     // that he has reached
    std::int16_t Place = 0;     // 1 for the winner; 0 until he is out
    double Health = 1;          // the part that his fights have left, where they follow one upon the other
    DESCRIBED(TournamentEntry)
    static const Table& Rows();
};

// What a player has arranged: his tournament's tree hangs on `TournamentId`.
struct PrivateTournament : PrivateTournamentDTO {
    std::int32_t Pot = 0;      // what has been paid for the winner
    std::int32_t Answered = 0; // so many of those who were invited

    DESCRIBED(PrivateTournament)
    static const Table& Rows();
};

}
