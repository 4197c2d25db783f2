#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/DivisionNeighbours.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
class Sprite;
}

ENUMERATION(FighterDivisionRankState, std::int32_t, RankUp = 0, RankDown = 1, RankPromotion = 2, NoChange = 3);

class RandomFighterRankElement : public ui::RowOf<FighterRankDivisionData> {
public:
    DESCRIBED(RandomFighterRankElement)

protected:
    void Fill(const FighterRankDivisionData& entry) override;
    std::int64_t IdOf(const FighterRankDivisionData& entry) const override { return entry.Rank; }

private:
    Ref<ui::Label> rank, name, score;
    Ref<SceneObject> mine;
};

// Shows how a fight changed a fighter's position within the division: the row moves to its new place, and near the top
// the next division is visible. Closes automatically afterwards.
class DivisionRankChange : public Component {
public:
    void Show(DivisionNeighbours::List fighterFakeRanksData, const FighterPointer& ownedFighter,
              const Delegate<>& onClose);
    void Hide();

    static FighterDivisionRankState StateOf(std::int32_t oldRank, std::int32_t newRank, bool reachesNextDivision);

    DESCRIBED(DivisionRankChange)

private:
    void Move(const FighterPointer& fighter, std::int32_t newPoints);
    Routine AnimateRankChange(DivisionNeighbours::List before, DivisionNeighbours::List after);

    DivisionNeighbours::List ranks;
    Delegate<> onClose;
    Ref<ui::ListView> grid;
    Ref<ui::Label> rankChangeTitle, currentDivisionName, nextDivisionName;
    Ref<ui::Sprite> currentDivisionIcon, nextDivisionIcon;
    Ref<SceneObject> promotionSection;
};

}
