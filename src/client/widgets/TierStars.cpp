#include "client/widgets/TierStars.h"

#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"
#include "client/foundation/Constant.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr int HighestPlainTier = 5;

}

DESCRIBE(TierStars, Component) {
    FIELDS(star);
}

void TierStars::Set(int tier) {
    const bool isHigh = tier > HighestPlainTier;
    ShowStars(isHigh ? tier - HighestPlainTier : tier, isHigh);
}

void TierStars::ShowGymTier(std::uint8_t tier) {
    const int highFrom = ConfigHelper::GetInt(ConfigTypes::gyms_high_tier_start_level);
    ShowStars(tier < highFrom ? tier : tier - highFrom + 1, tier >= highFrom);
}

void TierStars::ShowStars(int amount, bool highTier) {
    Show(amount, amount, highTier ? "StarFull_HighTier_Icon_Outline" : Constant::SpriteName::fullStarSpriteName);
}

void TierStars::ShowWithMax(int filled, int max) {
    Show(max, std::min(filled, max), Constant::SpriteName::fullStarSpriteName);
}

void TierStars::Show(int amount, int filled, const char* sprite) {
    amountOfStarsFilled = filled;
    for (int i = 0; i < amount; ++i)
        StarAt(static_cast<std::size_t>(i))
            .SetSpriteName(i < filled ? sprite : Constant::SpriteName::emptyStarSpriteName);
    for (std::size_t i = 0; i < stars.size(); ++i)
        stars[i]->Object().SetActive(static_cast<int>(i) < amount);
}

ui::Sprite& TierStars::StarAt(std::size_t index) {
    while (stars.size() <= index)
        stars.emplace_back(star.Make(&Object()));
    return *stars[index];
}

void TierStars::HighlightHighestStar() {
    if (amountOfStarsFilled < 1) return;
    auto* pop = stars[static_cast<std::size_t>(amountOfStarsFilled) - 1]->GetComponent<ui::TweenScale>();
    pop->ResetToBeginning();
    pop->PlayForward();
}

}
