/*
 * Collects the quads of a UI camera and groups them into draw calls. MakeQuad turns a shape or a
 * picture's area into four vertices in camera units; Add appends quads to one shared array, in
 * which each Draw marks a contiguous range. Quads stay in the order of their arrival, so only
 * neighbours can share a draw.
 */
#include "base/engine/UiDrawList.h"

#include <algorithm>

namespace tolvex {

namespace {

// Clamped before the conversion, because a byte cannot hold results outside 0 to 255; 0.5 becomes
// 128.
std::uint8_t ToByte(float part) {
    return static_cast<std::uint8_t>(std::lround(std::clamp(part, 0.F, 1.F) * 255));
}

}

UiColor::UiColor(Color color) : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}

void UiDrawList::Clear() {
    quads.clear();
    draws.clear();
    ++revision;
}

void UiDrawList::Add(const UiState& state, std::span<const UiQuad> added) {
    Draw* last = draws.empty() ? nullptr : &draws.back();
    // Quads without a texture fit any draw of the same clip and blend: a shape, picture A and text
    // make one draw, then picture B starts a second.
    const bool joins = last && last->state.clip == state.clip && last->state.blend == state.blend &&
                       (!state.texture || !last->state.texture || state.texture == last->state.texture);
    if (!joins) {
        draws.push_back({state, static_cast<std::uint32_t>(quads.size()), 0});
        last = &draws.back();
    }
    // A draw opened by shapes or text takes on the first texture that joins it.
    if (!last->state.texture) last->state.texture = state.texture;
    last->quadCount += static_cast<std::uint32_t>(added.size());
    quads.insert(quads.end(), added.begin(), added.end());
}

UiQuad MakeQuad(const UiFrame& frame, const UiShape& shape) {
    const Vector2 half{shape.area.width / 2, shape.area.height / 2};
    const Vector2 center = shape.area.Center();
    UiVertex vertex;
    vertex.halfSize = half;
    vertex.cut = shape.cut;
    vertex.line = shape.line;
    vertex.lineColor = shape.lineColor;
    vertex.fill = UiFill::Shape;
    vertex.cutCorners = shape.cutCorners;
    if (frame.right.y == 0 && frame.up.x == 0) vertex.cutCorners |= UiSharpEdges;

    UiQuad quad;
    constexpr std::array<Vector2, 4> corners{Vector2{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    for (std::size_t i = 0; i < quad.size(); ++i) {
        // An area of 40 by 20 gives uv from (-20, -10) to (20, 10).
        vertex.uv = corners[i] * half;
        vertex.position = frame(center + vertex.uv);
        vertex.color = corners[i].y > 0 ? shape.top : shape.bottom;
        quad[i] = vertex;
    }
    return quad;
}

UiQuad MakeQuad(const UiFrame& frame, Rect area, Rect uv, Color top, Color bottom) {
    UiQuad quad;
    const std::array<Vector2, 4> places{
        Vector2{area.x, area.y}, {area.x, area.Top()}, {area.Right(), area.Top()}, {area.Right(), area.y}};
    // Places count upwards but image rows downwards, so the lower corners take uv.Top().
    const std::array<Vector2, 4> pictures{
        Vector2{uv.x, uv.Top()}, {uv.x, uv.y}, {uv.Right(), uv.y}, {uv.Right(), uv.Top()}};
    for (std::size_t i = 0; i < quad.size(); ++i) {
        quad[i].position = frame(places[i]);
        quad[i].uv = pictures[i];
        quad[i].color = i == 1 || i == 2 ? top : bottom;
    }
    return quad;
}

}
