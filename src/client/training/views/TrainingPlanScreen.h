#pragma once

#include "base/ui/Button.h"
#include "base/ui/DualProgressBar.h"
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

// Plans a training: fighter, skill, machine, trainer, repetitions and the result. Both modes show the same plan.
class TrainingPlanScreen : public ScreenOf<TrainingVisit> {
public:
    // Without a plan, shows the best fighter.
    void SetSubject(const tolvex::Subject& given) override;
    void Init() override;
    void RefreshScreen() override;
    void Frame() override;
    void ShowNavigation(const NavigationStep& step) override;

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
    // Called when the player wants to start but can't: explains the obstacle and leads to where it can be solved.
    virtual void HandleObstacle(TrainingSessionValidity obstacle);

    TrainingSession& Plan() const { return *Subject().session; }
    void RefreshPlan();
    // Highlights the one that is the first obstacle.
    void LightObstacle(TrainingComponentModule& equipment, TrainingComponentModule& trainer) const;
    bool IsBodyShut() const; // and the player wants to see the base stats
    // During the first training, the player chooses this skill before anything else.
    std::optional<std::uint8_t> SkillToPress() const;

    Ref<TrainingComponentModule> equipmentModule;
    Ref<TrainingComponentModule> trainerModule;
    Ref<ui::Button> start;

private:
    void HandleFighterLoaded();
    void HandleStarted();
    void SetContentVisible(bool isVisible);
    void ChangeFighter(std::int64_t fighterId);
    void GoToNextFighter();
    std::optional<std::uint8_t> FirstSkill() const;
    void ExplainStart();
    void ChooseSuggestedSkill();
    void ShowKindOfSkill();
    void ShowSkillsOfBody(bool baseStats);
    void ShowSkills();
    void ShowGain();
    void ShowQueue();
    void ShowCost();
    void TeachBaseStats();
    void TeachQueue();
    void ChooseSkill(ui::ListRow& row);

    bool showsBaseStats = false;
    bool isUpToDate = false; // the plan needs no refresh when the screen opens
    bool hasStarted = false; // this plan's training

    std::vector<Ref<ui::Widget>> content; // everything in front of the background
    Ref<FighterAtWork> work;
    Ref<FighterModule> fighter;
    Ref<ui::ListView> skills;
    Ref<SceneObject> skillsSpark; // the player must choose a skill
    Ref<ui::ListView> baseStats;  // only where there is room for both lists
    Ref<ui::Label> baseStatsLock; // replaces the list
    Ref<ui::Toggle> fightSkillsTab;
    Ref<ui::Toggle> baseStatsTab;
    Ref<SceneObject> baseStatsDot; // there are base stats left to train
    Ref<ui::Label> skillName;
    Ref<ui::Label> before;
    Ref<SceneObject> gain;
    Ref<ui::Label> after;
    Ref<ui::Label> limit;
    Ref<ui::DualProgressBar> skillBar; // where there is room for it; otherwise only base stats show their limit
    Ref<ui::Label> infoText;
    Ref<SceneObject> helpers; // machine and trainer
    Ref<ui::Widget> queue;
    Ref<TutorialHighlight> queueLight;
    Ref<ui::Label> queueLength;
    Ref<ui::Button> less;
    Ref<ui::Button> more;
    Ref<ui::Label> time;
    Ref<SceneObject> cost; // on the start button
    Ref<ui::Label> staminaCost;
    Ref<SceneObject> mode;       // switches to the other mode
    Ref<SceneObject> startSpark; // the training can start
};

}
