#include "base/ui/Widget.h"

#include "base/ui/Canvas.h"

namespace tolvex::ui {

DESCRIBE(Widget) {
    d.Base<Area>()
        .Field("color", &Widget::color)
        .Field("depth", &Widget::depth)
        .Field("excludeMe", &Widget::excludeMe)
        .Field("grow", &Widget::grow)
        .Field("aspectMode", &Widget::aspectMode)
        .Field("aspectRatio", &Widget::aspectRatio);
}

void Widget::Created() {
    Area::Created();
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

void Widget::SetDepth(int value) {
    if (value == depth) return;
    depth = value;
    Canvas::Get().DepthChanged();
}

void Widget::Resized() {
    Redraw();
    if (aspectRatio <= 0) return;
    if (aspectMode == AspectMode::FromWidth) height = width / aspectRatio;
    if (aspectMode == AspectMode::FromHeight) width = height * aspectRatio;
}

}
