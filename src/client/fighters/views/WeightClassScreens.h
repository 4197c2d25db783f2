#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"
#include "shared/enums/FighterSwitchWeightClassStatus.h"

namespace tolvex {

class AdvancedLeagueDivisionIcon;

// Whether the player has progressed far enough to move fighters to other weight classes.
bool IsWeightClassSwitchAllowed();

// A fighter who might move, or a possible target class.
struct WeightClassLine {
    std::int64_t id = 0;
    std::string name;
    std::string note;
    bool isPossible = false;
    bool hasMessage = false;  // a press first explains something
    FighterPointer fighter{}; // null for a weight class
};

class WeightClassToSwitchToElement : public ui::RowOf<WeightClassLine> {
public:
    DESCRIBED(WeightClassToSwitchToElement)

protected:
    void Fill(const WeightClassLine& line) override;
    std::int64_t IdOf(const WeightClassLine& line) const override { return line.id; }

private:
    Ref<ui::Label> name;
    Ref<ui::Label> note;
    Ref<ui::Label> state;
    Ref<SceneObject> info;
};

// Adds the fighter's face, level and division.
class SwitchFighterToWeightClassElement : public WeightClassToSwitchToElement {
public:
    DESCRIBED(SwitchFighterToWeightClassElement)

protected:
    void Fill(const WeightClassLine& line) override;

private:
    Ref<FighterPortrait> face;
    Ref<ui::Label> level;
    Ref<AdvancedLeagueDivisionIcon> division;
};

// The player's fighters in one weight class, and which of them may leave it.
class ViewFightersInWeightClassScreen : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void PreviousPressed() { Step(-1); }
    void NextPressed() { Step(1); }

    DESCRIBED(ViewFightersInWeightClassScreen)

private:
    void ShowClasses();
    void ClassChosen(const ui::DropDownItemData& chosen, bool byPlayer);
    void Step(int by);
    void ShowFighters();
    void FighterPressed(ui::ListRow& row);
    FighterSwitchWeightClassStatus GetFighterStatus(std::int64_t fighterId) const;

    std::uint8_t displayedWeightClass = 1;
    std::map<std::int64_t, FighterSwitchWeightClassStatus> statuses;
    Ref<ui::DropDownGrid> classes;
    Ref<ui::ListView> fighters;
    Ref<ui::Label> nobody;
};

// The weight classes that a fighter can move to. The move can't be undone.
class WeightClassToSwitchToScreen : public ScreenOf<FighterPointer> {
public:
    void Open() override;
    void RefreshScreen() override;

    DESCRIBED(WeightClassToSwitchToScreen)

private:
    void ClassPressed(ui::ListRow& row);
    void Switch(std::uint8_t weightClass);

    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName;
    Ref<ui::ListView> classes;
};

}
