#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The purpose of a fighter list, which decides what its rows show.
ENUMERATION(FighterSelectMode, std::int32_t, Roster = 0, Tutorial = 1, FighterSelectUnranked = 2,
            FighterSelectRanked = 3, OpponentSelectionFriend = 4, OpponentSelectionSelf = 5, TrainingSelection = 6);

ENUMERATION(FighterSelectSorting, std::int32_t, Unsorted = 0, BySkillPointsAscending = 1, BySkillPointsDescending = 2,
            ByResourcesAscending = 3, ByResourcesDescending = 4, ByTrophyCountAscending = 5,
            ByTrophyCountDescending = 6, ByWeightclassAscending = 7, ByWeightclassDescending = 8);

// An entry of a fighter list, for rows of `GUI/Widgets/RosterFighterInformation`.
struct FighterSelectElementData {
    FighterPointer Fighter;
    FighterSelectMode SelectMode{};
    bool WarnsOfPoints = false;
};

// The fighters from whom the player may choose. The screen stays open: `onChosen` decides what happens next.
//   ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
//       FighterChoice{.title = Screens_Titles::fighterSelect, .onChosen = {this, &QuickFight::FighterChosen}});
struct FighterChoice {
    std::string title;
    FighterSelectMode mode = FighterSelectMode::FighterSelectUnranked;
    Question<std::vector<FighterPointer>>
        fighters{}; // called after each change of a fighter; defaults to all of the player's fighters
    Delegate<const FighterPointer&> onChosen{};
    bool ignoresActivity = false; // otherwise a fighter must end their training first
    std::string whenEmpty{};
    bool warnsOfPoints = false; // marks fighters with unassigned skill points
    // The deadline for choosing. A player who sees the list then, or returns to it later, is told.
    std::optional<DateTime> until{};
    Delegate<> onTimeUp{};
};

}
