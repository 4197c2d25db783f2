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

class GameplanDisciplineSlotsDisplay;

// A fighter's game plans, one for each kind of fight: an approach, a defensive focus, and ten points for each place of
// the mat. Changes are saved automatically.
class FighterTactics : public ScreenOf<FighterVisit>, public IUnfinishedPage {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;

    // Gives a tactic this many tenths, or the remaining ones. Returns its new value.
    std::uint8_t SetPoints(std::uint8_t tactic, std::uint8_t wished);
    void ShowTactic(std::uint8_t tactic);
    void ShowFree();
    void PlacePressed();
    void ApproachPressed();
    void ToggleTalentsInfo();
    void OnApplyToAll();
    void Done();
    // Before a fight, only plans for ranked fights below the highest division count.
    bool IsUnfinished() override;
    void AskToLeave(const Delegate<>& go) override;
    void ReadyCheck(const Delegate<>& ifReady);
    // Does the check if a game plan is visible, and otherwise continues at once.
    static void CheckVisiblePlan(const Delegate<>& ifReady);

    DESCRIBED(FighterTactics)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    std::vector<std::string> Plans() const;
    FighterInfo::Gameplan& Plan() { return Fighter()->GetTactic(selectedTacticKey); }
    FighterInfo::Gameplan& OwnPlan();
    std::uint8_t ValueOf(std::uint8_t tactic);
    int PointsLeft(std::uint8_t place);
    // Whether points are left and the player hasn't disabled the question about them.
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
    Ref<FighterFigure> preview; // of a move, which may need two fighters
    Ref<ui::Label> tacticName;
    Ref<ui::Label> tacticText;
    Ref<GameplanDisciplineSlotsDisplay> cards;
    Ref<SceneObject> talents; // visible if the fighter has talents
    Ref<ui::DropDownGrid> plan;
    Ref<ui::Label> context;
    std::vector<Ref<ui::Toggle>> places; // by discipline
    Ref<SceneObject> stylePart;
    std::vector<Ref<ui::Toggle>> approaches; // defensive, balanced, aggressive
    Ref<ui::DropDownGrid> defence;
    Ref<OutcomeSliderGrid> outcomes;
    std::vector<std::shared_ptr<TacticOutcomeOutput>> effects; // of the approach, one bar each
    Ref<SceneObject> stancePart;
    Ref<ui::ListView> sliders;
    Ref<ui::Label> free;
    Ref<SceneObject> done;
    Ref<SceneObject> fightPlace; // space for the button that starts the fight
};

}
