#pragma once

#include "shared/tables/FightClubRewardsGSI.h"
#include "shared/tables/OfficialTournamentRewardsGSI.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"

namespace tolvex {

// What a fighter gets for the stage in which he dropped out.
namespace TournamentRewardHelper {

// Without a reward it is an empty one.
RowPointer<FightClubRewardsGRSI> GetRewards(const FightClubRewardsGSI& rewards, std::int32_t fighterLevel,
                                            std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner);
// These two answer null.
RowPointer<OfficialTournamentRewardsGRSI> GetRewards(const OfficialTournamentRewardsGSI& rewards, std::int32_t level,
                                                     std::int32_t stageEliminated, std::int32_t totalStages,
                                                     bool isWinner);
RowPointer<TeamVsTeamChampionshipRewardGRSI> GetRewards(const TeamVsTeamChampionshipRewardGSI& rewards,
                                                        std::int32_t stageEliminated, std::int32_t totalStages,
                                                        bool isWinner);

}

}
