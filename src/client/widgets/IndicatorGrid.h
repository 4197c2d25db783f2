#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/engine/Template.h"

#include <vector>

namespace tolvex {

namespace ui {
class Sprite;
}

// Dots for a row of swipeable screens, with arrows if there are more.
class IndicatorGrid : public Component {
public:
    Event<> OnLeftArrowClicked;
    Event<> OnRightArrowClicked;

    void SetIndicators(int amount);
    void ResetIndicators(int amount, int startIndex);
    void UpdateIndicator(int newIndex);
    void ToggleIndicatorDots(bool show);
    // The owner shows it if the next screens have something new.
    SceneObject& RightArrowRedDot() const { return *rightArrowRedDot; }
    void LeftArrowClick() { OnLeftArrowClicked.RaiseEach(); }
    void RightArrowClick() { OnRightArrowClicked.RaiseEach(); }

    DESCRIBED(IndicatorGrid)

private:
    void RefreshArrows(int newIndex);

    Ref<SceneObject> indicatorsGrid;
    Ref<SceneObject> arrowsObject;
    Ref<SceneObject> leftSwipeArrow;
    Ref<SceneObject> rightSwipeArrow;
    Ref<SceneObject> rightArrowRedDot;
    TemplateOf<ui::Sprite> IndicatorPrefab;
    std::vector<Ref<ui::Sprite>> indicators;
    int current = 0;
    int assumedAmount = 0;
};

}
