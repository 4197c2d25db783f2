#pragma once

#include "shared/tables/FightClubRewardsGSI.h"
#include "shared/tables/OfficialTournamentRewardsGSI.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"

namespace tolvex {

// A fighter's reward for the stage in which they were eliminated.
namespace TournamentRewardHelper {

// Returns an empty row when there is no reward.
RowPointer<FightClubRewardsGRSI> GetRewards(const FightClubRewardsGSI& rewards, std::int32_t fighterLevel,
                                            std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner);
// These two return null when there is no reward.
RowPointer<OfficialTournamentRewardsGRSI> GetRewards(const OfficialTournamentRewardsGSI& rewards, std::int32_t level,
                                                     std::int32_t stageEliminated, std::int32_t totalStages,
                                                     bool isWinner);
RowPointer<TeamVsTeamChampionshipRewardGRSI> GetRewards(const TeamVsTeamChampionshipRewardGSI& rewards,
                                                        std::int32_t stageEliminated, std::int32_t totalStages,
                                                        bool isWinner);

}

}
