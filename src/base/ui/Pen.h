#pragma once

#include "base/engine/UiDrawList.h"

namespace tolvex::ui {

// Draws the content of a widget. All values use the widget's own units; the alpha of the areas above is added later.
class Pen {
public:
    Pen(const UiFrame& frame, const PixelGrid& grid, float alpha, std::vector<UiQuad>& quads, UiState& state)
        : frame(frame), grid(grid), alpha(alpha), quads(quads), state(state) {}

    const UiFrame& Frame() const { return frame; }
    const PixelGrid& Grid() const { return grid; }
    std::vector<UiQuad>& Quads() { return quads; }
    Color Fade(Color color) const { return color.WithAlpha(color.a * alpha); }

    // A widget has one texture; each picture shows a part of it.
    void SetTexture(std::shared_ptr<const Texture> texture) { state.texture = std::move(texture); }
    void SetBlend(UiBlend blend) { state.blend = blend; }

    void Shape(UiShape shape);
    // `uv` is from 0 to 1, starting at the texture's upper left corner.
    void Picture(Rect area, Rect uv, Color top, Color bottom);
    // The same for any four corners: lower left, upper left, upper right, lower right.
    void Picture(const std::array<Vector2, 4>& places, const std::array<Vector2, 4>& uvs,
                 const std::array<Color, 4>& colors);

private:
    const UiFrame& frame;
    const PixelGrid& grid;
    float alpha;
    std::vector<UiQuad>& quads;
    UiState& state;
};

}
