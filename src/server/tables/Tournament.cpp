#include "server/tables/Tournament.h"

#include "server/store/Table.h"
#include "shared/rules/TournamentHelper.h"

namespace tolvex::server {

DESCRIBE(Tournament) {
    d.Field("Id", &Tournament::Id)
        .Field("Category", &Tournament::Category)
        .Field("State", &Tournament::State)
        .Field("Participants", &Tournament::Participants)
        .Field("WeightClass", &Tournament::WeightClass)
        .Field("FighterLevel", &Tournament::FighterLevel)
        .Field("Strength", &Tournament::Strength)
        .Field("IsGameEvent", &Tournament::IsGameEvent)
        .Field("Begins", &Tournament::Begins)
        .Field("Stage", &Tournament::Stage)
        .Field("Pause", &Tournament::Pause)
        .Field("Winner", &Tournament::Winner)
        .Field("Created", &Tournament::Created)
        .Field("Changed", &Tournament::Changed);
}
DESCRIBE(TournamentBracket) {
    d.Field("Id", &TournamentBracket::Id)
        .Field("TournamentId", &TournamentBracket::TournamentId)
        .Field("Seed", &TournamentBracket::Seed)
        .Field("Stage", &TournamentBracket::Stage)
        .Field("FirstFighterId", &TournamentBracket::FirstFighterId)
        .Field("SecondFighterId", &TournamentBracket::SecondFighterId)
        .Field("WinnerFighterId", &TournamentBracket::WinnerFighterId)
        .Field("NextRound", &TournamentBracket::NextRound)
        .Field("Finished", &TournamentBracket::Finished)
        .Field("WasDrawn", &TournamentBracket::WasDrawn)
        .Field("Created", &TournamentBracket::Created)
        .Field("Changed", &TournamentBracket::Changed);
}
DESCRIBE(TournamentEntry) {
    d.Field("Id", &TournamentEntry::Id)
        .Field("TournamentId", &TournamentEntry::TournamentId)
        .Field("FighterId", &TournamentEntry::FighterId)
        .Field("UserId", &TournamentEntry::UserId)
        .Field("IsPlayed", &TournamentEntry::IsPlayed)
        .Field("IsOver", &TournamentEntry::IsOver)
        .Field("HasReward", &TournamentEntry::HasReward)
        .Field("CountsForTeam", &TournamentEntry::CountsForTeam)
        .Field("BracketId", &TournamentEntry::BracketId)
        .Field("Stage", &TournamentEntry::Stage)
        .Field("Place", &TournamentEntry::Place)
        .Field("Health", &TournamentEntry::Health);
}
DESCRIBE(PrivateTournament) {
    d.Base<PrivateTournamentDTO>()
        .Field("Pot", &PrivateTournament::Pot)
        .Field("Answered", &PrivateTournament::Answered);
}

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
