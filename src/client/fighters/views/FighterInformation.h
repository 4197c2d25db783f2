/*
 * Declares the page for one fighter, which receives a FighterVisit as its subject and holds
 * references to the widgets it fills. The handlers for presses are public, while steps such as
 * confirming a removal or taking a season step are private. Fighter() reads the fighter from the
 * current visit, so the class has no FighterPointer member that could fall out of step with the
 * subject.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/views/FighterInfoSlot.h"
#include "client/fighters/widgets/BeltHandler.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Forward declarations are enough because this header uses these types only inside Ref or as a
// const reference. Code that calls their members needs the full headers.
class AdvancedLeagueDivisionIcon;
class NameWithTeamTag;
class StaminaBar;
struct RankDTO;

// A fighter's main page. Their manager starts all actions here; other players don't see secrets.
class FighterInformation : public ScreenOf<FighterVisit> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;
    void ShowNavigation(const NavigationStep& step) override;

    void NextPressed();
    void OnEditFighter();
    void OnMentalTraining();
    void KickFighterPrompt();
    void ProfilePressed();
    void OnShare();
    // Places count from 0, so this handler passes 0 and the next one passes 1. The place is fixed
    // in each handler, so a third step would need one of its own.
    void SeasonStepPressed() { TakeSeasonStep(0); }
    void OtherSeasonStepPressed() { TakeSeasonStep(1); }
    void OnSelectFighter();

    // Pairs with a DESCRIBE block like the one in FighterProfile.cpp, which lists fields and
    // handlers by name. A member listed there must be renamed in both places.
    DESCRIBED(FighterInformation)

private:
    // Returns a reference and asks the subject again on each call, so callers get the fighter of
    // the present visit.
    const FighterPointer& Fighter() const { return Subject().Introduced(); }
    void UpdateInformation(const FighterInfo& fighter);
    void ShowRank(const RankDTO& rank);
    void UpdateNextPoint();
    void RefillStaminaPressed();
    void UpdateNextStep();
    void UpdateTrainingState();
    void UpdateSeasonSteps();
    void ShowBoss();
    void TakeSeasonStep(std::size_t place);
    void ShowSlots(const FighterInfo& fighter);
    void ShowCard(std::int64_t cardId);
    void TalentPressed(FighterInfoSlot& slot);
    void DisciplinePressed(FighterInfoSlot& slot);
    void ConfirmRemoval();
    void Remove();
    Routine KeepUpToDate();

    Ref<AnimatorCommunicator> exercising; // the shown fighter while they train
    Ref<FighterFigure> figure;
    Ref<ui::Sprite> flag;
    Ref<ui::Label> weight;
    Ref<ui::Label> fighterName;
    Ref<NameWithTeamTag> gymName;
    Ref<ui::Label> opponentDescriptionLabel; // of a team challenge boss
    Ref<ui::Label> level;
    Ref<AdvancedLeagueDivisionIcon> division;
    Ref<SceneObject> ratingFact; // for fighters in the championship
    Ref<ui::Label> rating;
    Ref<ui::Label> wins;
    Ref<ui::Label> losses;
    Ref<SceneObject> drawsFact; // hidden without draws
    Ref<ui::Label> draws;
    Ref<BeltHandler> belts;
    Ref<SceneObject> strength;
    Ref<StaminaBar> staminaBar;
    Ref<ui::Label> nextPoint;
    Ref<ui::ListView> statistics;
    Ref<SceneObject> talentsPart;
    std::vector<Ref<FighterInfoSlot>> talents; // common, rare, epic, legendary
    Ref<SceneObject> cardsPart;
    std::vector<Ref<FighterInfoSlot>> cards;
    Ref<SceneObject> ownActions;
    Ref<SceneObject> profile;
    Ref<SceneObject> share;
    Ref<SceneObject> mindDot;
    Ref<ui::Button> next;
    Ref<ui::Sprite> nextIcon;
    Ref<ui::Label> nextLabel;
    Ref<ui::Label> reasonLabel;               // what keeps the fighter busy
    std::vector<Ref<ui::Button>> seasonSteps; // actions of the team season for this fighter
    Ref<ui::Button> selectFighterButton;      // chooses who fights the boss
};

}
