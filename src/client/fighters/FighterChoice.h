#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/fighters/Screens.h"

namespace tolvex {

// What a list of fighters is for; its rows show what matters then.
ENUMERATION(FighterSelectMode, std::int32_t, Roster = 0, Tutorial = 1, FighterSelectUnranked = 2,
            FighterSelectRanked = 3, OpponentSelectionFriend = 4, OpponentSelectionSelf = 5, TrainingSelection = 6);

ENUMERATION(FighterSelectSorting, std::int32_t, Unsorted = 0, BySkillPointsAscending = 1, BySkillPointsDescending = 2,
            ByResourcesAscending = 3, ByResourcesDescending = 4, ByTrophyCountAscending = 5,
            ByTrophyCountDescending = 6, ByWeightclassAscending = 7, ByWeightclassDescending = 8);

// An entry of such a list, for rows of `GUI/Widgets/RosterFighterInformation`.
struct FighterSelectElementData {
    FighterPointer Fighter;
    FighterSelectMode SelectMode{};
    bool WarnsOfPoints = false;
};

// From whom the player may choose, and what follows. The screen stays open; whoever is told goes on from there:
//   ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
//       FighterChoice{.title = Screens_Titles::fighterSelect, .onChosen = {this, &QuickFight::FighterChosen}});
struct FighterChoice {
    std::string title;
    FighterSelectMode mode = FighterSelectMode::FighterSelectUnranked;
    Question<std::vector<FighterPointer>>
        fighters{}; // asked whenever somebody has changed; else all of the player's own
    Delegate<const FighterPointer&> onChosen{};
    bool ignoresActivity = false; // else who trains has to end that first
    std::string whenEmpty{};
    bool warnsOfPoints = false; // marks who would fight without points that wait for him
    // Then it is too late to choose, which is told to a player who sees the list or comes back to it.
    std::optional<DateTime> until{};
    Delegate<> onTimeUp{};
};

}
