#include "server/tables/Fight.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Fight) {
    d.Base<FightSimpleDTO>()
        .Field("Category", &Fight::Category)
        .Field("Subject", &Fight::Subject)
        .Field("State", &Fight::State)
        .Field("Seed", &Fight::Seed)
        .Field("RedUserId", &Fight::RedUserId)
        .Field("BlueUserId", &Fight::BlueUserId)
        .Field("RedHealth", &Fight::RedHealth)
        .Field("BlueHealth", &Fight::BlueHealth)
        .Field("RedPlan", &Fight::RedPlan)
        .Field("BluePlan", &Fight::BluePlan)
        .Field("RedName", &Fight::RedName)
        .Field("BlueName", &Fight::BlueName)
        .Field("RedTeamId", &Fight::RedTeamId)
        .Field("BlueTeamId", &Fight::BlueTeamId)
        .Field("RedTeamTag", &Fight::RedTeamTag)
        .Field("BlueTeamTag", &Fight::BlueTeamTag)
        .Field("RedDivision", &Fight::RedDivision)
        .Field("BlueDivision", &Fight::BlueDivision)
        .Field("WeightClass", &Fight::WeightClass)
        .Field("RedRankDifference", &Fight::RedRankDifference)
        .Field("BlueRankDifference", &Fight::BlueRankDifference)
        .Field("RedTrophies", &Fight::RedTrophies)
        .Field("BlueTrophies", &Fight::BlueTrophies);
}
DESCRIBE(PairScore) {
    d.Field("Id", &PairScore::Id)
        .Field("FirstId", &PairScore::FirstId)
        .Field("SecondId", &PairScore::SecondId)
        .Field("FirstWins", &PairScore::FirstWins)
        .Field("SecondWins", &PairScore::SecondWins)
        .Field("LastWinnerId", &PairScore::LastWinnerId);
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
