#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/screens/views/VekScreen.h"
#include "client/training/TrainingController.h"
#include "client/training/views/FighterAtWork.h"
#include "client/training/views/FighterModule.h"
#include "client/training/views/TrainingComponentModule.h"

namespace tolvex {

// Where a training is planned: who trains what, on which machine and with whom, how often in a row, and what it brings.
// Both modes of it show the same plan.
class TrainingPlanScreen : public ScreenOf<TrainingVisit> {
public:
    // Without a plan it is about the best fighter.
    void Take(const tolvex::Subject& given) override;
    void Init() override;
    void RefreshScreen() override;
    void Frame() override;

    void OnStartTraining();
    void OnSwitchFighter();
    void OnRefillStamina();
    void IncreaseTrainingLength();
    void DecreaseTrainingLength();
    void SwitchTrainingLength();
    void ShowSkillHelp();
    void ShowFightSkills() { ShowSkillsOfBody(false); }
    void ShowBaseStats() { ShowSkillsOfBody(true); }
    void SwitchMode();

    DESCRIBED(TrainingPlanScreen)

protected:
    virtual TrainingScreenMode Mode() const = 0;
    virtual void ShowPlan();
    // The player wants to begin, and something is in the way: he hears what, and is led to where it can be helped.
    virtual void HandleObstacle(TrainingSessionValidity obstacle);

    TrainingSession& Plan() const { return *Subject().session; }
    void RefreshPlan();
    // Of the two, what is in the way first.
    void LightObstacle(TrainingComponentModule& equipment, TrainingComponentModule& trainer) const;
    bool MayStart() const { return !isStarting && !IsBodyShut(); }

    Ref<TrainingComponentModule> equipmentModule;
    Ref<TrainingComponentModule> trainerModule;
    Ref<ui::Button> start;
    bool isStarting = false;

private:
    void HandleFighterLoaded();
    void HandleFighterFailed(std::int16_t errorCode);
    void HandleStarted();
    void HandleFinished(const TrainingDTO& training);
    void ChooseSuggestedSkill();
    void ShowKindOfSkill();
    void ShowSkillsOfBody(bool baseStats);
    void ShowSkills();
    void ShowGain();
    void ShowQueue();
    void TeachBaseStats();
    void TeachQueue();
    void ChooseSkill(ui::ListRow& row);
    std::shared_ptr<const void> WaitForStart();
    void SetWaiting(bool waits);
    bool IsBodyShut() const; // and the player has come to see it

    bool showsBaseStats = false;

    Ref<FighterAtWork> work;
    Ref<FighterModule> fighter;
    Ref<ui::ListView> skills;
    Ref<SceneObject> skillsSpark; // one has to be chosen
    Ref<ui::ListView> baseStats; // where there is room for them beside the others
    Ref<ui::Label> baseStatsLock; // takes the list's place
    Ref<ui::Toggle> fightSkillsTab;
    Ref<ui::Toggle> baseStatsTab;
    Ref<SceneObject> baseStatsDot; // there is something left to train
    Ref<ui::Label> skillName;
    Ref<ui::Label> before;
    Ref<SceneObject> gain;
    Ref<ui::Label> after;
    Ref<ui::Label> limit; // of a base stat
    Ref<ui::Label> infoText;
    Ref<SceneObject> helpers; // machine and trainer
    Ref<ui::Widget> queue;
    Ref<TutorialHighlight> queueLight;
    Ref<ui::Label> queueLength;
    Ref<ui::Button> less;
    Ref<ui::Button> more;
    Ref<ui::Label> time;
    Ref<SceneObject> mode; // leads to the other one
    Ref<SceneObject> startWheel;
    Ref<SceneObject> startSpark; // everything is ready
};

}
