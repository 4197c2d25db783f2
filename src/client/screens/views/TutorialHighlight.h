#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class MultiTweener;
class TweenAlpha;
class Widget;
}

ENUMERATION(HighlightColor, std::int32_t, Blue = 0, Orange = 1);

struct HighlightOptions {
    int widthOffset = 0; // how much larger than its target it is
    int heightOffset = 0;
    bool zoomEffect = true;
    HighlightColor highlightColor = HighlightColor::Blue;
};

// A frame around something that the player should press. It follows its target.
class TutorialHighlight : public Component {
public:
    // Called by ScreenElementsHelper::GetWidgetHighlight, which creates highlights.
    void Init(ui::Widget& parentWidget, const HighlightOptions& options);
    // For a target without a size of its own.
    void Init(SceneObject& parentTransform, const HighlightOptions& options, Vector3 shiftVector);

    void Show();
    void Hide();
    void AddZoomEffect();

    DESCRIBED(TutorialHighlight)

private:
    void Surround(SceneObject& parent, Vector2 size, Vector2 shift, bool zoomEffect);
    void FitFrame();

    Ref<ui::Widget> frame;
    Ref<ui::MultiTweener> zoomEffectTweeners;
};

}
