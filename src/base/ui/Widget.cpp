/*
 * Keeps a widget's colour, depth and size in step and marks it for drawing when its look changes.
 * Opacity stays apart in the area's alpha, and a new depth is reported to the canvas.
 */
#include "base/ui/Widget.h"

#include "base/ui/Canvas.h"

#include <algorithm>

namespace tolvex::ui {

DESCRIBE(Widget, Area) {
    FIELDS(color, depth, excludeMe, grow, aspectMode, aspectRatio);
}

void Widget::Created() {
    Area::Created();
    // A stored colour can carry opacity, which moves to the area here: 0.5 on an area of 0.5 gives
    // 0.25.
    alpha *= color.a;
    color.a = 1;
    Widget::Resized();
}

void Widget::SetColor(tolvex::Color value) {
    SetAlpha(value.a);
    if (color == value.WithAlpha(1)) return;
    color = value.WithAlpha(1);
    Redraw();
}

Rect Widget::Surroundings() const {
    constexpr float margin = 20;
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    for (const Vector3 corner : WorldCorners()) {
        least = {std::min(least.x, corner.x), std::min(least.y, corner.y)};
        most = {std::max(most.x, corner.x), std::max(most.y, corner.y)};
    }
    return {least.x - margin, least.y - margin, most.x - least.x + 2 * margin, most.y - least.y + 2 * margin};
}

void Widget::SetDepth(int value) {
    if (value == depth) return;
    depth = value;
    Canvas::Get().DepthChanged();
}

void Widget::Resized() {
    Redraw();
    if (aspectRatio <= 0) return;
    // With a ratio of 2, a width of 200 gives a height of 100.
    if (aspectMode == AspectMode::FromWidth) height = width / aspectRatio;
    if (aspectMode == AspectMode::FromHeight) width = height * aspectRatio;
}

}
