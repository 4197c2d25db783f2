#include "server/tables/SeasonTeam.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(SeasonTeam) {
    d.Field("Id", &SeasonTeam::Id)
        .Field("InstanceId", &SeasonTeam::InstanceId)
        .Field("TeamId", &SeasonTeam::TeamId)
        .Field("Score", &SeasonTeam::Score)
        .Field("TakesPart", &SeasonTeam::TakesPart)
        .Field("Place", &SeasonTeam::Place)
        .Field("Division", &SeasonTeam::Division)
        .Field("Position", &SeasonTeam::Position);
}
DESCRIBE(SeasonFighter) {
    d.Field("Id", &SeasonFighter::Id)
        .Field("FighterId", &SeasonFighter::FighterId)
        .Field("TeamId", &SeasonFighter::TeamId)
        .Field("UserId", &SeasonFighter::UserId)
        .Field("WeightClass", &SeasonFighter::WeightClass)
        .Field("Status", &SeasonFighter::Status)
        .Field("Health", &SeasonFighter::Health)
        .Field("Rests", &SeasonFighter::Rests)
        .Field("Changed", &SeasonFighter::Changed);
}

const Table& SeasonTeam::Rows() {
    static const Table table("seasonTeams", Description::Of<SeasonTeam>(),
                             {"InstanceId", "TeamId", "Score", "TakesPart", "Place"});
    return table;
}

const Table& SeasonFighter::Rows() {
    static const Table table("seasonFighters", Description::Of<SeasonFighter>(),
                             {"FighterId", "TeamId", "UserId", "WeightClass", "Status", "Health", "Rests", "Changed"});
    return table;
}

}
