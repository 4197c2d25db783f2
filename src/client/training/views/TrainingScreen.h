#pragma once

#include "client/training/views/TrainingPlanScreen.h"

namespace tolvex {

// Plans a training with everything in view: all skills, machines and trainers. It begins only when nothing is in the way.
class TrainingScreen : public TrainingPlanScreen {
public:
    DESCRIBED(TrainingScreen)

protected:
    TrainingScreenMode Mode() const override { return TrainingScreenMode::Advanced; }
    void ShowPlan() override;
};

}
