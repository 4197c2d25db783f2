/*
 * Keeps a description readable beside a ring that follows a target. In each late frame the base
 * class runs first, then the highlight is made transparent if the target is out of reach, and the
 * text is placed anew. It stands beside the ring if the points tested there are free, otherwise
 * below it, shifted just enough to stay on the screen.
 */
#include "client/widgets/OnboardingTapHighlight.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(OnboardingTapHighlight, GymFollower) {
    FIELDS(descriptionLabel);
}

void OnboardingTapHighlight::Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription) {
    Follow(highlightTarget);
    descriptionLabel->Object().SetActive(!Text::IsBlank(highlightDescription));
    descriptionLabel->SetText(highlightDescription);
}

// Takes a local position. A point outside the camera's view is never free; inside it, IsGymAt
// decides. Without a camera every point counts as free.
bool OnboardingTapHighlight::IsFree(float x, float y) const {
    const ui::UICamera* const camera = ui::UICamera::For(Object().GetLayer());
    if (!camera) return true;
    const Vector3 place = Object().ToWorld({x, y, 0});
    if (!camera->WorldRect().Contains(place.XY())) return false;
    return IsGymAt(camera->WorldToScreen(place).XY());
}

// The position nearest to the ring at which text of this half width isn't cut off.
float OnboardingTapHighlight::WholeNear(float half) const {
    const ui::UICamera* const camera = ui::UICamera::For(Object().GetLayer());
    if (!camera) return 0;
    const Rect screen = camera->WorldRect();
    constexpr float margin = 20;
    const float left = Object().ToLocal({screen.x, screen.y, 0}).x + half + margin;
    const float right = Object().ToLocal({screen.x + screen.width, screen.y, 0}).x - half - margin;
    // If the text is wider than the screen, `left` exceeds `right`, so they are sorted for the
    // clamp. Limits of -200 and 200 give 0; limits of 30 and 500 give 30.
    return std::clamp(0.F, std::min(left, right), std::max(left, right));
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
    // A ring to the right of its parent's origin gets its text on the left.
    const bool isLeft = Object().LocalPosition().x > 0;
    const float beside = isLeft ? -fromRing - half : fromRing + half;
    const float above = descriptionLabel->Height() / 2;
    const float end = beside + (isLeft ? -half : half);
    // Tests the upper and lower corners at the text's middle and outer end. For a width of 200 on
    // the right side, these are at x = 166 and 266.
    const bool isBeside = IsFree(beside, above) && IsFree(beside, -above) && IsFree(end, above) && IsFree(end, -above);
    const float middle = isBeside ? beside : WholeNear(half);
    // Aligns the text towards the ring, so that short lines don't leave a gap beside it.
    descriptionLabel->SetAlignment(middle < 0   ? ui::TextAlignment::Right
                                   : middle > 0 ? ui::TextAlignment::Left
                                                : ui::TextAlignment::Center);
    descriptionLabel->Object().SetLocalPosition({middle, isBeside ? 0 : below, 0});
}

}
