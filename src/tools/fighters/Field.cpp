#include "tools/fighters/Field.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

float Egg(const Solid& solid, Vector3 point) {
    const Vector3 p = solid.turn.Inverse() * (point - solid.from);
    const Vector3& r = solid.radii;
    const Vector3 scaled(p.x / r.x, p.y / r.y, p.z / r.z);
    const float far = scaled.Length();
    const float slope = Vector3(scaled.x / r.x, scaled.y / r.y, scaled.z / r.z).Length();
    return slope < 1e-6F ? -std::min({r.x, r.y, r.z}) : far * (far - 1) / slope;
}

float Cone(const Solid& solid, Vector3 point) {
    const Vector3 along = solid.to - solid.from;
    const Vector3 p = point - solid.from;
    const float r1 = solid.radii.x;
    const float r2 = solid.radii.y;
    const float length = Dot(along, along);
    const float thinner = r1 - r2;
    const float a2 = length - thinner * thinner;
    const float y = Dot(p, along);
    const float z = y - length;
    const Vector3 across = p * length - along * y;
    const float x2 = Dot(across, across);
    const float y2 = y * y * length;
    const float z2 = z * z * length;
    const float k = std::copysign(1.F, thinner) * thinner * thinner * x2;
    if (std::copysign(1.F, z) * a2 * z2 > k) return std::sqrt(x2 + z2) / length - r2;
    if (std::copysign(1.F, y) * a2 * y2 < k) return std::sqrt(x2 + y2) / length - r1;
    return (std::sqrt(x2 * a2 / length) + y * thinner) / length - r1;
}

// How steeply a surface sinks where it runs out.
constexpr float thinning = 0.45F;

float SoftMinimum(float a, float b, float blend) {
    if (blend <= 0) return std::min(a, b);
    const float close = std::max(blend - std::abs(a - b), 0.F) / blend;
    return std::min(a, b) - close * close * blend / 4;
}

}

float Solid::Distance(Vector3 point) const {
    if (form == Form::Behind) return Dot(point - from, to);
    return form == Form::Egg ? Egg(*this, point) : Cone(*this, point);
}

Solid Solid::Grown(float by) const {
    Solid grown = *this;
    grown.radii += Vector3(by, by, by);
    return grown;
}

Vector3 Solid::Middle() const {
    return form == Form::Egg ? from : (from + to) * 0.5F;
}

float Solid::Reach() const {
    if (form == Form::Behind) return 1e3F;
    if (form == Form::Egg) return std::max({radii.x, radii.y, radii.z});
    return (to - from).Length() / 2 + std::max(radii.x, radii.y);
}

float Field::At(Vector3 point) const {
    float distance = 1e3F;
    for (const Solid& solid : solids) {
        const float own = solid.Distance(point);
        if (solid.way == Solid::Way::Add)
            distance = SoftMinimum(distance, own, solid.blend);
        else if (solid.way == Solid::Way::Thin)
            distance += thinning * std::max(solid.blend - own, 0.F);
        else
            distance = -SoftMinimum(-distance, solid.way == Solid::Way::Carve ? own : -own, solid.blend);
    }
    if (tufts <= 0) return distance;
    const auto wave = [&](float length) {
        const float f = 2 * Pi / length;
        return std::sin(point.x * f + 2 * std::sin(point.y * f * 0.7F)) * std::sin(point.y * f + 1.3F) *
               std::sin(point.z * f + 2 * std::sin(point.x * f * 0.8F));
    };
    return distance - tufts * (wave(0.021F) + 0.5F * wave(0.009F));
}

Vector3 Field::Normal(Vector3 point) const {
    // Four corners of a cube are enough.
    constexpr float step = 1e-3F;
    Vector3 normal;
    for (const Vector3 way : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)})
        normal += way * At(point + way * step);
    return normal.Normalized();
}

Field Field::Near(Vector3 middle, float radius) const {
    const float reach = std::abs(At(middle)) + 2 * radius;
    Field near;
    near.tufts = tufts;
    for (const Solid& solid : solids)
        if ((solid.Middle() - middle).Length() - solid.Reach() < reach + solid.blend || solid.way == Solid::Way::Keep ||
            solid.way == Solid::Way::Thin)
            near.solids.push_back(solid);
    return near;
}

Field Field::Filled() const {
    Field filled = *this;
    std::erase_if(filled.solids, [](const Solid& solid) { return solid.way != Solid::Way::Add; });
    return filled;
}

Vector3 Field::Onto(Vector3 point) const {
    for (int i = 0; i < 12; ++i) {
        const float distance = At(point);
        if (std::abs(distance) < 2e-4F) break;
        point -= Normal(point) * distance;
    }
    return point;
}

}
