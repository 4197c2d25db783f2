/*
 * Builds leaves that start at the origin and grow towards positive z, rising by lift and sinking
 * by droop, both in degrees. AddLeaf chooses between three forms: a frond with a stalk, a single
 * folded or flat diamond, and a curved strip. Their surfaces are added twice with opposite order,
 * so they are visible from above and below.
 */
#include "Piece.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float radiansPerDegree = Pi / 180;

}

// A stalk that bends down, with a pointed leaf on each side at each step.
void Piece::AddFrond(const Leaf& leaf) {
    Vector3 at;
    Line stalk{at};
    for (int i = 1; i <= leaf.fingers; ++i) {
        const float t = float(i) / float(leaf.fingers);
        const float angle = (leaf.lift - leaf.droop * t * t) * radiansPerDegree;
        const Vector3 along(0, std::sin(angle), std::cos(angle));
        const Vector3 up(0, along.z, -along.y);
        at += along * (leaf.length / float(leaf.fingers));
        // Every third step is enough for the stalk, and the last one is always included so that it
        // reaches the end: 10 fingers give points at 0, 3, 6, 9 and 10.
        if (i % 3 == 0 || i == leaf.fingers) stalk.push_back(at);
        // The side leaves are longest at 40 percent of the stalk, where they reach the full width,
        // and shrink to about 45 percent of it near the end.
        const float reach = leaf.width * (0.35F + 0.65F * std::sin(Pi * std::min(t + 0.1F, 0.95F)));
        for (const float side : {-1.F, 1.F}) {
            const Vector3 tip = at + Vector3(side * reach, 0, 0) + along * (reach * 0.8F) - up * (reach * 0.35F);
            const Vector3 half = along * (leaf.length / float(leaf.fingers) * 0.42F);
            const Vector3 middle = Lerp(at, tip, 0.45F);
            AddSheet({{at, middle - half, tip}, {at, middle + half, tip}});
            AddSheet({{at, middle + half, tip}, {at, middle - half, tip}});
        }
    }
    AddPipe(stalk, {.radius = {leaf.width * 0.05F, leaf.width * 0.02F}, .sides = 3});
}

void Piece::AddLeaf(const Leaf& leaf) {
    if (leaf.fingers > 0) return AddFrond(leaf);
    if (leaf.steps == 1) {
        // The cheapest form is one diamond whose middle sags by 6 percent of the length. It
        // ignores droop.
        const Vector3 tip =
            Vector3(0, std::sin(leaf.lift * radiansPerDegree), std::cos(leaf.lift * radiansPerDegree)) * leaf.length;
        const Vector3 middle = tip * 0.45F - Vector3(0, leaf.length * 0.06F, 0);
        const Vector3 half(leaf.width / 2, 0, 0);
        AddSheet({{{}, middle - half, tip}, {{}, middle + half, tip}});
        AddSheet({{{}, middle + half, tip}, {{}, middle - half, tip}});
        return;
    }
    std::vector<Line> lines;
    Vector3 at;
    for (int i = 0; i <= leaf.steps; ++i) {
        // Needs at least one step, because t divides by it.
        const float t = float(i) / float(leaf.steps);
        const float angle = (leaf.lift - leaf.droop * t) * radiansPerDegree;
        const Vector3 along(0, std::sin(angle), std::cos(angle));
        const Vector3 up(0, along.z, -along.y);
        // The strip starts at about 37 percent of its width, is widest at t 0.43 and ends in a
        // point, which is set to exactly 0.
        const float half = i == leaf.steps ? 0 : leaf.width / 2 * std::sin(Pi * (0.12F + 0.88F * t));
        lines.push_back(
            {at + Vector3(half, 0, 0) + up * (half * 0.45F), at, at + Vector3(-half, 0, 0) + up * (half * 0.45F)});
        at += along * (leaf.length / float(leaf.steps));
    }
    AddSheet(lines, Grain::Across);
    for (Line& line : lines)
        std::ranges::reverse(line);
    AddSheet(lines, Grain::Across);
}

}
