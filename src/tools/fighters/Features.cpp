/*
 * Moves points of the head by sums of soft pushes, and tells how a surface normal changes with
 * them. Feature::At adds up the pushes of one feature, mirrored where needed, and Feature::Turn
 * samples At around a point to get the slope of the movement. Features returns the fixed table of
 * all features. Each push is computed from the position passed in, not from one that was already
 * moved, so the order of pushes within a feature does not matter.
 */
#include "tools/fighters/Features.h"

#include <algorithm>

namespace tolvex {

namespace {

// The effect is full at the centre and fades with the square of 1 - far * far: halfway out, 0.75 *
// 0.75 = 0.56 of it is left. Value and slope both reach 0 at the edge, so no crease appears there.
// Each reach must be above 0, because it divides.
Vector3 Pushed(const Push& push, Vector3 place) {
    const Vector3 away = place - push.at;
    const float far = Vector3(away.x / push.reach.x, away.y / push.reach.y, away.z / push.reach.z).Length();
    if (far >= 1) return {};
    const float left = 1 - far * far;
    return (push.move + push.stretch * away) * (left * left);
}

}

Vector3 Feature::At(Vector3 place) const {
    Vector3 sum;
    for (const Push& push : pushes) {
        sum += Pushed(push, place);
        // A push in the middle already covers both sides; mirroring it would apply it twice.
        if (push.oneSided || push.at.x == 0) continue;
        // Looks the point up on the other side and mirrors the resulting movement back. On the
        // midline the two sideways parts cancel out, so the halves stay joined.
        const Vector3 other = Pushed(push, {-place.x, place.y, place.z});
        sum += Vector3(-other.x, other.y, other.z);
    }
    return sum;
}

// Measures how the movement along the normal changes in each direction, from two samples 1 mm
// apart. If it grows by 0.1 mm between them, that component is -0.1. Where nothing moves the
// result is zero, so it is a change of the normal and not a unit vector.
Vector3 Feature::Turn(Vector3 place, Vector3 normal) const {
    constexpr float step = 5e-4F;
    const auto along = [&](Vector3 way) {
        return (Dot(At(place + way * step), normal) - Dot(At(place - way * step), normal)) / (2 * step);
    };
    return -Vector3(along({1, 0, 0}), along({0, 1, 0}), along({0, 0, 1}));
}

// Built at the first call and kept until the program ends, so references to it stay valid.
// Positions are in metres on the neutral head and have to follow if its shape changes. The values
// of a push are its centre, reach, movement and stretch. "EyesTilt" shows how pushes combine: one
// raises the outer corner by 5.5 mm, another lowers the inner one by 2.2 mm.
const std::vector<Feature>& Features() {
    static const std::vector<Feature> all{
        {"Jaw", {{{0.05F, 1.608F, 0.012F}, {0.05F, 0.045F, 0.065F}, {0.008F, -0.001F, 0}, {}}}},
        {"Chin", {{{0, 1.59F, 0.075F}, {0.06F, 0.045F, 0.06F}, {0, -0.01F, 0.005F}, {}}}},
        {"ChinWide", {{{0, 1.594F, 0.07F}, {0.055F, 0.04F, 0.05F}, {}, {0.55F, 0, 0}}}},
        {"Cheekbones", {{{0.058F, 1.665F, 0.045F}, {0.04F, 0.035F, 0.05F}, {0.0085F, 0, 0.004F}, {}}}},
        {"Cheeks", {{{0.044F, 1.637F, 0.052F}, {0.036F, 0.036F, 0.05F}, {0.0062F, 0, 0.005F}, {}}}},
        {"Brow", {{{0.022F, 1.707F, 0.085F}, {0.042F, 0.02F, 0.05F}, {0, -0.0025F, 0.0085F}, {}}}},
        {"Forehead", {{{0, 1.775F, 0.04F}, {0.13F, 0.075F, 0.13F}, {0, 0.013F, 0.004F}, {}}}},
        {"Long", {{{0, 1.66F, 0.05F}, {0.13F, 0.1F, 0.12F}, {}, {-0.12F, 0.16F, 0}}}},
        {"NoseWide", {{{0, 1.651F, 0.096F}, {0.036F, 0.028F, 0.04F}, {}, {0.55F, 0, 0}}}},
        {"NoseLong", {{{0, 1.652F, 0.108F}, {0.026F, 0.032F, 0.038F}, {0, -0.006F, 0.0085F}, {}}}},
        {"NoseBridge", {{{0, 1.681F, 0.09F}, {0.028F, 0.03F, 0.045F}, {0, 0, 0.006F}, {}}}},
        {"NoseBroken",
         {{{0, 1.678F, 0.095F}, {0.022F, 0.018F, 0.035F}, {0.0055F, 0, -0.002F}, {}, true},
          {{0, 1.652F, 0.105F}, {0.022F, 0.016F, 0.03F}, {-0.003F, 0, 0}, {}, true}}},
        {"EyesApart", {{{0.034F, 1.688F, 0.07F}, {0.034F, 0.04F, 0.06F}, {0.0035F, 0, 0}, {}}}},
        {"EyesOpen", {{{0.032F, 1.6855F, 0.078F}, {0.021F, 0.015F, 0.03F}, {}, {0, 0.75F, 0}}}},
        {"EyesTilt",
         {{{0.047F, 1.6865F, 0.07F}, {0.02F, 0.017F, 0.045F}, {0, 0.0055F, 0}, {}},
          {{0.018F, 1.6845F, 0.075F}, {0.013F, 0.013F, 0.03F}, {0, -0.0022F, 0}, {}}}},
        {"EyesDeep", {{{0.032F, 1.6865F, 0.07F}, {0.044F, 0.04F, 0.07F}, {0, 0, -0.0045F}, {}}}},
        {"MouthWide", {{{0, 1.619F, 0.088F}, {0.055F, 0.026F, 0.06F}, {}, {0.42F, 0, 0}}}},
        {"Lips", {{{0, 1.619F, 0.095F}, {0.04F, 0.022F, 0.035F}, {0, 0, 0.004F}, {0, 0.75F, 0}}}},
        {"MouthHigh", {{{0, 1.619F, 0.088F}, {0.05F, 0.032F, 0.05F}, {0, 0.0055F, 0}, {}}}},
        {"Corners", {{{0.026F, 1.6185F, 0.08F}, {0.015F, 0.014F, 0.035F}, {0.0005F, 0.005F, -0.0005F}, {}}}},
        {"Ears", {{{0.082F, 1.674F, -0.008F}, {0.032F, 0.055F, 0.045F}, {0.006F, 0, 0}, {0.5F, 0.3F, 0.3F}}}},
        {"Skull", {{{0, 1.72F, -0.02F}, {0.19F, 0.2F, 0.22F}, {}, {0.17F, 0, -0.05F}}}},
        {"Old",
         {{{0.034F, 1.606F, 0.055F}, {0.03F, 0.028F, 0.04F}, {0.005F, -0.006F, 0.002F}, {}},
          {{0.036F, 1.695F, 0.075F}, {0.022F, 0.012F, 0.04F}, {0, -0.003F, 0.001F}, {}},
          {{0.03F, 1.672F, 0.08F}, {0.018F, 0.01F, 0.03F}, {0, -0.001F, 0.0025F}, {}},
          {{0.028F, 1.64F, 0.08F}, {0.013F, 0.03F, 0.03F}, {0, 0, -0.003F}, {}}}},
        // What he feels.
        {"Stare",
         {{{0.014F, 1.705F, 0.086F}, {0.03F, 0.017F, 0.04F}, {-0.0016F, -0.0042F, 0.001F}, {}},
          {{0.032F, 1.6915F, 0.08F}, {0.022F, 0.0075F, 0.03F}, {0, -0.0016F, 0}, {}},
          {{0.032F, 1.6795F, 0.08F}, {0.022F, 0.0065F, 0.03F}, {0, 0.0012F, 0}, {}},
          {{0, 1.618F, 0.09F}, {0.032F, 0.014F, 0.035F}, {0, 0, -0.0012F}, {0, -0.2F, 0}}}},
        {"Grin",
         {{{0.027F, 1.6175F, 0.075F}, {0.021F, 0.019F, 0.04F}, {0.0062F, 0.006F, -0.0025F}, {}},
          {{0.04F, 1.651F, 0.065F}, {0.027F, 0.024F, 0.045F}, {0.0022F, 0.0055F, 0.005F}, {}},
          {{0.032F, 1.6795F, 0.08F}, {0.022F, 0.0068F, 0.03F}, {0, 0.0019F, 0}, {}},
          {{0, 1.622F, 0.095F}, {0.03F, 0.012F, 0.035F}, {0, 0.001F, -0.0012F}, {}}}},
        {"Tired",
         {{{0.032F, 1.6925F, 0.08F}, {0.023F, 0.0085F, 0.03F}, {0, -0.0034F, 0}, {}},
          {{0.012F, 1.706F, 0.086F}, {0.02F, 0.015F, 0.04F}, {0, 0.002F, 0}, {}},
          {{0.045F, 1.703F, 0.07F}, {0.025F, 0.014F, 0.04F}, {0, -0.0025F, 0}, {}},
          {{0.026F, 1.6165F, 0.075F}, {0.017F, 0.015F, 0.035F}, {0, -0.0035F, -0.0005F}, {}}}},
    };
    return all;
}

}
