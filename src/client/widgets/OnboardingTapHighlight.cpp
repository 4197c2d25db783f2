#include "client/widgets/OnboardingTapHighlight.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

#include <cmath>

namespace tolvex {

DESCRIBE(OnboardingTapHighlight) {
    d.Base<GymFollower>().Field("descriptionLabel", &OnboardingTapHighlight::descriptionLabel);
}

void OnboardingTapHighlight::Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription) {
    Follow(highlightTarget);
    descriptionLabel->Object().SetActive(!Text::IsBlank(highlightDescription));
    descriptionLabel->SetText(highlightDescription);
}

bool OnboardingTapHighlight::IsInReach() const {
    const ui::UICamera* const camera = ui::UICamera::For(Object().GetLayer());
    const SceneObject* const over =
        camera ? ui::Pointers::Get().ObjectAt(camera->WorldToScreen(Object().Position()).XY()) : nullptr;
    return !over || IsWindowToGym(*over);
}

void OnboardingTapHighlight::LateFrame() {
    GymFollower::LateFrame();
    GetComponent<ui::Area>()->SetAlpha(IsInReach() ? 1 : 0);
    // Signs hang above the ring and buttons stand below: its words are beside it, where there is more room.
    const bool isLeft = Object().LocalPosition().x > 0;
    const float away = std::abs(descriptionLabel->Object().LocalPosition().x);
    descriptionLabel->SetAlignment(isLeft ? ui::TextAlignment::Right : ui::TextAlignment::Left);
    descriptionLabel->Object().SetLocalPosition({isLeft ? -away : away, 0, 0});
}

}
