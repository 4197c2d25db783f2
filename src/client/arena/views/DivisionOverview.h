#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
namespace ui {
class Label;
class ListView;
class Sprite;
}

// One division of the ladder, and what it gives.
struct DivisionOnLadder {
    std::int32_t id = 0;
    RowPointer<LeagueDivisionsGRSI> division;
    RowPointer<LeagueDivisionsGRSI> below; // null for the lowest
    bool isOwn = false;
    bool isAbove = false; // he has not come so far
};

class DivisionOverviewMilestone : public ui::RowOf<DivisionOnLadder> {
public:
    DESCRIBED(DivisionOverviewMilestone)

protected:
    void Fill(const DivisionOnLadder& entry) override;
    std::int64_t IdOf(const DivisionOnLadder& entry) const override { return entry.id; }

private:
    Ref<ui::Sprite> badge;
    Ref<ui::Label> name, damage, health, mitigation, initiative;
    Ref<MultiCurrencyDisplay> reward;
    Ref<SceneObject> highlight, curtain;
};

// All divisions from the lowest to the highest, with a fighter in his own.
class DivisionOverview : public ScreenOf<FighterPointer> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(DivisionOverview)

private:
    Ref<ui::ListView> milestones;
    Ref<ui::Label> fighterName;
    Ref<FighterFigure> figure;
};

}
