#pragma once

#include "base/engine/Template.h"

#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

// An onboarding step: done, current or still to come.
class OnboardingStepItem : public Component {
public:
    void Init(int step, const std::string& description, int currentStep);

    DESCRIBED(OnboardingStepItem)

private:
    Ref<ui::Label> stepNumber;
    Ref<ui::Label> stepDescription;
    Ref<SceneObject> completedIndicator;
    Ref<SceneObject> currentStepIndicator;
    Ref<SceneObject> incompleteIndicator;
};

// The list of all onboarding steps, below the card with the next one.
class OnboardingStepsContainer : public Component {
public:
    void ToggleStepsContainer();
    void Created() override;
    void Shown() override { Refresh(); }

    DESCRIBED(OnboardingStepsContainer)

private:
    void Refresh();

    TemplateOf<OnboardingStepItem> stepItem;
    Ref<SceneObject> grid;
    std::vector<Ref<OnboardingStepItem>> stepsItems;
};

}
