/*
 * Pairs each team of an answer with the same category, in the order received; an empty answer
 * gives an empty list.
 */
#include "client/social/widgets/TopTeamHighscore.h"

namespace tolvex {

std::vector<TopTeamHighscoreWrapper> TopTeamHighscoreWrapper::Of(const RecordList<TeamHighscoreDTO>& teams,
                                                                 std::optional<HighscoreType> type) {
    std::vector<TopTeamHighscoreWrapper> entries;
    for (const auto& team : teams)
        entries.push_back({team, type});
    return entries;
}

}
