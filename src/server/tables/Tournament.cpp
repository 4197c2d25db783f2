/*
 * Describes tournaments, their brackets, their entries and private tournaments, and binds each to
 * its own table. Brackets and entries refer to their tournament by `TournamentId`, and an entry
 * also names a bracket. Each table is built on the first call of its `Rows()`.
 */
#include "server/tables/Tournament.h"

#include "server/store/Table.h"
#include "shared/rules/TournamentHelper.h"

namespace tolvex::server {

DESCRIBE(Tournament) {
    FIELDS(Id, Category, State, Participants, WeightClass, FighterLevel, Strength, IsGameEvent, Begins, Stage, Pause,
           Winner, Created, Changed);
}
DESCRIBE(TournamentBracket) {
    FIELDS(Id, TournamentId, Seed, Stage, FirstFighterId, SecondFighterId, WinnerFighterId, NextRound, Finished,
           WasDrawn, Created, Changed);
}
DESCRIBE(TournamentEntry) {
    FIELDS(Id, TournamentId, FighterId, UserId, IsPlayed, IsOver, HasReward, CountsForTeam, BracketId, Stage, Place,
           Health);
}
// Only the two added members are listed; the names given to the table below, such as `Status`,
// come from the base description.
DESCRIBE(PrivateTournament, PrivateTournamentDTO) {
    FIELDS(Pot, Answered);
}

// Calculated from `Participants` on each call and not stored, so the two can't disagree. `Stage`
// is a separate, stored member.
std::int16_t Tournament::Stages() const {
    return static_cast<std::int16_t>(TournamentHelper::GetStageCount(Participants));
}

const Table& Tournament::Rows() {
    static const Table table("tournaments", Description::Of<Tournament>(),
                             {"Category", "State", "WeightClass", "FighterLevel", "Created"});
    return table;
}

const Table& TournamentBracket::Rows() {
    static const Table table("tournamentBrackets", Description::Of<TournamentBracket>(), {"TournamentId", "Seed"});
    return table;
}

const Table& TournamentEntry::Rows() {
    static const Table table("tournamentEntries", Description::Of<TournamentEntry>(),
                             {"TournamentId", "FighterId", "UserId", "IsPlayed", "IsOver"});
    return table;
}

const Table& PrivateTournament::Rows() {
    static const Table table("privateTournaments", Description::Of<PrivateTournament>(),
                             {"UserId", "TournamentId", "Status", "Created"});
    return table;
}

}
