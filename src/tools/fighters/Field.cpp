/*
 * Computes the distance from a point to a surface made of simple solids; it is negative inside.
 * Field::At goes through the solids in order and joins, cuts, thins or raises what came before,
 * then adds folds, seams and locks of hair. Normal and Onto are built on At and use its slope to
 * find directions and to bring points onto the surface. Near and Filled make reduced copies of a
 * field. AlongStrands gives coordinates along the hair, which also shape its locks.
 */
#include "tools/fighters/Field.h"

#include "tools/fighters/Noise.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// An estimate from the slope of the scaled distance, exact for a sphere: with equal radii r it
// comes to the distance from the centre minus r. Right at the centre the slope is 0, so the
// smallest radius is returned instead of dividing by it.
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
    // This is the squared length. The values below are scaled by it to save roots, and the results
    // divide it out again, so both ends must not coincide.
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
    // Three cases: the point is nearest to the ball at the far end, to the ball at the start, or
    // to the slanted side between them.
    if (std::copysign(1.F, z) * a2 * z2 > k) return std::sqrt(x2 + z2) / length - r2;
    if (std::copysign(1.F, y) * a2 * y2 < k) return std::sqrt(x2 + y2) / length - r1;
    return (std::sqrt(x2 * a2 / length) + y * thinner) / length - r1;
}

// The curve's point closest to a position, found in steps, and the curve's thickness there.
struct Nearest {
    float away;
    float radius;
    float on; // position on the curve: 0 at its start, 1 at its end
};

// Follows the curve in eight straight pieces. `over` pulls the curve towards itself but is not on
// it, and radii.z does the same for the thickness: in the middle the radius is a quarter of x, a
// quarter of y and half of z.
Nearest NearestOf(const Solid& solid, Vector3 point) {
    constexpr int steps = 8;
    Nearest best{1e3F, 1, 0};
    Vector3 last = solid.from;
    for (int i = 1; i <= steps; ++i) {
        const float part = float(i) / steps;
        const float left = 1 - part;
        const Vector3 next = solid.from * (left * left) + solid.over * (2 * left * part) + solid.to * (part * part);
        const Vector3 along = next - last;
        const float on = std::clamp(Dot(point - last, along) / std::max(Dot(along, along), 1e-12F), 0.F, 1.F);
        const float t = (float(i - 1) + on) / steps;
        const float s = 1 - t;
        const float radius = solid.radii.x * s * s + solid.radii.y * t * t + 2 * s * t * solid.radii.z;
        const float away = (point - last - along * on).Length();
        // Compares distances to the surface, not to the centre line, so a thick part can win over
        // a thin one that runs closer.
        if (away - radius < best.away - best.radius) best = {away, radius, t};
        last = next;
    }
    return best;
}

// Two arcs that meet in the corners of an eye, seen along the z axis. The shape is open to the front.
float Slit(const Solid& solid, Vector3 point) {
    const Vector3 p = solid.turn.Inverse() * (point - solid.from);
    const auto arc = [&](float height, float y) {
        // The circle through both corners and the highest point of the lid. Half a width of 15 and
        // a height of 5 give (225 + 25) / 10 = 25. A height of 0 would divide by zero.
        const float radius = (solid.radii.x * solid.radii.x + height * height) / (2 * height);
        return Vector2{p.x, y + radius - height}.Length() - radius;
    };
    return std::max({arc(solid.radii.y, p.y), arc(solid.radii.z, -p.y), -p.z});
}

// The slope of a surface where it gets thinner.
constexpr float thinning = 0.45F;

// From -1 to 1; 1 in the middle of a lock of hair.
float Locks(Vector3 point, const Crown& crown) {
    if (crown.way == Vector3()) {
        const auto wave = [&](float length) {
            const float f = 2 * Pi / length;
            return std::sin(point.x * f + 2 * std::sin(point.y * f * 0.7F)) * std::sin(point.y * f + 1.3F) *
                   std::sin(point.z * f + 2 * std::sin(point.x * f * 0.8F));
        };
        return (2 * wave(0.021F) + wave(0.009F)) / 3;
    }
    const Vector2 strand = AlongStrands(point, crown);
    // `turn` has only whole factors below, so the pattern closes where strand.x jumps from 1 to 0.
    const float turn = 2 * Pi * strand.x;
    const float bent = 1.4F * std::sin(7 * strand.y + 2 * turn);
    return 0.6F * std::sin(19 * turn + 2 * bent) + 0.4F * std::sin(43 * turn + 3 * bent + 2 * std::sin(5 * turn));
}

// From 0 to 1; 1 on the ridge of a fold in loose clothes. Folds run around the sleeves, and across the belly towards the
// armpits.
float Folds(Vector3 point) {
    const auto ridge = [](Vector3 place) {
        const float high = 1 - std::abs(2 * Noise(place, 1) - 1);
        return high * high;
    };
    const float x = std::abs(point.x);
    // The direction of the arm is written into these numbers, starting at the shoulder. If the
    // arms are posed differently here, the folds no longer run around the sleeves.
    const float down = 0.726F * (x - 0.19F) + 0.688F * (1.44F - point.y); // along the arm
    const float sleeve = ridge({34 * down, 9 * (x + point.y), 11 * point.z}) * Ramp(down, 0.02F, 0.12F);
    const float belly = ridge({8 * point.x, 24 * (point.y - 0.45F * x), 8 * point.z}) * Ramp(point.y, 1.42F, 1.24F);
    return Lerp(belly, sleeve, Ramp(x, 0.17F, 0.23F));
}

// The depth of the seams between the panels of a cap, which run from its top to its edge.
float Seams(Vector3 point, int panels) {
    const Vector2 away{point.x, point.z + 0.012F};
    const float panel = float(panels) * std::atan2(away.x, away.y) / (2 * Pi);
    // The angle to the nearest seam times the distance from the axis gives metres, so a seam is
    // equally wide at the top and at the edge.
    const float fromSeam = std::abs(panel - std::round(panel)) * 2 * Pi / float(panels) * away.Length();
    return 0.0022F * Ramp(fromSeam, 0.005F, 0);
}

float SoftMinimum(float a, float b, float blend) {
    if (blend <= 0) return std::min(a, b);
    const float close = std::max(blend - std::abs(a - b), 0.F) / blend;
    return std::min(a, b) - close * close * blend / 4;
}

}

float Solid::Distance(Vector3 point) const {
    switch (form) {
    case Form::Egg:
        return Egg(*this, point);
    case Form::Cone:
        return Cone(*this, point);
    case Form::Slit:
        return Slit(*this, point);
    case Form::Behind:
        // `to` is the direction of a plane here and needs length 1. The solid fills the side that
        // it points away from.
        return Dot(point - from, to);
    case Form::Curve:
        break;
    }
    const Nearest nearest = NearestOf(*this, point);
    return nearest.away - nearest.radius;
}

// 1 or nearly 1 in the middle and 0 at the edge; Field::At multiplies it by the lift. Forms other
// than curves are all treated as eggs.
float Solid::Nearness(Vector3 point) const {
    float far = 0;
    if (form == Form::Curve) {
        const Nearest nearest = NearestOf(*this, point);
        far = nearest.away / nearest.radius;
        // The effect fades towards the ends. Between muscles, the surface is round on both sides and narrow in between.
        const float left = std::min(5 * nearest.on * (1 - nearest.on), 1.F);
        // The 0.05 rounds the bottom of a groove, which would otherwise be a sharp edge. It also
        // lowers the peak to 0.6, and the factor 1.6 brings it back to about 0.96.
        const float valley = std::max(1 - std::sqrt(far * far + 0.05F), 0.F);
        const float near = std::max(1 - far * far, 0.F);
        return left * (lift < 0 ? valley * valley * 1.6F : near * near);
    } else {
        const Vector3 p = turn.Inverse() * (point - from);
        far = Vector3(p.x / radii.x, p.y / radii.y, p.z / radii.z).Length();
    }
    const float near = std::max(1 - far * far, 0.F);
    return near * near;
}

// Changes only the radii, so a Behind solid, whose distance does not use them, stays as it is.
Solid Solid::Grown(float by) const {
    Solid grown = *this;
    grown.radii += Vector3(by, by, by);
    return grown;
}

Vector3 Solid::Middle() const {
    return form == Form::Egg || form == Form::Slit ? from : (from + to) * 0.5F;
}

float Solid::Reach() const {
    if (form == Form::Behind) return 1e3F;
    if (form == Form::Slit) return 3 * radii.x;
    const float thick = std::max({radii.x, radii.y, radii.z});
    if (form == Form::Egg) return thick;
    // A curve's middle lies halfway between the middle of its ends and `over`, hence the division
    // by 2.
    const float bent = form == Form::Curve ? (over - Middle()).Length() / 2 : 0;
    return (to - from).Length() / 2 + bent + thick;
}

// The order of solids matters: each one changes the result so far, and a later Add can fill what
// an earlier Carve removed. 1e3 stands for empty space. Carve and Keep use the soft minimum with
// flipped signs, which makes it a soft maximum.
float Field::At(Vector3 point) const {
    float distance = 1e3F;
    for (const Solid& solid : solids) {
        if (solid.way == Solid::Way::Raise) {
            distance -= solid.lift * solid.Nearness(point);
            continue;
        }
        const float own = solid.Distance(point);
        if (solid.way == Solid::Way::Add)
            distance = SoftMinimum(distance, own, solid.blend);
        else if (solid.way == Solid::Way::Thin)
            distance += thinning * std::max(solid.blend - own, 0.F);
        else
            distance = -SoftMinimum(-distance, solid.way == Solid::Way::Carve ? own : -own, solid.blend);
    }
    if (folds > 0) distance -= folds * Folds(point);
    if (panels > 0) distance += Seams(point, panels);
    return tufts > 0 ? distance - tufts * Locks(point, crown) : distance;
}

Vector3 Field::Normal(Vector3 point, float step) const {
    // Four corners of a cube are sufficient.
    Vector3 normal;
    // The four directions add up to zero, so the value that all samples share cancels out and only
    // the slope remains.
    for (const Vector3 way : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)})
        normal += way * At(point + way * step);
    return normal.Normalized();
}

// Drops solids that are too far away to matter within `radius` of the middle. With a distance of
// 0.01 and a radius of 0.05, everything within 0.11 plus its blend stays. Keep and Thin always
// stay, because Keep acts on whatever lies outside its solid and Thin acts beyond its surface. The
// order is preserved, as At needs it.
Field Field::Near(Vector3 middle, float radius) const {
    const float reach = std::abs(At(middle)) + 2 * radius;
    Field near;
    near.tufts = tufts;
    near.crown = crown;
    near.folds = folds;
    near.panels = panels;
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

// x runs around the head and y from the crown downwards. crown.way must not be zero or parallel to
// z, or no sideways direction can be found.
Vector2 AlongStrands(Vector3 place, const Crown& crown) {
    constexpr float radius = 0.09F;
    const Vector3 up = crown.way.Normalized();
    const Vector3 right = Cross(up, {0, 0, 1}).Normalized();
    const Vector3 front = Cross(right, up);
    Vector3 away = place - Vector3(0, 1.69F, -0.01F);
    // Parted hair falls straight down below the ears.
    const float fallen = crown.parting > 0 ? std::max(-away.y, 0.F) : 0;
    away.y += fallen;
    const float onParting = std::clamp(Dot(away, front), -crown.parting, crown.parting);
    away -= front * onParting;
    const float turn = std::atan2(Dot(away, right), Dot(away, front));
    float around = turn * radius;
    // Both sides of a parting mirror each other, so that triangles across it fit both.
    if (crown.parting > 0) around = std::abs(around) + crown.parting - onParting;
    // The divisor is the whole way around, including both sides of the parting, so x stays between
    // 0 and 1. The clamp protects acos from values that rounding pushes just above 1.
    return {around / (2 * (Pi * radius + 2 * crown.parting)) + 0.5F,
            std::acos(std::clamp(Dot(away.Normalized(), up), -1.F, 1.F)) / Pi - 0.3F * (away.Length() - 0.1F) +
                fallen / (Pi * radius)};
}

// Steps along the normal by the measured distance. One step is rarely enough, since the distances
// are partly estimates. It stops within 0.2 mm or after 12 steps, so a difficult point may end up
// slightly off the surface.
Vector3 Field::Onto(Vector3 point) const {
    for (int i = 0; i < 12; ++i) {
        const float distance = At(point);
        if (std::abs(distance) < 2e-4F) break;
        point -= Normal(point) * distance;
    }
    return point;
}

}
