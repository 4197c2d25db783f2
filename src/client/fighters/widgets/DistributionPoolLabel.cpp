/*
 * Shows how many points are left, and lets a tap enlarge the number for a moment.
 */
#include "client/fighters/widgets/DistributionPoolLabel.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/TweenScale.h"
#include "client/language/GlobalizationServiceFormatter.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(DistributionPoolLabel, Component) {
    FIELDS(poolLabel);
}

void DistributionPoolLabel::SetValue(std::int32_t value) {
    poolLabel->SetText(GlobalizationServiceFormatter::NumberToString(value));
    poolLabel->SetColor(ui::Ink::Named(value > 0 ? "accent" : "bad"));
}

void DistributionPoolLabel::OnModifyTap(std::int32_t skillPointsLeft) {
    constexpr float step = 0.1F, largest = 1.3F, shrinking = 0.4F;
    SetValue(skillPointsLeft);
    // Starts from the present scale, which may still be shrinking, so that quick taps add up: 1
    // becomes 1.1, but 1.25 becomes 1.3, the cap.
    const float scale = std::min(Object().LocalScale().x + step, largest);
    Object().SetLocalScale({scale, scale, 1});
    ui::TweenScale::Begin(Object(), shrinking, {1, 1, 1});
}

}
