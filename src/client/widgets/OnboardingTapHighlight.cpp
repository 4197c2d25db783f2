#include "client/widgets/OnboardingTapHighlight.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

DESCRIBE(OnboardingTapHighlight) {
    d.Base<Component>()
        .Field("descriptionLabel", &OnboardingTapHighlight::descriptionLabel)
        .Field("labelOverHeadPosition", &OnboardingTapHighlight::labelOverHeadPosition)
        .Field("labelBelowInFrontOfPosition", &OnboardingTapHighlight::labelBelowInFrontOfPosition);
}

void OnboardingTapHighlight::Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription,
                                  bool labelOverHead) {
    target = highlightTarget;
    const bool hasText = !Text::IsBlank(highlightDescription);
    SceneObject& label = descriptionLabel->Object();
    label.SetActive(hasText);
    if (hasText) descriptionLabel->SetText(highlightDescription);
    label.SetLocalPosition(labelOverHead ? labelOverHeadPosition : labelBelowInFrontOfPosition);
}

// Its place on the screen is where the gym's camera sees the target.
void OnboardingTapHighlight::LateFrame() {
    const Camera* const gym = GymCamera();
    const ui::UICamera* const own = ui::UICamera::For(Object().GetLayer());
    if (!target || !gym || !own) return;
    const Vector3 seen = gym->WorldToViewport(target->Position());
    const float z = Object().Position().z;
    const Vector3 place = own->ViewportToWorld({seen.x, seen.y, own->WorldToViewport(Object().Position()).z});
    Object().SetPosition({place.x, place.y, z});
}

}
