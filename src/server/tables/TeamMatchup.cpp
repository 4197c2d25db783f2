#include "server/tables/TeamMatchup.h"

#include "server/store/Table.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(MatchupFight) {
    d.Field("WeightClass", &MatchupFight::WeightClass)
        .Field("FightId", &MatchupFight::FightId)
        .Field("RedId", &MatchupFight::RedId)
        .Field("BlueId", &MatchupFight::BlueId)
        .Field("RedBefore", &MatchupFight::RedBefore)
        .Field("BlueBefore", &MatchupFight::BlueBefore)
        .Field("RedAfter", &MatchupFight::RedAfter)
        .Field("BlueAfter", &MatchupFight::BlueAfter)
        .Field("WinnerId", &MatchupFight::WinnerId)
        .Field("IsOpen", &MatchupFight::IsOpen)
        .Field("BySubmission", &MatchupFight::BySubmission);
}
DESCRIBE(TeamMatchup) {
    d.Field("Id", &TeamMatchup::Id)
        .Field("InstanceId", &TeamMatchup::InstanceId)
        .Field("Stage", &TeamMatchup::Stage)
        .Field("Seed", &TeamMatchup::Seed)
        .Field("RedId", &TeamMatchup::RedId)
        .Field("BlueId", &TeamMatchup::BlueId)
        .Field("State", &TeamMatchup::State)
        .Field("Date", &TeamMatchup::Date)
        .Field("Duration", &TeamMatchup::Duration)
        .Field("ExcludedClass", &TeamMatchup::ExcludedClass)
        .Field("WinnerId", &TeamMatchup::WinnerId)
        .Field("RedPoints", &TeamMatchup::RedPoints)
        .Field("BluePoints", &TeamMatchup::BluePoints)
        .Field("Fights", &TeamMatchup::Fights);
}

std::int32_t TeamMatchup::WinsOf(std::int64_t team) const {
    return static_cast<std::int32_t>(std::ranges::count_if(Fights, [&](const MatchupFight& fight) {
        return fight.WinnerId != 0 && fight.WinnerId == (team == RedId ? fight.RedId : fight.BlueId);
    }));
}

const Table& TeamMatchup::Rows() {
    static const Table table(
        "teamMatchups", Description::Of<TeamMatchup>(),
        {"InstanceId", "Stage", "Seed", "RedId", "BlueId", "State", "Date", "RedPoints", "BluePoints"});
    return table;
}

}
