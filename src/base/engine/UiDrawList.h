#pragma once

#include "base/engine/Math.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace tolvex {

class Texture;

// How a UI camera's units map to pixels.
struct PixelGrid {
    float pixelsPerUnit = 1;
    Vector2 zero; // the pixel of the position (0, 0), from the lower left corner

    float ToPixels(float units) const { return units * pixelsPerUnit; }
    Vector2 ToPixels(Vector2 place) const { return place * pixelsPerUnit + zero; }
    Vector2 ToUnits(Vector2 pixel) const { return (pixel - zero) * (1 / pixelsPerUnit); }
};

// The filling of a quad.
enum class UiFill : std::uint8_t {
    Picture, // the texture multiplied by the colour
    Glyph,   // the colour, with the glyph atlas as mask
    Shape,   // a rectangle with cut corners and a border, computed by the shader
    Emoji,   // a coloured glyph; halfSize.y is the distance between its colour planes
};

enum UiCorner : std::uint8_t { UpperLeft = 1, UpperRight = 2, LowerRight = 4, LowerLeft = 8 };
// A flag beside the corners: the edges are axis-aligned and are moved to whole pixels to be sharp.
constexpr std::uint8_t UiSharpEdges = 16;

struct UiColor {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    UiColor() = default;
    UiColor(Color color);
};

struct UiVertex {
    Vector3 position; // in the camera's units
    UiColor color;
    Vector2 uv; // for images: from the upper left corner, 0 to 1; for shapes: position relative to the center, in units
    // Only for shapes:
    Vector2 halfSize;
    float cut = 0;
    float line = 0;
    UiColor lineColor;
    UiFill fill = UiFill::Picture;
    std::uint8_t cutCorners = 0;
    std::array<std::uint8_t, 2> unused{};
};

// Corners in the order lower left, upper left, upper right, lower right, at any positions.
using UiQuad = std::array<UiVertex, 4>;

// The visible area of a panel, in camera units. Content fades out towards the edge over `softness`.
struct UiClip {
    Rect area;
    Vector2 softness{};

    friend bool operator==(const UiClip&, const UiClip&) = default;
};

enum class UiBlend : std::uint8_t { Normal, Add };

// The state shared by all quads of a draw call. Shapes and text have no texture and join the previous draw call.
struct UiState {
    std::shared_ptr<const Texture> texture = nullptr;
    std::optional<UiClip> clip = std::nullopt;
    UiBlend blend = UiBlend::Normal;

    friend bool operator==(const UiState&, const UiState&) = default;
};

// Everything that one UI camera renders in a frame, from back to front. Filled by the UI toolkit, rendered by the
// backend.
class UiDrawList {
public:
    struct Draw {
        UiState state;
        std::uint32_t firstQuad;
        std::uint32_t quadCount;
    };

    void Clear();
    // Quads with the same state are combined into one draw call.
    void Add(const UiState& state, std::span<const UiQuad> quads);

    const std::vector<UiQuad>& Quads() const { return quads; }
    const std::vector<Draw>& Draws() const { return draws; }
    // Increases with each Clear, so that unchanged lists aren't copied again.
    std::uint32_t Revision() const { return revision; }

private:
    std::vector<UiQuad> quads;
    std::vector<Draw> draws;
    std::uint32_t revision = 0;
};

// The quad of a panel, a button or a bar.
struct UiShape {
    Rect area; // in the widget's units
    Color top;
    Color bottom;
    float cut = 0;
    std::uint8_t cutCorners = UpperLeft | LowerRight;
    float line = 0;
    Color lineColor{};
};

// Transformation from widget units to camera units.
struct UiFrame {
    Vector3 origin;
    Vector3 right = {1, 0, 0};
    Vector3 up = {0, 1, 0};

    Vector3 operator()(Vector2 place) const { return origin + right * place.x + up * place.y; }
};

UiQuad MakeQuad(const UiFrame& frame, const UiShape& shape);
// `uv` starts at the upper left corner; a negative width or height mirrors the image.
UiQuad MakeQuad(const UiFrame& frame, Rect area, Rect uv, Color top, Color bottom);

}
