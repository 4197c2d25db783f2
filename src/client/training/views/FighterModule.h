#pragma once

#include "base/ui/Button.h"
#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"

namespace tolvex {

class TrainingSession;

// The fighter of a plan: level and stamina, with the changes that the training would make.
class FighterModule : public Component {
public:
    void Show(const TrainingSession& plan);
    std::int32_t ShownStamina() const { return shownStamina; }

    DESCRIBED(FighterModule)

private:
    void ShowLevel(const TrainingSession& plan);
    void ShowStamina(const TrainingSession& plan);

    std::int32_t shownStamina = 0;

    Ref<ui::Label> fighterName;
    Ref<SceneObject> warning; // the fighter can't do this training now
    Ref<SceneObject> star;    // the fighter's origin favors some skills
    Ref<ui::Label> level;
    Ref<ui::DualProgressBar> levelBar;
    Ref<ui::ProgressBar> highestBar; // how far the fighter was before a reset
    Ref<ui::Label> levelPoints;
    Ref<ui::DualProgressBar> staminaBar;
    Ref<ui::Label> stamina;
    Ref<ui::Button> refill;
    Ref<SceneObject> refillSpark; // not enough stamina for this training
};

}
