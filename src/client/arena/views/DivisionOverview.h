#pragma once

#include "base/engine/Routine.h"
#include "base/ui/ListRow.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
namespace ui {
class Label;
class ListView;
class ProgressBar;
class Sprite;
}

// One division of the list, and its bonuses.
struct DivisionOnLadder {
    std::int32_t id = 0;
    RowPointer<LeagueDivisionsGRSI> division;
    RowPointer<LeagueDivisionsGRSI> below; // null for the lowest
    bool isOwn = false;
    bool isAbove = false; // not reached by the fighter yet
    bool isHighest = false;
    const float* wayFilled = nullptr; // owned by the screen
};

class DivisionOverviewMilestone : public ui::RowOf<DivisionOnLadder> {
public:
    void ShowWay(float filled);

    DESCRIBED(DivisionOverviewMilestone)

protected:
    void Fill(const DivisionOnLadder& entry) override;
    std::int64_t IdOf(const DivisionOnLadder& entry) const override { return entry.id; }

private:
    Ref<ui::Sprite> badge;
    Ref<ui::Label> name, damage, health, mitigation, initiative;
    Ref<MultiCurrencyDisplay> reward;
    Ref<SceneObject> highlight, curtain, reached;
    Ref<ui::ProgressBar> way; // progress to the next division
};

// All divisions from the lowest to the highest, with the fighter's position.
class DivisionOverview : public ScreenOf<FighterPointer> {
public:
    // Explains the arena before the first visit. The player can only continue.
    void ShowTutorial(const Delegate<>& completed);

    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(DivisionOverview)

private:
    void ShowBonuses(const LeagueDivisionsGRSI& own);
    Routine FillWay(int place);
    void GoToFight();

    Ref<ui::ListView> milestones;
    Ref<ui::Label> fighterName;
    Ref<FighterFigure> figure;
    std::vector<Ref<SceneObject>> bonuses;
    Ref<SceneObject> goToArena;
    float wayFilled = 0; // in divisions, counted from the lowest
    bool isTutorialActivated = false;
    Delegate<> onComplete;
};

}
