#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/views/TacticsElements.h"
#include "client/fighters/widgets/OutcomeSlider.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/VekScreen.h"
#include "shared/tables/TacticGSI.h"

namespace tolvex {

// How a fighter is to fight: one plan for each kind of fight, with an approach, something to watch for, and ten points for
// each place of the mat. Whatever is changed here is saved by itself.
class FighterTactics : public ScreenOf<FighterVisit>, public IUnfinishedPage {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;

    // Gives a tactic so many tenths, or those that are left. Tells how many it has now.
    std::uint8_t SetPoints(std::uint8_t tactic, std::uint8_t wished);
    void ShowTactic(std::uint8_t tactic);
    void ShowFree();
    void PlacePressed();
    void ApproachPressed();
    void ToggleTalentsInfo();
    void OnApplyToAll();
    void Done();
    // Of plans for a single fight only those count on which a place in the league depends.
    bool IsUnfinished() override;
    void AskToLeave(const Delegate<>& go) override;
    void ReadyCheck(const Delegate<>& ifReady);

    DESCRIBED(FighterTactics)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    std::vector<std::string> Plans() const;
    FighterInfo::Gameplan& Plan() { return Fighter()->GetTactic(selectedTacticKey); }
    FighterInfo::Gameplan& OwnPlan();
    std::uint8_t ValueOf(std::uint8_t tactic);
    int PointsLeft(std::uint8_t place);
    // Those of a place are left over, and the player wants to be asked about them.
    bool AsksForPoints();
    void PlanChosen(const ui::DropDownItemData& plan, bool byPlayer);
    void DefenceChosen(const ui::DropDownItemData& tactic, bool byPlayer);
    void Choose(std::uint8_t tactic);
    void ShowPlan();
    void ShowOutcome();
    void Changed();
    void HandleSavingFailed(std::int64_t fighterId);

    std::string selectedTacticKey;
    std::uint8_t shownPlace = 1;
    UI_Fighter_Moves shownMove = UI_Fighter_Moves::IDLE_CALM_COLLECTION;
    Ref<FighterFigure> figure;
    Ref<FighterFigure> preview; // of a move, which may take two
    Ref<ui::Label> tacticName;
    Ref<ui::Label> tacticText;
    Ref<SceneObject> talents; // while he has any
    Ref<ui::DropDownGrid> plan;
    Ref<ui::Label> context;
    std::vector<Ref<ui::Toggle>> places; // by discipline
    Ref<SceneObject> stylePart;
    std::vector<Ref<ui::Toggle>> approaches; // defensive, balanced, aggressive
    Ref<ui::DropDownGrid> defence;
    Ref<OutcomeSliderGrid> outcomes;
    std::vector<std::shared_ptr<TacticOutcomeOutput>> effects; // of the approach, a bar for each
    Ref<SceneObject> stancePart;
    Ref<ui::ListView> sliders;
    Ref<ui::Label> free;
    Ref<SceneObject> done;
    Ref<SceneObject> fightPlace; // of the button that begins the fight
};

}
