/*
 * Finds the table row for a fighter's or team's result. Each overload first turns the stage of
 * elimination into a place with TournamentHelper::GetPlacement, then looks for that place in its
 * own table. The two fighter tables also need a matching level, and share one search.
 */
#include "shared/rules/TournamentRewardHelper.h"

#include "shared/rules/TournamentHelper.h"

namespace tolvex {

namespace {

// If two rows have the same level and place, the later one counts.
template<class TGrid>
RowPointer<typename TGrid::Row> Find(const TGrid& rewards, std::int32_t level, std::int32_t place) {
    const auto rows = rewards.Values();
    // Searches from the end so that the first match is the last such row. The index is unsigned,
    // so it runs one higher than the row and stops at 0 instead of wrapping around.
    for (std::size_t i = rows.Size(); i > 0; --i) {
        const auto row = rows.At(i - 1).second;
        if (row->FighterLevel == level && row->Position == place) return row;
    }
    return nullptr;
}

}

RowPointer<FightClubRewardsGRSI> TournamentRewardHelper::GetRewards(const FightClubRewardsGSI& rewards,
                                                                    std::int32_t fighterLevel,
                                                                    std::int32_t stageEliminated,
                                                                    std::int32_t totalStages, bool isWinner) {
    const auto place = TournamentHelper::GetPlacement(stageEliminated, totalStages, isWinner);
    if (auto found = Find(rewards, fighterLevel, place)) return found;
    // A default row lets callers read the reward without checking for null, unlike with the other
    // two overloads.
    return std::make_shared<const FightClubRewardsGRSI>();
}

RowPointer<OfficialTournamentRewardsGRSI>
TournamentRewardHelper::GetRewards(const OfficialTournamentRewardsGSI& rewards, std::int32_t level,
                                   std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner) {
    return Find(rewards, level, TournamentHelper::GetPlacement(stageEliminated, totalStages, isWinner));
}

RowPointer<TeamVsTeamChampionshipRewardGRSI>
TournamentRewardHelper::GetRewards(const TeamVsTeamChampionshipRewardGSI& rewards, std::int32_t stageEliminated,
                                   std::int32_t totalStages, bool isWinner) {
    // The place alone selects the row here, as the search for teams uses no level.
    return rewards.First(&TeamVsTeamChampionshipRewardGRSI::Position,
                         TournamentHelper::GetPlacement(stageEliminated, totalStages, isWinner));
}

}
