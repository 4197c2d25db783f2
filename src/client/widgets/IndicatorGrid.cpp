/*
 * Marks the current one of several screens with a colored dot and shows arrows where there is a
 * neighbor. SetIndicators rebuilds the dots and ends in ResetIndicators, which colors them at
 * once, while UpdateIndicator fades just the two that change. Arrow clicks are only passed on as
 * events: the index stays until the owner reports a new one.
 */
#include "client/widgets/IndicatorGrid.h"

#include "base/ui/Sprite.h"
#include "base/ui/TweenColor.h"

namespace tolvex {

namespace {

constexpr float FadeTime = 0.2F;

Color ColorOf(bool active) {
    return ui::Ink::Named(active ? "accent" : "strongLine");
}

}

DESCRIBE(IndicatorGrid, Component) {
    FIELDS(indicatorsGrid, arrowsObject, leftSwipeArrow, rightSwipeArrow, rightArrowRedDot, IndicatorPrefab);
    HANDLERS(LeftArrowClick, RightArrowClick);
}

void IndicatorGrid::SetIndicators(int amount) {
    // The member is emptied before the loop, so it never holds destroyed dots.
    for (const Ref<ui::Sprite>& dot : std::exchange(indicators, {}))
        if (dot) dot->Object().Destroy();
    for (int i = 0; i < amount; ++i)
        indicators.emplace_back(IndicatorPrefab.Make(indicatorsGrid.Get()));
    ResetIndicators(amount, 0);
}

void IndicatorGrid::ResetIndicators(int amount, int startIndex) {
    assumedAmount = amount;
    current = startIndex;
    ToggleIndicatorDots(amount > 1);
    arrowsObject->SetActive(amount > 1);
    for (std::size_t i = 0; i < indicators.size(); ++i)
        indicators[i]->SetColor(ColorOf(static_cast<int>(i) == startIndex));
    RefreshArrows(startIndex);
}

void IndicatorGrid::UpdateIndicator(int newIndex) {
    if (newIndex == current) return;
    // An index without a dot is skipped here but still becomes current and still decides the
    // arrows.
    for (const int index : {current, newIndex})
        if (index >= 0 && index < static_cast<int>(indicators.size()))
            ui::TweenColor::Begin(indicators[static_cast<std::size_t>(index)]->Object(), FadeTime,
                                  ColorOf(index == newIndex));
    current = newIndex;
    RefreshArrows(newIndex);
}

void IndicatorGrid::RefreshArrows(int newIndex) {
    leftSwipeArrow->SetActive(newIndex > 0);
    // Uses the stated amount, not the number of dots: with 3, index 1 shows both arrows and index
    // 2 only the left one.
    rightSwipeArrow->SetActive(newIndex < assumedAmount - 1);
}

void IndicatorGrid::ToggleIndicatorDots(bool show) {
    indicatorsGrid->SetActive(show);
}

}
