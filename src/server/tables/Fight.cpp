/*
 * Describes fights and the scores of fighter pairs, and binds each description to a named table.
 * Each `Rows()` builds its table on the first call and returns the same object from then on.
 */
#include "server/tables/Fight.h"

#include "server/store/Table.h"

namespace tolvex::server {

// The description starts from that of FightSimpleDTO, so only the members that Fight adds are
// listed.
DESCRIBE(Fight, FightSimpleDTO) {
    FIELDS(Category, Subject, State, Seed, RedUserId, BlueUserId, RedHealth, BlueHealth, RedPlan, BluePlan, RedName,
           BlueName, RedTeamId, BlueTeamId, RedTeamTag, BlueTeamTag, RedDivision, BlueDivision, WeightClass,
           RedRankDifference, BlueRankDifference, RedTrophies, BlueTrophies);
}
DESCRIBE(PairScore) {
    FIELDS(Id, FirstId, SecondId, FirstWins, SecondWins, LastWinnerId);
}

const Table& Fight::Rows() {
    static const Table table("fights", Description::Of<Fight>(),
                             {"RedId", "BlueId", "RedUserId", "BlueUserId", "Category", "Subject", "Date", "State"});
    return table;
}

const Table& PairScore::Rows() {
    static const Table table("scores", Description::Of<PairScore>(),
                             {"FirstId", "SecondId", "FirstWins", "SecondWins", "LastWinnerId"});
    return table;
}

}
