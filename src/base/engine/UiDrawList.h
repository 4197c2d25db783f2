#pragma once

#include "base/engine/Math.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace tolvex {

class Material;
class Texture;

// How the units of a UI camera lie on the pixels it draws to.
struct PixelGrid {
    float pixelsPerUnit = 1;
    Vector2 zero; // the pixel of the unit place (0, 0), from the lower left corner

    float ToPixels(float units) const { return units * pixelsPerUnit; }
    Vector2 ToPixels(Vector2 place) const { return place * pixelsPerUnit + zero; }
    Vector2 ToUnits(Vector2 pixel) const { return (pixel - zero) * (1 / pixelsPerUnit); }
};

// What fills a quad.
enum class UiFill : std::uint8_t {
    Picture, // the draw's texture times the colour
    Glyph,   // the colour where the glyph atlas says so
    Shape,   // a rectangle with cut corners and a line along its edge, computed by the shader
    Emoji,   // a glyph with colours of its own; halfSize.y is the way from one of its planes to the next
};

enum UiCorner : std::uint8_t { UpperLeft = 1, UpperRight = 2, LowerRight = 4, LowerLeft = 8 };
// Beside the corners: the edges stand upright, and are moved to whole pixels so that they are sharp.
constexpr std::uint8_t UiSharpEdges = 16;

struct UiColor {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    UiColor() = default;
    UiColor(Color color);
};

struct UiVertex {
    Vector3 position; // in the camera's units
    UiColor color;
    Vector2 uv; // of a picture from its upper left corner, 0 to 1; of a shape its place from the centre, in units
    // Of a shape only:
    Vector2 halfSize;
    float cut = 0;
    float line = 0;
    UiColor lineColor;
    UiFill fill = UiFill::Picture;
    std::uint8_t cutCorners = 0;
    std::array<std::uint8_t, 2> unused{};
};

// Corners in the order lower left, upper left, upper right, lower right; any four places will do.
using UiQuad = std::array<UiVertex, 4>;

// What a panel lets through, in the camera's units. Towards its edge everything fades over `softness`.
struct UiClip {
    Rect area;
    Vector2 softness{};

    friend bool operator==(const UiClip&, const UiClip&) = default;
};

enum class UiBlend : std::uint8_t { Normal, Add, Multiply };

// Everything that is the same for the quads of one draw. Shapes and texts have no texture of their own and join the
// draw before them.
struct UiState {
    std::shared_ptr<const Texture> texture = nullptr;
    std::optional<UiClip> clip = std::nullopt;
    UiBlend blend = UiBlend::Normal;
    std::shared_ptr<Material> material = nullptr; // for a look of its own; its shader must be one for widgets

    friend bool operator==(const UiState&, const UiState&) = default;
};

// All that one UI camera draws in a frame, from back to front. The toolkit fills it, the back end draws it.
class UiDrawList {
public:
    struct Draw {
        UiState state;
        std::uint32_t firstQuad;
        std::uint32_t quadCount;
    };

    void Clear();
    // Quads that look alike go into one draw.
    void Add(const UiState& state, std::span<const UiQuad> quads);

    const std::vector<UiQuad>& Quads() const { return quads; }
    const std::vector<Draw>& Draws() const { return draws; }
    // Grows with every Clear, so that unchanged lists are not copied again.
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

// From a widget's own units to those of its camera.
struct UiFrame {
    Vector3 origin;
    Vector3 right = {1, 0, 0};
    Vector3 up = {0, 1, 0};

    Vector3 operator()(Vector2 place) const { return origin + right * place.x + up * place.y; }
};

UiQuad MakeQuad(const UiFrame& frame, const UiShape& shape);
// `uv` counts from the picture's upper left corner; a negative width or height mirrors.
UiQuad MakeQuad(const UiFrame& frame, Rect area, Rect uv, Color top, Color bottom);

}
