#include "client/widgets/OnboardingTapHighlight.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

DESCRIBE(OnboardingTapHighlight) {
    d.Base<GymFollower>().Field("descriptionLabel", &OnboardingTapHighlight::descriptionLabel);
}

void OnboardingTapHighlight::Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription) {
    Follow(highlightTarget);
    descriptionLabel->Object().SetActive(!Text::IsBlank(highlightDescription));
    descriptionLabel->SetText(highlightDescription);
}

bool OnboardingTapHighlight::IsFree(float x) const {
    const ui::UICamera* const camera = ui::UICamera::For(Object().GetLayer());
    if (!camera) return true;
    const Vector3 place = Object().ToWorld({x, 0, 0});
    if (!camera->WorldRect().Contains(place.XY())) return false;
    return IsGymAt(camera->WorldToScreen(place).XY());
}

void OnboardingTapHighlight::LateFrame() {
    GymFollower::LateFrame();
    GetComponent<ui::Area>()->SetAlpha(IsInReach() ? 1 : 0);
    PlaceWords();
}

// Signs are above the ring and buttons below, so the text goes to the side with more room. It goes below only if a
// dialogue is open.
void OnboardingTapHighlight::PlaceWords() {
    constexpr float fromRing = 66;
    constexpr float below = -84;
    const float half = descriptionLabel->Width() / 2;
    const bool isLeft = Object().LocalPosition().x > 0;
    const float middle = isLeft ? -fromRing - half : fromRing + half;
    const bool isBeside = IsFree(middle) && IsFree(middle + (isLeft ? -half : half));
    descriptionLabel->SetAlignment(!isBeside ? ui::TextAlignment::Center
                                   : isLeft  ? ui::TextAlignment::Right
                                             : ui::TextAlignment::Left);
    descriptionLabel->Object().SetLocalPosition(isBeside ? Vector3{middle, 0, 0} : Vector3{0, below, 0});
}

}
