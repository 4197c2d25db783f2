#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/arena/ArenaRankingData.h"

#include <vector>

namespace tolvex {

class FighterPortrait;

// One fighter of the group, in the color of the result that the rank would bring on Monday.
class ArenaRankingElement : public Component {
public:
    void UpdateData(const ArenaRankingData& data);

    DESCRIBED(ArenaRankingElement)

private:
    Ref<ui::Label> rank, name, score;
    Ref<ui::Sprite> way, mark;
    Ref<FighterPortrait> face; // only for the player's own fighter
    Ref<SceneObject> mine;
};

// The standings of a group. If the player's fighter has moved since the last visit, the row slides from its old place
// to the new one.
class ArenaLeaderboard : public Component {
public:
    // Without `glides`, all rows are placed at once.
    void FillRankingsGrid(std::vector<ArenaRankingData> rankingsList, std::int64_t userFighterID, bool glides);

    DESCRIBED(ArenaLeaderboard)

private:
    Routine AnimateRankChange(ArenaRankingData previouslySeen);
    // Places the player's row at `ownRank` and keeps the order of the others.
    void PlaceRows(std::int32_t ownRank, float duration);

    std::vector<ArenaRankingData> shown;
    RoutineHandle animateRankChangeRoutine;
};

}
