#pragma once

#include "client/training/views/TrainingPlanScreen.h"

namespace tolvex {

// Plans a training in a few touches: the game proposes machine and trainer, and shows more of them when they are in the way.
class SimpleTrainingScreen : public TrainingPlanScreen {
public:
    void Init() override;
    void CloseModules();

    DESCRIBED(SimpleTrainingScreen)

protected:
    TrainingScreenMode Mode() const override { return TrainingScreenMode::Simple; }
    void ShowPlan() override;
    void HandleObstacle(TrainingSessionValidity obstacle) override;

private:
    void UpdateStart();
    void OpenModule(const Ref<TrainingComponentModule>& module);
    void LeadTo(const Ref<TrainingComponentModule>& module);

    Ref<TrainingComponentModule> machine;
    Ref<TrainingComponentModule> trainer;
    Ref<SceneObject> choice; // of skills, behind which the modules lie
    Ref<SceneObject> modules;
    std::optional<TrainingSessionValidity> ledTo; // what is in the way and lies open
};

}
