#pragma once

#include "base/ui/Button.h"
#include "base/ui/DragTaker.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Tween.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/RosterChoice.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"

#include <array>

namespace tolvex {

// Somebody who could fight for his team, or a free place.
class TVTPassiveRosterElement : public Component {
public:
    Event<TVTPassiveRosterElement&> OnPressed;

    // `isActive`: he is the one who fights, and the player may know it.
    void UpdateFighter(const TeamFighterPointer& fighter, bool isActive);
    void Choose(bool isChosen);
    const TeamFighterPointer& Fighter() const { return fighter; } // null for a free place
    void Press() { OnPressed(*this); }

    DESCRIBED(TVTPassiveRosterElement)

private:
    TeamFighterPointer fighter;
    Ref<SceneObject> filledSlotParent;
    Ref<SceneObject> emptySlotParent;
    Ref<SceneObject> chosen;
    Ref<FighterPortrait> portrait;
    Ref<ui::Label> nameLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<ui::Label> note;
    Ref<SceneObject> activeIndicator;
    Ref<SceneObject> isYourFighterSelected;
};

// Who could fight in the next match, class by class, and for officers of the player's team whom they send. One swipes from
// class to class, steps with the arrows, or chooses one from the list.
class TVTPassiveRosterScreen : public ScreenOf<RosterChoice>, public ui::DragTaker {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnNextWeightclass() { Step(1); }
    void OnPreviousWeightclass() { Step(-1); }
    void OnDetails();
    void OnSelect();

    bool WantsDrag(Vector2 moved) const override;
    void OnDragTaken() override { swiped = 0; }
    void OnDragMoved(Vector2 delta) override;
    void OnDragLeft() override;

    DESCRIBED(TVTPassiveRosterScreen)

private:
    // What both teams have of their own on the screen.
    struct Side {
        std::int64_t teamID = 0;
        TeamFighters roster;
        std::vector<Ref<TVTPassiveRosterElement>>* elements = nullptr;
        TeamFighterPointer standing; // whom the player sees in the cage
    };

    void Step(int by);
    void WeightclassChosen(const ui::DropDownItemData& item, bool byPlayer);
    void ChangeWeightclass(std::uint8_t to);
    void UpdateData();
    void ShowWeightclass();
    void ShowSide(Side& side, const TVTFightInfo& fight);
    void ShowStanding();
    void ElementPressed(TVTPassiveRosterElement& element);
    bool MaySend(const TeamFighterPointer& fighter) const;
    void EjectUserFromScreen();

    std::uint8_t displayedWeightclass = 1;
    float swiped = 0; // to the right
    std::array<Side, 2> sides; // red and blue
    TeamFighterPointer pressed;
    bool isEjectingUser = false;
    std::vector<Ref<TVTPassiveRosterElement>> redElements;
    std::vector<Ref<TVTPassiveRosterElement>> blueElements;
    Ref<SceneObject> teams;
    Ref<TeamBadge> redBadge;
    Ref<TeamBadge> blueBadge;
    Ref<TVTTeamNameDisplay> redTeamName;
    Ref<TVTTeamNameDisplay> blueTeamName;
    Ref<ui::DropDownGrid> weightclassDropdown;
    Ref<ui::Tween> weightClassSwitchTween;
    Ref<ui::Label> excludedWeightClassLabel;
    Ref<RealtimeTimer> timer;
    Ref<FighterFigure> figures;
    Ref<ui::Button> details;
    Ref<ui::Button> select;
};

}
