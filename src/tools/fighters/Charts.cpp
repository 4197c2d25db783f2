/*
 * Splits the skin below the head among five limbs with two charts each, and gives every position a
 * place in all ten charts. The constructor sets up an axis for each limb and sorts the solids of
 * the body by bone. On then unrolls a position around each axis and uses those solids to tell how
 * far it lies outside each chart's area. The head has a mapping of its own in OnHead, which needs
 * no anatomy.
 */
#include "tools/fighters/Charts.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float HeadBottom = 1.5F;
constexpr float HeadHeight = 0.32F;
// The head ends at 0.42 * 1024 = 430 pixels, just above the first charts at 432. A larger fraction
// would run into them.
constexpr float HeadTop = 0.42F; // fraction of the texture used for the head

// A chart's rectangle in the texture, in pixels of 1024, and the length of the limb that it shows, in metres.
struct Frame {
    float x, y, width, height;
    float begins, length;
    bool lies; // rotated by 90 degrees
};
// The order is fixed: On takes chart / 2 as the index of the limb, and the even chart of a pair as
// its first half.
constexpr std::array<Frame, Charts::Count> Frames{{
    {0, 432, 312, 376, -0.02F, 0.66F, false},
    {312, 432, 312, 376, -0.02F, 0.66F, false},
    {624, 432, 100, 376, -0.05F, 0.7F, false},
    {724, 432, 100, 376, -0.05F, 0.7F, false},
    {824, 432, 100, 376, -0.05F, 0.7F, false},
    {924, 432, 100, 376, -0.05F, 0.7F, false},
    {0, 810, 512, 107, -0.06F, 1.1F, true},
    {0, 917, 512, 107, -0.06F, 1.1F, true},
    {512, 810, 512, 107, -0.06F, 1.1F, true},
    {512, 917, 512, 107, -0.06F, 1.1F, true},
}};

}

Charts::Charts(const Anatomy& anatomy) {
    const auto bone = [&](const char* name) -> const Anatomy::Bone& {
        return anatomy.bones.at(static_cast<std::size_t>(anatomy.Find(name)));
    };
    limbs[0] = {{0, 1.57F, -0.012F}, {0, -1, 0}, {0, 0, 1}, {1, 0, 0}, {0.15F, 0.105F}, 0.5F, {}};
    for (const float side : {1.F, -1.F}) {
        const std::string name = side > 0 ? "Right" : "Left";
        const auto& arm = bone((name + "Arm").c_str());
        const Vector3 along = (arm.tail - arm.head).Normalized();
        // The sideways direction without its part along the arm, so that it is at right angles to
        // the bone.
        const Vector3 out = (Vector3(side, 0, 0) - along * along.x * side).Normalized();
        // Seen from outside, the front is on the same side for both arms, as in a picture of the fighter.
        limbs[side > 0 ? 1 : 2] = {arm.head, along, out, Vector3(0, 0, -side), {0.05F, 0.05F}, 0.157F, {}};
        const auto& thigh = bone((name + "Thigh").c_str());
        limbs[side > 0 ? 3 : 4] = {thigh.head,
                                   (bone((name + "Shin").c_str()).tail - thigh.head).Normalized(),
                                   {0, 0, 1},
                                   {1, 0, 0},
                                   {0.07F, 0.07F},
                                   0.27F,
                                   {}};
    }
    // Only added solids count as flesh. "ForeArm" also ends with "Arm", and whatever is neither
    // arm nor leg goes to the trunk.
    for (const Solid& solid : anatomy.body.solids) {
        if (solid.way != Solid::Way::Add) continue;
        const std::string& name = anatomy.bones[static_cast<std::size_t>(solid.bone)].name;
        const bool isArm = name.ends_with("Arm") || name.ends_with("Hand");
        const bool isLeg =
            name.ends_with("Thigh") || name.ends_with("Shin") || name.ends_with("Foot") || name.ends_with("Toes");
        const std::size_t other = name.starts_with("Left") ? 1 : 0;
        limbs[isArm ? 1 + other : isLeg ? 3 + other : 0].flesh.push_back(solid);
    }
}

// The middle of the face is at 0.5, and the seam is at the back. A point directly to the side has
// way = 0.5 and lands at 0.81, so the front half gets about 62% of the width.
Vector2 Charts::OnHead(Vector3 place) {
    // The face gets more space than the back of the head.
    const float way = std::atan2(place.x, place.z + 0.005F) / Pi;
    const float round = 0.5F + 0.5F * (0.4F * way + 0.6F * std::sin(way * Pi / 2));
    return {round, HeadTop * (1 - (place.y - HeadBottom) / HeadHeight)};
}

Charts::Spread Charts::On(Vector3 place) const {
    std::array<float, 5> away{};
    for (std::size_t limb = 0; limb < limbs.size(); ++limb) {
        away[limb] = 1;
        for (const Solid& solid : limbs[limb].flesh)
            away[limb] = std::min(away[limb], solid.Distance(place));
    }
    Spread places{};
    for (std::size_t chart = 0; chart < Count; ++chart) {
        const std::size_t index = chart / 2;
        const Limb& limb = limbs[index];
        const Frame& frame = Frames[chart];
        const float turn = chart % 2 == 0 ? 1.F : -1.F;
        const Vector3 p = place - limb.from;
        const Vector3 out = p - limb.along * Dot(p, limb.along);
        const float angle =
            std::atan2(turn * Dot(out, limb.side) / limb.thick.x, turn * Dot(out, limb.front) / limb.thick.y);
        // Feet point forward and are unrolled as a continuation of the leg.
        const float foot =
            index > 2 ? 0.7F * std::max(place.z - 0.05F, 0.F) * std::clamp(1.3F - 9 * place.y, 0.F, 1.F) : 0;
        // For legs, `foot` lengthens the way down by 0.7 of what lies ahead of z = 0.05. It fades
        // out with height and is gone above 14.4 cm.
        const float far = (Dot(p, limb.along) + foot - frame.begins) / frame.length;
        // Leaves room for the margin on both sides. For an arm the factor is 0.157 / 0.197 = 0.8,
        // so the edge of a half, at 90 degrees, lands at 0.1 instead of 0.
        const float across = 0.5F - angle / Pi * (limb.round / (limb.round + 2 * Margin));
        // Large triangles may extend beyond a chart, but not into its neighbour.
        const Vector2 edge{1 / frame.width, 1 / frame.height};
        const Vector2 at{std::clamp(frame.lies ? far : across, edge.x, 1 - edge.x),
                         std::clamp(frame.lies ? across : far, edge.y, 1 - edge.y)};
        float others = 1;
        for (std::size_t other = 0; other < limbs.size(); ++other)
            if (other != index) others = std::min(others, away[other]);
        // The larger of two distances counts, so a position is inside only if this limb is the
        // nearest and the angle is below 90 degrees. At the middle of the trunk's front the second
        // term is -0.5 * 0.5 = -0.25.
        places[chart] = {{(frame.x + at.x * frame.width) / 1024, (frame.y + at.y * frame.height) / 1024},
                         std::max(away[index] - others, (std::abs(angle) / Pi - 0.5F) * limb.round)};
    }
    return places;
}

}
