#pragma once

#include "client/training/views/TrainingPlanScreen.h"

namespace tolvex {

// Plans a training with all skills, machines and trainers visible. It starts only when there is no obstacle.
class TrainingScreen : public TrainingPlanScreen {
public:
    DESCRIBED(TrainingScreen)

protected:
    TrainingScreenMode Mode() const override { return TrainingScreenMode::Advanced; }
    void ShowPlan() override;
};

}
