#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/arena/ArenaRankingData.h"

#include <vector>

namespace tolvex {

class FighterPortrait;

// One fighter of the group, in the colour of what his rank would bring him on Monday.
class ArenaRankingElement : public Component {
public:
    void UpdateData(const ArenaRankingData& data);

    DESCRIBED(ArenaRankingElement)

private:
    Ref<ui::Label> rank, name, score;
    Ref<ui::Sprite> zone, mark;
    Ref<FighterPortrait> face; // of the player's own
    Ref<SceneObject> mine;
};

// The standings of a group. When the player's fighter has moved since he last looked, his row glides from its old place
// to the new one.
class ArenaLeaderboard : public Component {
public:
    // Without `glides` everybody stands where he belongs at once.
    void FillRankingsGrid(std::vector<ArenaRankingData> rankingsList, std::int64_t userFighterID, bool glides);

    DESCRIBED(ArenaLeaderboard)

private:
    Routine AnimateRankChange(ArenaRankingData previouslySeen);
    // His row at another place than his own, everybody else in order.
    void PlaceRows(std::int32_t ownRank, float duration);

    std::vector<ArenaRankingData> shown;
    RoutineHandle animateRankChangeRoutine;
    float rowHeight = 78;
};

}
