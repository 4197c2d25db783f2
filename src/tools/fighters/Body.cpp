// The body below the neck. Creases between muscles fade with fat. Large creases are also part of the coarse mesh, small
// ones only of its relief texture.
#include "tools/fighters/Anatomy.h"

#include <algorithm>

namespace tolvex {

namespace {

// A side of 0 or less gives the left name: SidedName(1, "Thigh") is "RightThigh". The constructor
// of Charts builds the same bone names by the same rule, so both have to change together.
std::string SidedName(float side, const char* name) {
    return (side > 0 ? "Right" : "Left") + std::string(name);
}

}

// Strength makes muscles stand out; fat, belly and age hide them. A man with strength 1 and weight
// 0.5 gets 1 + 0.35 - 0.55 = 0.8. With weight 1 and no strength the sum is -0.1, and the floor of
// 0.1 applies. The lifts of grooves are multiplied by this value, so a negative one would turn
// them into ridges.
float Anatomy::Shown() const {
    return std::max(
        Of(1, 0.5F) + 0.35F * build.strength - 1.1F * build.weight - 0.5F * build.belly - 0.6F * build.years, 0.1F);
}

// Joins eggs for pelvis, waist, chest and shoulders, lets AddBack, AddChest and AddBelly add each
// half, and then cuts the lines in the middle. Field::At applies solids in list order, so a shape
// added after the middle lines would cover them again.
void Anatomy::AddTorso() {
    const float fat = build.weight;
    // `more` is the growth in metres at weight 1. At weight 0.5, half the width of a man's pelvis
    // is 0.139 + 0.5 * 0.052 = 0.165.
    const auto wide = [&](float man, float woman, float more) { return Of(man, woman) + fat * more; };

    const Place pelvis = InBody("Pelvis");
    const Place waist = InBody("Spine1");
    const Place chest = InBody("Spine2");
    Egg(pelvis, {0, Of(0.965F, 0.945F), -0.008F},
        {wide(0.139F, 0.152F, 0.052F), Of(0.105F, 0.115F), wide(0.098F, 0.1F, 0.055F)}, {}, 0.02F);
    // The last value is the blend. Where two surfaces meet, it fills in up to a quarter of itself,
    // here 0.11 / 4 = 2.75 cm, which smooths the step between pelvis and waist.
    Egg(waist, {0, 1.1F, 0.0F}, {wide(0.13F, 0.109F, 0.078F), 0.14F, wide(0.087F, 0.074F, 0.068F)}, {}, 0.11F);
    Egg(chest, {0, 1.3F, -0.018F}, {wide(0.147F, 0.123F, 0.05F), 0.175F, wide(0.106F, 0.091F, 0.042F)}, {5, 0, 0},
        0.08F);
    Egg(chest, {0, 1.42F, -0.032F}, {wide(0.155F, 0.126F, 0.028F), 0.062F, wide(0.078F, 0.066F, 0.022F)}, {}, 0.05F);
    // The belly grows with weight.
    const float belly = build.woman ? fat : std::max({fat, build.belly, 0.3F * build.years});
    // For a man the largest cause counts, not the sum: weight 0.2, belly 0.5 and years 1 give
    // max(0.2, 0.5, 0.3) = 0.5, so the egg is 0.06 + 0.049 = 0.109 deep. Even a tiny value makes
    // it 0.06 deep, so at 0 it has to be left out.
    if (belly > 0)
        Egg(waist, {0, 1.07F - 0.012F * build.years, 0.035F}, {0.138F, 0.125F, 0.06F + 0.098F * belly}, {}, 0.06F);

    // 1 is the right side, -1 the left. Both halves are described with positive x, and the sided
    // place mirrors them.
    for (const float side : {1.F, -1.F}) {
        AddBack(side);
        AddChest(side);
        AddBelly(side);
        // Seat and hips.
        const Place half = InBody("Pelvis", side);
        Egg(half, {0.072F, 0.925F - 0.012F * build.years, -0.056F - 0.012F * fat},
            {0.08F, 0.088F, Of(0.07F, 0.083F) + 0.015F * fat + Of(0, 0.02F) * build.belly - 0.008F * build.years},
            {0, -10, 0}, 0.03F);
        if (build.woman)
            Egg(half, {0.115F + 0.014F * build.belly, 0.89F, -0.01F}, {0.052F + 0.018F * build.belly, 0.12F, 0.07F},
                {0, 0, 4}, 0.06F);
    }
    // Breastbone, the line down the belly, the navel, and the groove of the spine.
    const float shown = Shown();
    // A negative lift sinks the surface, because Field::At subtracts lift times nearness from the
    // distance; a positive one raises it.
    Crease(chest, {0, 1.435F, 0.045F}, {0, 1.36F, 0.1F}, {0, 1.275F, 0.09F}, {0.03F, 0.034F, 0.038F}, -0.0055F * shown);
    Crease(waist, {0, 1.28F, 0.095F}, {0, 1.16F, 0.1F}, {0, 1.04F, 0.095F}, {0.022F, 0.014F, 0.022F}, -0.004F * shown);
    Egg(waist, {0, 1.062F, 0.098F + fat * 0.088F}, {0.0055F, 0.0075F, 0.01F}, {}, 0.008F, Solid::Way::Carve);
    Crease(chest, {0, 1.46F, -0.105F}, {0, 1.25F, -0.15F}, {0, 1.02F, -0.1F}, {0.048F, 0.042F, 0.049F},
           -0.009F * shown);
}

void Anatomy::AddChest(float side) {
    const Place half = InBody("Spine2", side);
    const float fat = build.weight;
    const float strong = build.strength;
    const float shown = Shown();
    if (build.woman) {
        // A single soft shape, as in a sports top.
        Egg(half, {0.066F, 1.318F - 0.014F * build.years, 0.062F}, {0.063F, 0.062F, 0.055F + 0.018F * fat}, {10, 14, 0},
            0.045F);
    } else {
        // A fan from the breastbone and the collarbone to the arm.
        const float soft = 0.022F * std::max(fat, 0.6F * build.belly) + 0.006F * build.years;
        // Weight and belly do not add up in `soft`: weight 0.5 with belly 1 gives 0.022 * max(0.5,
        // 0.6) = 1.3 cm. Strength deepens the same egg, and age lowers it.
        Egg(half, {0.073F, 1.356F - 0.013F * build.years, 0.048F},
            {0.082F, 0.06F + 0.004F * strong, 0.042F + soft + 0.014F * strong}, {6, 17, -14}, 0.03F);
        Cone(half, {0.1F, 1.375F, 0.045F}, {0.172F, 1.412F, 0.006F}, 0.04F + 0.004F * strong, 0.03F, 0.035F);
        // The lower edge of the chest stays visible on a soft body: where Shown is 0.1, it still
        // gets 0.3 of its depth, about 2 mm. The limit of 1 stops it at 6.5 mm on a very defined
        // one.
        Crease(half, {0.014F, 1.3F, 0.1F}, {0.085F, 1.272F, 0.105F}, {0.145F, 1.335F, 0.06F}, {0.03F, 0.034F, 0.042F},
               -0.0065F * std::min(shown + 0.2F, 1.F));
        // Between chest and shoulder.
        Crease(half, {0.118F, 1.455F, 0.04F}, {0.145F, 1.42F, 0.05F}, {0.165F, 1.36F, 0.035F}, {0.025F, 0.027F, 0.03F},
               -0.005F * shown);
    }
    // Collarbones and the hollow above them.
    Crease(half, {0.014F, 1.468F, 0.02F}, {0.07F, 1.447F, 0.045F}, {0.15F, 1.475F, 0.005F}, {0.015F, 0.012F, 0.012F},
           0.0036F * (1 - 0.7F * fat));
    // Collarbones and hollows depend on fat alone and not on Shown, since they are not muscle. At
    // weight 1 this hollow keeps a fifth of its depth.
    Crease(half, {0.035F, 1.482F, 0.015F}, {0.075F, 1.47F, 0.03F}, {0.12F, 1.488F, 0.0F}, {0.026F, 0.034F, 0.024F},
           -0.0032F * (1 - 0.8F * fat));
    Swell(InBody("Spine2"), {0, 1.47F, 0.03F}, {0.014F, 0.015F, 0.03F}, {}, -0.002F * (1 - fat));
}

// The lines across the belly are not grooves of their own, but gaps between four swells. These are
// 5.8 cm apart and reach 3.1 cm up and down, where their effect ends; the lowest reaches 6 cm. The
// term with `side` moves the rows up 3 mm on the right and down 3 mm on the left, so that the
// halves do not match exactly.
void Anatomy::AddBelly(float side) {
    const Place half = InBody("Spine1", side);
    const float fat = build.weight;
    const float shown = Shown();
    // The straight muscle and its swells both build on this depth and move together when it
    // changes. The creases have fixed positions and must be adjusted separately.
    const float front = Of(0.082F, 0.067F);
    // The straight muscle, and its edge.
    Egg(half, {0.034F, 1.14F, front - 0.012F}, {0.036F, 0.15F, 0.02F + 0.004F * shown}, {-2, 8, 0}, 0.025F);
    Crease(half, {0.07F, 1.265F, 0.085F}, {0.078F, 1.15F, 0.085F}, {0.056F, 0.985F, 0.09F}, {0.03F, 0.028F, 0.034F},
           -0.0052F * shown);
    // Three slightly irregular lines divide it.
    for (int row = 0; row < 4; ++row)
        Swell(half, {0.034F - 0.002F * float(row), 1.252F - 0.058F * float(row) + 0.003F * side, front + 0.01F},
              {0.04F, row == 3 ? 0.06F : 0.031F, 0.04F}, {0, 0, 5}, 0.0062F * shown);
    // The flank over the hip, and the line from there to the groin.
    Egg(half, {Of(0.106F, 0.088F) + std::max(fat, 0.5F * build.belly + 0.2F * build.years) * 0.052F, 1.072F, 0.012F},
        {0.032F, 0.08F, 0.058F}, {0, 0, 9}, 0.045F);
    Crease(half, {0.135F, 1.025F, 0.04F}, {0.1F, 0.985F, 0.085F}, {0.045F, 0.915F, 0.09F}, {0.027F, 0.025F, 0.03F},
           -0.005F * shown);
    // Parts of the side muscle between the ribs.
    if (!build.woman)
        for (int rib = 0; rib < 3; ++rib)
            Swell(InBody("Spine2", side), {0.13F - 0.005F * float(rib), 1.292F - 0.036F * float(rib), 0.045F},
                  {0.036F, 0.019F, 0.04F}, {0, 40, 28 + 5 * float(rib)}, 0.004F * shown);
}

void Anatomy::AddBack(float side) {
    const Place half = InBody("Spine2", side);
    const float strong = build.strength;
    const float shown = Shown();
    // Scales only the thickness of the shoulder blade and the width of the side muscle, so
    // strength broadens the back without moving anything. A man with strength 1 has 1.4, which
    // makes the shoulder blade 3.4 * 1.4 = 4.8 cm deep.
    const float muscle = Of(1, 0.62F) + build.weight * 0.15F + strong * 0.4F;
    // Neck to shoulder.
    Cone(half, {0.03F, 1.54F, -0.042F}, {Of(0.15F, 0.125F), 1.458F, -0.034F},
         0.033F * (Of(1.1F, 0.72F) + strong * 0.4F), 0.028F, 0.05F);
    // Shoulder blade, and the wide muscle from the arm down to the waist.
    Egg(half, {0.08F, 1.385F, -0.082F}, {0.07F, 0.08F, 0.034F * muscle}, {0, 15, 10}, 0.045F);
    Egg(half, {Of(0.128F, 0.1F), 1.285F, -0.035F}, {Of(0.05F, 0.045F) * muscle, 0.14F, 0.072F}, {0, 10, -17}, 0.055F);
    // Muscles beside the spine.
    Egg(InBody("Spine1", side), {0.036F, 1.1F, -0.068F}, {0.03F, 0.15F, 0.026F}, {4, 0, 0}, 0.03F);
    // The edges of the shoulder blade, and the end of the neck muscle between them.
    Crease(half, {0.05F, 1.435F, -0.115F}, {0.052F, 1.36F, -0.13F}, {0.085F, 1.3F, -0.12F}, {0.03F, 0.03F, 0.034F},
           -0.0055F * shown);
    Crease(half, {0.055F, 1.44F, -0.11F}, {0.1F, 1.45F, -0.11F}, {0.155F, 1.452F, -0.075F}, {0.023F, 0.023F, 0.023F},
           -0.003F * shown);
    Crease(half, {0.09F, 1.3F, -0.12F}, {0.14F, 1.33F, -0.1F}, {0.175F, 1.385F, -0.075F}, {0.027F, 0.027F, 0.027F},
           -0.0045F * shown);
    Crease(InBody("Spine1", side), {0.12F, 1.2F, -0.085F}, {0.085F, 1.1F, -0.11F}, {0.045F, 1.03F, -0.1F},
           {0.03F, 0.03F, 0.03F}, -0.0035F * shown);
}

// In a limb's coordinates, x points towards the body, y along the bone and z forward.
void Anatomy::AddArm(float side) {
    // Multiplies radii across the arm, not lengths along it. A man with strength 1 and years 1
    // gets 1 + 0.32 - 0.13 = 1.19.
    const float muscle = Of(1, 0.74F) + build.weight * 0.32F + build.strength * 0.32F - build.years * 0.13F;
    const float length = Of(1, 0.93F);
    const float shown = Shown();
    const Place arm = On(SidedName(side, "Arm"), side);
    // Turns a fraction of the upper arm into metres: at(0.5) is 0.144 for a man and 0.134 for a
    // woman. The forearm starts at its own bone, so at(1) has to agree with the skeleton, or the
    // two cones would not meet at the elbow.
    const auto at = [&](float part) { return 0.288F * length * part; };
    // The elbow end leaves out `muscle`, so that a strong arm still narrows at the joint.
    Cone(arm, {0, 0.0F, 0}, {0, at(1), 0}, 0.042F * muscle, 0.033F * Of(1, 0.9F), 0.04F);
    // The shoulder muscle ends in a point halfway down the arm.
    Egg(arm, {-0.015F, at(0.1F), 0}, {0.051F * muscle, 0.072F, 0.061F * muscle}, {0, 0, 7}, 0.03F);
    Cone(arm, {-0.022F, at(0.2F), 0}, {-0.016F, at(0.47F), 0.002F}, 0.036F * muscle, 0.018F * muscle, 0.02F);
    // The small blend fills at most 1.4 / 4 = 0.35 cm between biceps and triceps. A larger one
    // would wash out the groove between them.
    Egg(arm, {0.005F, at(0.6F), 0.018F * muscle}, {0.031F * muscle, 0.08F, 0.033F * muscle}, {}, 0.014F);    // biceps
    Egg(arm, {-0.003F, at(0.45F), -0.019F * muscle}, {0.035F * muscle, 0.09F, 0.033F * muscle}, {}, 0.014F); // triceps
    Crease(arm, {-0.05F, at(0.2F), 0.04F}, {-0.035F, at(0.42F), 0.03F}, {-0.03F, at(0.85F), 0.012F},
           {0.027F, 0.023F, 0.027F}, -0.004F * shown);
    Crease(arm, {-0.05F, at(0.22F), -0.04F}, {-0.045F, at(0.4F), -0.02F}, {-0.035F, at(0.5F), 0.002F},
           {0.025F, 0.019F, 0.023F}, -0.004F * shown);
    Crease(arm, {0.034F, at(0.35F), 0.0F}, {0.036F, at(0.6F), 0.0F}, {0.033F, at(0.88F), 0.004F},
           {0.023F, 0.021F, 0.023F}, -0.004F * shown);
    // The horseshoe above the elbow, and its bone.
    Swell(arm, {-0.004F, at(0.83F), -0.04F}, {0.016F, 0.045F, 0.03F}, {}, -0.0035F * shown);
    const Place fore = On(SidedName(side, "ForeArm"), side);
    const auto on = [&](float part) { return 0.255F * length * part; };
    Swell(fore, {-0.002F, on(0.0F), -0.037F}, {0.014F, 0.02F, 0.03F}, {}, 0.004F);
    // This core ignores `muscle`. The two eggs below carry all the strength and lie nearer the
    // elbow, so the wrist stays thin.
    Cone(fore, {0, 0, 0}, {0, on(1), 0}, 0.034F * Of(1, 0.88F), 0.0235F * Of(1, 0.88F), 0.025F);
    Egg(fore, {-0.008F, on(0.22F), 0.01F}, {0.035F * muscle, 0.08F, 0.038F * muscle}, {}, 0.025F);
    Egg(fore, {0.012F, on(0.3F), -0.006F}, {0.027F * muscle, 0.085F, 0.031F * muscle}, {}, 0.02F);
    Crease(fore, {0.012F, on(0.04F), 0.036F}, {0.01F, on(0.3F), 0.045F}, {-0.005F, on(0.75F), 0.028F},
           {0.023F, 0.015F, 0.021F}, -0.003F * shown);
    Crease(fore, {-0.03F, on(0.15F), -0.022F}, {-0.035F, on(0.4F), -0.02F}, {-0.02F, on(0.8F), -0.015F},
           {0.019F, 0.015F, 0.019F}, -0.0028F * shown);
}

// A loose fist, thumb in front.
void Anatomy::AddHand(float side) {
    const float size = Of(1, 0.88F);
    const Place hand = On(SidedName(side, "Hand"), side);
    // Scales positions and radii alike. The radii of cones are single numbers and have to be
    // multiplied by `size` separately.
    const auto v = [&](float x, float y, float z) { return Vector3(x, y, z) * size; };
    Egg(hand, v(0.0F, 0.045F, 0), v(0.022F, 0.05F, 0.041F), {}, 0.02F);
    // The fingers lie at z = 3, 1, -1 and -3 cm, beginning next to the thumb. With 2 cm between
    // centres and radii of about 1.1 cm they just overlap, and only small blends keep the furrows
    // between them.
    for (int finger = 0; finger < 4; ++finger) {
        const float z = 0.03F - 0.02F * float(finger);
        const float r = finger == 3 ? 0.0095F : 0.011F;
        const float out = finger == 0 || finger == 3 ? 0.084F : 0.089F;
        Cone(hand, v(-0.007F, 0.055F, z), v(-0.004F, out, z), r * size, r * size, 0.007F);
        // Each cone starts at the end of the previous one with the same radius, so that no step
        // shows at a joint. The factors of z draw the curled tips together: the first finger goes
        // from 3 to 2.91 and then 2.76 cm.
        Cone(hand, v(-0.004F, out, z), v(0.029F, out - 0.004F, z * 0.97F), r * size, r * size * 0.96F, 0.004F);
        Cone(hand, v(0.029F, out - 0.004F, z * 0.97F), v(0.031F, 0.056F, z * 0.92F), r * size * 0.96F, r * size * 0.85F,
             0.003F);
        // Knuckles and tendons.
        Swell(hand, v(-0.017F, out - 0.004F, z), v(0.009F, 0.011F, 0.0085F), {}, 0.0025F * size);
        // The tendons spread from the wrist, where neighbours are 0.8 cm apart, to the knuckles,
        // where they are 2 cm apart.
        Crease(hand, v(-0.022F, 0.015F, z * 0.4F), v(-0.024F, 0.045F, z * 0.8F), v(-0.02F, 0.075F, z),
               {0.004F, 0.004F, 0.004F}, 0.0011F);
    }
    Cone(hand, v(0.005F, 0.018F, 0.03F), v(0.025F, 0.05F, 0.046F), 0.0155F * size, 0.0125F * size, 0.016F);
    Cone(hand, v(0.025F, 0.05F, 0.046F), v(0.043F, 0.076F, 0.03F), 0.0115F * size, 0.0105F * size, 0.006F);
    Cone(hand, v(0.043F, 0.076F, 0.03F), v(0.045F, 0.083F, 0.006F), 0.0105F * size, 0.0085F * size, 0.005F);
}

void Anatomy::AddLeg(float side) {
    const float fat = build.weight;
    // Here the belly counts only for a woman, since its factor is 0 for a man. A woman with belly
    // 1 gets 0.96 + 0.14 = 1.1.
    const float muscle =
        Of(1, 0.96F) + fat * 0.3F + build.strength * 0.2F + Of(0, 0.14F) * build.belly - build.years * 0.08F;
    const float shown = Shown();
    const Place thigh = On(SidedName(side, "Thigh"), side);
    Cone(thigh, {0.002F, -0.01F, -0.006F}, {0, 0.43F, 0}, Of(0.087F, 0.091F) * muscle, 0.043F * muscle, 0.045F);
    Egg(thigh, {-0.022F, 0.165F, 0.022F}, {0.063F * muscle, 0.165F, 0.063F * muscle}, {0, 0, -4}, 0.03F); // front
    Egg(thigh, {0.026F, 0.35F, 0.015F}, {0.029F * muscle, 0.058F, 0.035F * muscle}, {0, 0, 8},
        0.018F); // drop above the knee
    Egg(thigh, {-0.034F, 0.26F, 0.01F}, {0.032F * muscle, 0.1F, 0.04F * muscle}, {0, 0, -5}, 0.02F); // outside
    Egg(thigh, {0.004F, 0.23F, -0.034F}, {0.047F * muscle, 0.15F, 0.042F * muscle}, {}, 0.025F);     // back
    Egg(thigh, {0.04F, 0.08F, -0.006F}, {0.04F * muscle, 0.1F, 0.05F * muscle}, {0, 0, 10}, 0.03F);  // inside
    Crease(thigh, {0.022F, 0.12F, 0.08F}, {0.012F, 0.25F, 0.085F}, {0.006F, 0.34F, 0.058F}, {0.032F, 0.027F, 0.03F},
           -0.0045F * shown);
    Crease(thigh, {-0.05F, 0.15F, 0.062F}, {-0.032F, 0.28F, 0.068F}, {-0.014F, 0.35F, 0.056F}, {0.03F, 0.025F, 0.03F},
           -0.0045F * shown);
    Crease(thigh, {-0.085F, 0.14F, -0.014F}, {-0.07F, 0.28F, -0.02F}, {-0.048F, 0.4F, -0.012F}, {0.034F, 0.027F, 0.03F},
           -0.006F * shown);
    Crease(thigh, {0.0F, 0.16F, -0.09F}, {0.0F, 0.28F, -0.08F}, {0.0F, 0.38F, -0.06F}, {0.03F, 0.027F, 0.034F},
           -0.0035F * shown);

    const Place shin = On(SidedName(side, "Shin"), side);
    // Fat thickens only the knee end, by a fifth at weight 1; the ankle stays thin.
    Cone(shin, {0, 0, -0.004F}, {0, 0.42F, 0}, 0.043F * Of(1, 0.94F) * (1 + 0.2F * fat), 0.0285F * Of(1, 0.9F), 0.03F);
    // The kneecap, the tendon below it, and the hollows beside it.
    Egg(shin, {0, -0.006F, 0.022F}, {0.024F, 0.03F, 0.025F}, {}, 0.022F);
    Crease(shin, {0, 0.02F, 0.042F}, {0, 0.045F, 0.04F}, {0, 0.075F, 0.034F}, {0.014F, 0.012F, 0.012F}, 0.0016F);
    for (const float beside : {0.028F, -0.028F})
        Swell(shin, {beside, 0.0F, 0.038F}, {0.014F, 0.035F, 0.024F}, {}, -0.0045F * (1 - 0.6F * fat));
    // The two calf muscles, the inner one lower, and the shin muscle with its edge.
    Egg(shin, {0.016F, 0.132F, -0.026F}, {0.034F * muscle, 0.1F, 0.036F * muscle}, {}, 0.026F);
    Egg(shin, {-0.017F, 0.115F, -0.022F}, {0.033F * muscle, 0.092F, 0.034F * muscle}, {}, 0.026F);
    Egg(shin, {-0.01F, 0.15F, 0.008F}, {0.028F * muscle, 0.12F, 0.026F}, {}, 0.025F);
    Crease(shin, {0, 0.06F, -0.062F}, {0, 0.14F, -0.07F}, {0, 0.22F, -0.05F}, {0.023F, 0.019F, 0.023F},
           -0.004F * shown);
    Crease(shin, {0.036F, 0.235F, -0.036F}, {0, 0.25F, -0.06F}, {-0.036F, 0.2F, -0.036F}, {0.03F, 0.03F, 0.03F},
           -0.004F * shown);
    Crease(shin, {0.012F, 0.07F, 0.04F}, {0.016F, 0.2F, 0.036F}, {0.01F, 0.36F, 0.028F}, {0.009F, 0.008F, 0.008F},
           0.0022F * shown);
    Crease(shin, {0, 0.3F, -0.036F}, {0, 0.36F, -0.034F}, {0, 0.42F, -0.036F}, {0.011F, 0.011F, 0.011F}, 0.005F);

    // The foot is described in the body's coordinates, because it stands on the ground and does
    // not continue the line of the shin. From here on, positive `out` points away from the body,
    // opposite to x in the thigh and shin.
    const Place foot = InBody(SidedName(side, "Foot"), side);
    const Vector3 ankle = bones[static_cast<std::size_t>(foot.bone)].head;
    // The sided place already mirrors the left foot, so the ankle must have positive x on both
    // sides.
    const float x = std::abs(ankle.x);
    const float size = Of(1, 0.9F);
    // `up` counts from the ground, not from the ankle: a man's heel has its centre at 0.034 and
    // the same radius, so it just touches 0. Height shrinks half as much as length and width: a
    // size of 0.9 gives 0.95.
    const auto at = [&](float out, float up, float ahead) {
        return Vector3(x + out * size, up * (size + 1) / 2, ankle.z + ahead * size);
    };
    Egg(foot, at(0, 0.034F, -0.026F), Vector3(0.03F, 0.034F, 0.036F) * size, {}, 0.025F);
    Cone(foot, at(-0.002F, 0.068F, 0.01F), at(0.006F, 0.03F, 0.125F), 0.032F * size, 0.021F * size, 0.03F);
    Cone(foot, at(0.014F, 0.03F, 0.0F), at(0.028F, 0.021F, 0.105F), 0.023F * size, 0.02F * size, 0.02F);
    Egg(foot, at(0.012F, 0.023F, 0.115F), Vector3(0.045F, 0.021F, 0.045F) * size, {0, 10, 0}, 0.016F);
    Swell(foot, at(-0.03F, 0.02F, 0.045F), Vector3(0.025F, 0.026F, 0.05F) * size, {}, -0.008F);
    Swell(foot, at(-0.036F, 0.085F, 0.0F), Vector3(0.016F, 0.017F, 0.017F), {}, 0.005F); // ankles
    Swell(foot, at(0.034F, 0.077F, -0.008F), Vector3(0.016F, 0.017F, 0.017F), {}, 0.0055F);
    const Place toes = InBody(SidedName(side, "Toes"), side);
    // Toe 0 is the big one, on the inner side. The others are 1.35 cm apart, and their ends fall
    // back in a curve because of the squared term: 0.178, 0.165 and 0.144 for toes 1 to 3.
    for (int toe = 0; toe < 5; ++toe) {
        const float across = toe == 0 ? -0.021F : -0.0015F + 0.0135F * float(toe - 1);
        const float out = toe == 0 ? 0.183F : 0.184F - 0.0075F * float(toe * toe) / 2 - 0.002F * float(toe);
        const float r = (toe == 0 ? 0.0125F : 0.0088F - 0.0004F * float(toe)) * size;
        Cone(toes, at(0.013F + across, 0.02F, 0.135F), at(0.015F + across * 1.04F, 0.0125F, out), r * 1.05F, r, 0.006F);
    }
}

}
