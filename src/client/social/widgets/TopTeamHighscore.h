#pragma once

#include "shared/messages/Highscores.h"

#include <optional>
#include <vector>

namespace tolvex {

// A team in a ranking, with the category; events count points differently.
struct TopTeamHighscoreWrapper {
    Record<TeamHighscoreDTO> Data;
    std::optional<HighscoreType> ComparisonType;

    static std::vector<TopTeamHighscoreWrapper> Of(const RecordList<TeamHighscoreDTO>& teams,
                                                   std::optional<HighscoreType> type);
};

}
