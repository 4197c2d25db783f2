/*
 * Draws a picture in part by cutting the same share from its rectangle and from its texture
 * coordinates, so that the visible part isn't stretched. DrawFilled limits the amount and chooses
 * the straight or the radial way. Places and colours count from the bottom, texture rows from the
 * top, which is why the height is reversed for the texture.
 */
#include "base/ui/Fill.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

void DrawStraight(Pen& pen, Rect area, Rect uv, const Filling& filling, float amount, Color top, Color bottom) {
    if (filling.direction == FillDirection::Horizontal) {
        const float skipped = filling.invert ? 1 - amount : 0;
        pen.Picture({area.x + area.width * skipped, area.y, area.width * amount, area.height},
                    {uv.x + uv.width * skipped, uv.y, uv.width * amount, uv.height}, top, bottom);
        return;
    }
    // At an amount of 0.25, the range is 0 to 0.25 from below, or 0.75 to 1 if inverted. The
    // colours are taken at its ends, so the gradient remains that of the whole picture.
    const float low = filling.invert ? 1 - amount : 0;
    const float high = low + amount;
    pen.Picture({area.x, area.y + area.height * low, area.width, area.height * amount},
                {uv.x, uv.y + uv.height * (1 - high), uv.width, uv.height * amount}, Lerp(bottom, top, high),
                Lerp(bottom, top, low));
}

// Divides the rectangle into triangles around a centre, each up to the next corner.
void DrawRadial(Pen& pen, Rect area, Rect uv, const Filling& filling, float amount, Color top, Color bottom) {
    constexpr Vector2 center{0.5F, 0.5F};
    const float end = 2 * Pi * amount;

    // The point on the edge at a clockwise angle from the top.
    const auto edge = [&](float angle) {
        const Vector2 way{std::sin(angle), std::cos(angle)};
        const auto reach = [](float from, float step) {
            // The distance to the side of the unit square along one axis. An axis without movement
            // must neither limit the length nor cause a division by zero.
            return step > 1e-6F ? (1 - from) / step : step < -1e-6F ? -from / step : 1e9F;
        };
        const float length = std::min(reach(center.x, way.x), reach(center.y, way.y));
        return center + way * length;
    };
    // Half a turn gives the stops 0, 45, 135 and 180 degrees, and so three triangles.
    std::vector<float> stops{0};
    for (const float corner : {Pi / 4, 3 * Pi / 4, 5 * Pi / 4, 7 * Pi / 4})
        if (corner < end) stops.push_back(corner);
    stops.push_back(end);

    const auto mirror = [&](Vector2 place) { return filling.invert ? Vector2{1 - place.x, place.y} : place; };
    for (std::size_t i = 0; i + 1 < stops.size(); ++i) {
        // Picture takes four corners, so the centre is given twice.
        const std::array parts{mirror(center), mirror(edge(stops[i])), mirror(edge(stops[i + 1])), mirror(center)};
        std::array<Vector2, 4> places;
        std::array<Vector2, 4> uvs;
        std::array<Color, 4> colors;
        for (std::size_t corner = 0; corner < parts.size(); ++corner) {
            const Vector2 part = parts[corner];
            places[corner] = {area.x + area.width * part.x, area.y + area.height * part.y};
            uvs[corner] = {uv.x + uv.width * part.x, uv.y + uv.height * (1 - part.y)};
            colors[corner] = Lerp(bottom, top, part.y);
        }
        pen.Picture(places, uvs, colors);
    }
}

}

void DrawFilled(Pen& pen, Rect area, Rect uv, const Filling& filling, Color top, Color bottom) {
    const float amount = std::clamp(filling.amount, 0.F, 1.F);
    if (amount <= 0) return;
    const bool straight =
        filling.direction == FillDirection::Horizontal || filling.direction == FillDirection::Vertical;
    (straight ? DrawStraight : DrawRadial)(pen, area, uv, filling, amount, top, bottom);
}

Rect Flipped(Rect uv, Flip flip) {
    // A negative width from the right edge reverses the picture, also when only a part of it is
    // drawn.
    return flip == Flip::Horizontally ? Rect{uv.Right(), uv.y, -uv.width, uv.height} : uv;
}

}
