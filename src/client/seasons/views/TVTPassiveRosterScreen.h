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
#include "client/seasons/widgets/TVTTeamLights.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"

#include <array>

namespace tolvex {

// A fighter in a team's roster, or a free place.
class TVTPassiveRosterElement : public Component {
public:
    Event<TVTPassiveRosterElement&> OnPressed;

    // `isActive`: the fighter is assigned; nullopt if the player may not know it.
    void UpdateFighter(const TeamFighterPointer& fighter, std::optional<bool> isActive);
    void Choose(bool isChosen);
    void SetTeamColor(Color color);
    const TeamFighterPointer& Fighter() const { return fighter; } // null for a free place
    void Press() { OnPressed(*this); }

    DESCRIBED(TVTPassiveRosterElement)

private:
    TeamFighterPointer fighter;
    Ref<SceneObject> filledSlotParent;
    Ref<SceneObject> emptySlotParent;
    Ref<ui::Widget> chosen;
    Ref<ui::Widget> portraitFrame;
    Ref<FighterPortrait> portrait;
    Ref<ui::Label> nameLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<ui::Label> note;
    Ref<SceneObject> activeIndicator;
    Ref<SceneObject> isYourFighterSelected;
};

// The possible fighters for the next match in each class. Officers of the player's team assign a fighter here. The
// player changes the class by swiping, with the arrows, or from the list.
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
    // The parts of the screen that each team has.
    struct Side {
        std::int64_t teamID = 0;
        TeamFighters roster;
        std::vector<Ref<TVTPassiveRosterElement>>* elements = nullptr;
        TeamFighterPointer standing; // the fighter shown in the cage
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
    float swiped = 0;          // distance to the right
    std::array<Side, 2> sides; // red and blue
    TeamFighterPointer pressed;
    bool isEjectingUser = false;
    std::vector<Ref<TVTPassiveRosterElement>> redElements;
    std::vector<Ref<TVTPassiveRosterElement>> blueElements;
    Ref<SceneObject> teams;
    Ref<TVTTeamLights> teamLights;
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
