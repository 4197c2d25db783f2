/*
 * Shows the onboarding steps as a list in which one number decides the look of each row. Refresh
 * finds the first step that isn't completed and passes its number to every Init, which compares it
 * with the row's own. This happens when the container is shown and after each quest update.
 */
#include "client/hub/views/OnboardingStepsContainer.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/quests/OnboardingQuests.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"
#include "texts/Hub.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(OnboardingStepItem, Component) {
    FIELDS(stepNumber, stepDescription, completedIndicator, currentStepIndicator, incompleteIndicator);
}
DESCRIBE(OnboardingStepsContainer, Component) {
    FIELDS(stepItem, grid);
}

// Both numbers count from 1, and exactly one of the three indicators is active. With a currentStep
// of 3, step 2 is completed, step 3 is current, and step 4 is incomplete with a paler description.
void OnboardingStepItem::Init(int step, const std::string& description, int currentStep) {
    constexpr float ahead = 0.55F;
    stepNumber->SetText(ScriptLocalization::Screens_Popup_OnboardingPopup::StepNumber(
        GlobalizationServiceFormatter::NumberToString(step)));
    stepDescription->SetText(description);
    stepNumber->Object().SetActive(step >= currentStep);
    completedIndicator->SetActive(step < currentStep);
    currentStepIndicator->SetActive(step == currentStep);
    incompleteIndicator->SetActive(step > currentStep);
    stepDescription->SetColor(ui::Ink::Named(step < currentStep ? "good" : "text"));
    stepDescription->SetAlpha(step > currentStep ? ahead : 1);
}

void OnboardingStepsContainer::ToggleStepsContainer() {
    Object().SetActive(!Object().ActiveSelf());
}

void OnboardingStepsContainer::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
}

void OnboardingStepsContainer::Refresh() {
    const auto& steps = OnboardingQuests::GetSortedOnBoardingSteps();
    // Rows are only added when there are too few, so later refreshes reuse the existing ones.
    while (stepsItems.size() < steps.size())
        stepsItems.emplace_back(stepItem.Make(grid.Get()));
    const auto isOpen = [](std::int16_t id) { return !OnboardingQuests::IsOnboardingQuestCompleted(id); };
    // If all steps are completed, the search returns the end and this becomes the number of steps
    // plus 1, which marks every row as done.
    const int current = static_cast<int>(std::ranges::find_if(steps, isOpen) - steps.begin()) + 1;
    for (std::size_t i = 0; i < steps.size(); ++i)
        stepsItems[i]->Init(static_cast<int>(i) + 1,
                            UserQuest(UserQuestDTO{.StorageQuestId = steps[i]}).LocalizedDiscription(), current);
}

}
