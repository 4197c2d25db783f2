#pragma once

#include "base/ui/Button.h"
#include "base/ui/Carousel.h"
#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/TeamVsTeamFighterData.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// A weight class, and the fighter whom the player offers in it. The one in the middle is animated.
class TVTRegistrationElement : public Component {
public:
    Event<TVTRegistrationElement&> OnPressed;

    void Init(std::uint8_t weightClass);
    void UpdateUI(const TeamFighterPointer& offered); // null for no fighter
    void ToggleCentered(bool centered);
    std::uint8_t WeightClass() const { return weightClass; }
    const TeamFighterPointer& Fighter() const { return fighter; }
    void Press() { OnPressed(*this); }

    DESCRIBED(TVTRegistrationElement)

private:
    void ShowFighter();

    std::uint8_t weightClass = 0;
    TeamFighterPointer fighter;
    bool isCentered = false;
    Ref<FighterFigure> figure;
    Ref<FighterPortrait> portrait;
    Ref<SceneObject> beam;
    Ref<SceneObject> nobody;
    Ref<ui::Label> weightClassName;
    Ref<ui::Label> selectedFighterName;
    Ref<SceneObject> levelFact;
    Ref<ui::Label> level;
};

// Before the season's fights, each member can offer their team one fighter per weight class.
class TVTRegistrationScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void ChooseFighter();
    void RetractFighter();
    void OpenApplicantsScreen();

    DESCRIBED(TVTRegistrationScreen)

private:
    TVTRegistrationElement* Current() const;
    void ShowFighters();
    void ShowActions();
    void ObjectCentered(int index);
    void ElementPressed(TVTRegistrationElement& element);
    void FighterPicked(const FighterPointer& picked);

    TemplateOf<TVTRegistrationElement> element;
    std::vector<Ref<TVTRegistrationElement>> registrationElements; // from the lightest class
    Ref<TVTRegistrationElement> alive;
    Ref<ui::Carousel> classes;
    Ref<RealtimeTimer> timer;
    Ref<ui::Button> applicants;
    Ref<ui::Button> choose;
    Ref<ui::Button> retract;
};

}
