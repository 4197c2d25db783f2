/*
 * Turns shapes and pictures given in a widget's units into quads at the end of a shared list, with
 * every colour's alpha multiplied by the pen's.
 */
#include "base/ui/Pen.h"

namespace tolvex::ui {

void Pen::Shape(UiShape shape) {
    shape.top = Fade(shape.top);
    shape.bottom = Fade(shape.bottom);
    shape.lineColor = Fade(shape.lineColor);
    quads.push_back(MakeQuad(frame, shape));
}

void Pen::Picture(Rect area, Rect uv, Color top, Color bottom) {
    // Skips invisible quads, which would cost as much as all others.
    if (Fade(top).a <= 0 && Fade(bottom).a <= 0) return;
    quads.push_back(MakeQuad(frame, area, uv, Fade(top), Fade(bottom)));
}

void Pen::Picture(const std::array<Vector2, 4>& places, const std::array<Vector2, 4>& uvs,
                  const std::array<Color, 4>& colors) {
    // The reference holds only until the next quad is added, since the list may then move its
    // elements.
    UiQuad& quad = quads.emplace_back();
    for (std::size_t i = 0; i < quad.size(); ++i) {
        quad[i].position = frame(places[i]);
        quad[i].uv = uvs[i];
        quad[i].color = Fade(colors[i]);
    }
}

}
