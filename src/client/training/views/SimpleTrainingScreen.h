#pragma once

#include "client/training/views/TrainingPlanScreen.h"

namespace tolvex {

// Plans a training in a few taps: the game proposes a machine and a trainer, and shows details only if there is a
// problem with them.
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
    Ref<SceneObject> choice; // the skill list, which covers the modules
    Ref<SceneObject> modules;
    std::optional<TrainingSessionValidity> ledTo; // the obstacle whose module is open
};

}
