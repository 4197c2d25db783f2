// Trophies: a belt with plates over the waistband, and a medal on its ribbon.
#include "base/engine/UiDrawList.h"
#include "tools/fighters/Noise.h"
#include "tools/fighters/Wardrobe.h"

namespace tolvex {

namespace {

// A flat plate on a surface, parallel to it.
void AddPlate(Field& plates, const Field& ground, Vector3 place, Vector3 radii) {
    // AddEgg appends the solid that is turned below, so nothing may be added in between.
    const Vector3 on = ground.Onto(place);
    AddEgg(plates, on, radii, 0.002F);
    plates.solids.back().turn = Quaternion::Looking(ground.Normal(on, 0.02F));
}

Garment Belt(const Anatomy& anatomy) {
    // Hems, cuts, plates and emblem all derive from this height and must move together. The band
    // reaches from 0.988 to 1.056.
    const float middle = 1.022F;
    Garment belt{.name = "Belt",
                 .cloth = Over(anatomy, {"Pelvis", "Spine1"}, 0.0165F, 0.04F),
                 .trim = {},
                 .lowest = {-0.3F, 0.9F, -0.3F},
                 .highest = {0.3F, 1.13F, 0.35F},
                 .cell = 0.004F,
                 .triangles = 420,
                 .coarseTriangles = 160,
                 .trimBone = "Pelvis",
                 .hems = {middle - 0.034F, middle + 0.034F},
                 .emblem = {0, middle, 0.31F}};
    // The plates are placed before the cuts, so that the edges of the band can't influence their
    // position or direction. This one is taller than the belt: it extends 0.032 beyond each hem.
    AddPlate(belt.trim, belt.cloth, {0, middle, 0.2F}, {0.088F, 0.066F, 0.013F});
    for (const float side : {1.F, -1.F})
        AddPlate(belt.trim, belt.cloth, {side * 0.15F, middle, 0.11F}, {0.038F, 0.042F, 0.009F});
    Cut(belt.cloth, {0, middle + 0.034F, 0}, {0, 1, 0}, 0);
    Cut(belt.cloth, {0, middle - 0.034F, 0}, {0, -1, 0}, 0);
    return belt;
}

Garment Medal(const Anatomy& anatomy) {
    const Vector3 hangs(0, 1.285F, 0.2F);
    Garment medal{.name = "Medal",
                  .cloth = {},
                  .trim = {},
                  .lowest = {-0.12F, 1.2F, -0.16F},
                  .highest = {0.12F, 1.58F, 0.22F},
                  .cell = 0.003F,
                  .triangles = 420,
                  .coarseTriangles = 160,
                  .trimBone = "Spine2",
                  .emblem = {0, hangs.y, 0.115F}};
    // Around the neck and down to the breastbone, slightly above the skin and tight clothes.
    const Field body = Over(anatomy, {"Spine", "Neck", "Shoulder"}, 0.0075F, 0.05F);
    constexpr float thick = 0.0105F;
    constexpr int steps = 14;
    // Two mirrored halves start at the same point behind the neck and end 4 mm to either side of
    // the centre.
    for (const float side : {1.F, -1.F}) {
        Vector3 last;
        for (int i = 0; i <= steps; ++i) {
            // Steps 0 to 5 follow a quarter of an ellipse around the neck, steps 5 to 14 a
            // straight line down. Both formulas give (side * 0.07, 1.51, -0.005) at step 5, so the
            // ribbon has no gap there.
            const float round = float(i) / 5; // 1 beside the neck
            const float down = (float(i) - 5) / (steps - 5);
            const Vector3 on =
                body.Onto(round < 1 ? Vector3(side * 0.07F * std::sin(round * Pi / 2), Lerp(1.53F, 1.51F, round),
                                              -0.1F * std::cos(round * Pi / 2) - 0.005F)
                                    : Lerp(Vector3(side * 0.07F, 1.51F, -0.005F),
                                           Vector3(side * 0.004F, hangs.y + 0.034F, 0.15F), down));
            // Sinks the centre of the round strand by 0.009, so that with its radius of 0.0105
            // only 1.5 mm stand out and it looks flat.
            const Vector3 next = on - body.Normal(on, 0.01F) * (thick - 0.0015F);
            if (i > 0) AddCone(medal.cloth, last, next, thick, thick, 0.002F);
            last = next;
        }
    }
    // Its ground is 5.5 mm farther out than the ribbon's, so the medal lies in front of the
    // ribbon's ends.
    AddPlate(medal.trim, Over(anatomy, {"Spine"}, 0.013F, 0.09F), hangs, {0.033F, 0.033F, 0.0055F});
    return medal;
}

}

std::vector<Garment> MakeTrophies(const Anatomy& anatomy) {
    return {Belt(anatomy), Medal(anatomy)};
}

// A star between two rims, pressed into the metal and lit from above.
Pixels PaintEmblem(int size) {
    const auto ridge = [](float away, float width) { return std::exp(-std::pow(away / width, 2.F)); };
    const auto height = [&](float x, float y) {
        // These are the radii of the belt's large plate divided by the last number of its emblem:
        // 0.088 / 0.31 and 0.066 / 0.31. Change them together.
        const float out = Vector2{x / 0.284F, y / 0.213F}.Length(); // 1 at the edge of the large plate
        // Adding 1 keeps the turn positive. It jumps by exactly 1 at the bottom, which the whole
        // numbers 5 and 44 below turn into complete periods, so no seam shows.
        const float turn = std::atan2(x / 0.284F, y / 0.213F) / (2 * Pi) + 1;
        const float point = std::abs(2 * (turn * 5 - std::floor(turn * 5)) - 1); // 1 at the points of the star
        // The edge is at 0.22 in the notches and at 0.56 at the points, one of which is straight
        // up. Squaring makes the arms slender; the relief reaches full height 0.2 inside the edge.
        const float star = std::clamp((Lerp(0.22F, 0.56F, point * point) - out) * 5, 0.F, 1.F);
        const float rays = 0.1F * std::cos(turn * 2 * Pi * 44) * Ramp(out, 0.68F, 0.74F) * Ramp(out, 0.92F, 0.86F);
        return 0.6F * ridge(out - 0.95F, 0.045F) + 0.45F * ridge(out - 0.66F, 0.03F) + 0.7F * star + rays;
    };
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float u = (float(x) + 0.5F) / float(size) - 0.5F;
            // Rows count downwards, but the relief expects y upwards.
            const float v = 0.5F - (float(y) + 0.5F) / float(size);
            constexpr float step = 0.006F;
            // Compares the height above with that below, slightly slanted. Where the relief rises
            // upwards, it faces down and gets darker; flat metal keeps a tone of 0.74.
            const float slope = height(u + step / 2, v + step) - height(u - step / 2, v - step);
            const float tone = std::clamp(0.74F - 0.75F * slope + 0.1F * height(u, v), 0.25F, 1.F);
            const UiColor dot(Color(tone, tone, tone, 1));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    return pixels;
}

}
