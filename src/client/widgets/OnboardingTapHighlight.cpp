#include "client/widgets/OnboardingTapHighlight.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"

namespace tolvex {

DESCRIBE(OnboardingTapHighlight) {
    d.Base<GymFollower>()
        .Field("descriptionLabel", &OnboardingTapHighlight::descriptionLabel)
        .Field("labelOverHeadPosition", &OnboardingTapHighlight::labelOverHeadPosition)
        .Field("labelBelowInFrontOfPosition", &OnboardingTapHighlight::labelBelowInFrontOfPosition);
}

void OnboardingTapHighlight::Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription,
                                  bool labelOverHead) {
    Follow(highlightTarget);
    const bool hasText = !Text::IsBlank(highlightDescription);
    SceneObject& label = descriptionLabel->Object();
    label.SetActive(hasText);
    if (hasText) descriptionLabel->SetText(highlightDescription);
    label.SetLocalPosition(labelOverHead ? labelOverHeadPosition : labelBelowInFrontOfPosition);
}

}
