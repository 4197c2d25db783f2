#pragma once

#include "base/engine/UiDrawList.h"

namespace tolvex::ui {

// With what a widget draws itself. Lengths and places are the widget's own units, colours lack the alpha above it.
class Pen {
public:
    Pen(const UiFrame& frame, const PixelGrid& grid, float alpha, std::vector<UiQuad>& quads, UiState& state)
        : frame(frame), grid(grid), alpha(alpha), quads(quads), state(state) {}

    const UiFrame& Frame() const { return frame; }
    const PixelGrid& Grid() const { return grid; }
    std::vector<UiQuad>& Quads() { return quads; }
    Color Fade(Color color) const { return color.WithAlpha(color.a * alpha); }

    // A widget has one texture; pictures show parts of it.
    void SetTexture(std::shared_ptr<const Texture> texture) { state.texture = std::move(texture); }
    void SetMaterial(std::shared_ptr<Material> material) { state.material = std::move(material); }
    void SetBlend(UiBlend blend) { state.blend = blend; }

    void Shape(UiShape shape);
    // `uv` counts from the texture's upper left corner, 0 to 1.
    void Picture(Rect area, Rect uv, Color top, Color bottom);
    // The same for any four places: lower left, upper left, upper right, lower right.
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
