// Clothes for people who don't fight: shirts, jackets, caps and glasses.
#include "tools/fighters/Wardrobe.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

using Way = Solid::Way;

// Cloth over chest, belly and arms. `loose` is its distance from the body; `sleeve` is the sleeves' length (1: elbow,
// 2: wrist).
Field Upper(const Anatomy& anatomy, float loose, float sleeve) {
    Field field = Over(anatomy, {"Pelvis", "Spine", "Thigh"}, loose, 0.03F);
    const Field arms = Over(anatomy, {"Shoulder", "RightArm", "LeftArm"}, 0.35F * loose, 0.02F);
    field.solids.insert(field.solids.end(), arms.solids.begin(), arms.solids.end());
    field.folds = 0.006F;
    for (const char* side : {"Right", "Left"}) {
        const auto& arm = BoneOf(anatomy, std::string(side) + "Arm");
        const auto& lower = BoneOf(anatomy, std::string(side) + "ForeArm");
        // Turns a length along the arm into a point: 0.62 lies on the upper arm, 1.86 is 86
        // percent down the forearm.
        const auto at = [&](float far) {
            return far < 1 ? Lerp(arm.head, arm.tail, far) : Lerp(lower.head, lower.tail, far - 1);
        };
        AddCone(field, at(0.1F), at(std::min(sleeve, 1.F)), 0.04F + 0.5F * loose, 0.038F + loose, 0.02F);
        if (sleeve > 1) AddCone(field, at(1), at(sleeve), 0.035F + loose, 0.027F + loose, 0.02F);
        // Carves away what lies past the sleeve's end. For a sleeve of 0.62 it starts at 0.78, and
        // its radius of at least 0.07 exceeds the sleeve's, 0.056 for the shirt, to take off the
        // full width.
        AddCone(field, at(sleeve + 0.16F), at(sleeve + 0.16F) + (at(sleeve) - at(sleeve - 0.5F)) * 1.6F, 0.07F, 0.12F,
                0.003F, Way::Carve);
    }
    Cut(field, {0, 0.93F, 0}, {0, -1, 0}, 0);
    return field;
}

// The opening widens upwards, for a man's shirt from 0.066 to 0.096. Solids take effect in their
// order, so a hood or collar has to be added before this call, or it would fill the neck again.
void OpenNeck(Field& field, float wide, float wider = 0.03F, float from = 1.5F) {
    AddCone(field, {0, from, -0.008F}, {0, 1.64F, 0.01F}, wide, wide + wider, 0.006F, Way::Carve);
}

// The caller fills in the cloth, which has to stay within the box, because Surface::Of leaves a
// surface open where it crosses the box. The lower limit of 0.85 leaves room below the hem at
// 0.93.
Garment OverBody(const char* name) {
    return {.name = name,
            .cloth = {},
            .trim = {},
            .lowest = {-0.75F, 0.85F, -0.3F},
            .highest = {0.75F, 1.62F, 0.35F},
            .cell = 0.003F,
            .triangles = 12000,
            .coarseTriangles = 420,
            .hems = {0.93F, 0.985F}};
}

Garment Shirt(const Anatomy& anatomy) {
    Garment shirt = OverBody("Shirt");
    shirt.cloth = Upper(anatomy, 0.018F, 0.62F);
    OpenNeck(shirt.cloth, anatomy.build.woman ? 0.056F : 0.066F, 0.03F, 1.512F);
    return shirt;
}

// With two thin strings on the hood.
Garment Hoodie(const Anatomy& anatomy) {
    Garment hoodie = OverBody("Hoodie");
    hoodie.cloth = Upper(anatomy, 0.021F, 1.86F);
    AddEgg(hoodie.cloth, {0, 1.505F, -0.105F}, {0.115F, 0.052F, 0.062F}, 0.022F, Way::Add, {-16, 0, 0});
    for (const float side : {1.F, -1.F}) {
        AddCone(hoodie.cloth, {side * 0.085F, 1.51F, -0.075F}, {side * 0.078F, 1.478F, 0.03F}, 0.036F, 0.022F, 0.03F);
    }
    for (const float side : {1.F, -1.F}) {
        // Seven points, from 1.46 down to 1.34, are moved onto the cloth, so the strings follow
        // its shape. The cloth therefore has to be built up before.
        const auto at = [&](int i) { return hoodie.cloth.Onto({side * 0.037F, 1.46F - 0.02F * float(i), 0.12F}); };
        for (int i = 0; i < 6; ++i)
            AddCone(hoodie.trim, at(i), at(i + 1), 0.005F, 0.005F, 0.002F);
    }
    OpenNeck(hoodie.cloth, 0.064F);
    return hoodie;
}

// With a standing collar and a zip.
Garment Jacket(const Anatomy& anatomy) {
    Garment jacket = OverBody("Jacket");
    jacket.cloth = Upper(anatomy, 0.019F, 1.86F);
    AddCone(jacket.cloth, {0, 1.46F, -0.022F}, {0, 1.55F, -0.004F}, 0.092F, 0.084F, 0.014F);
    // The tilted plane makes the collar lower in front: it ends at 1.525 where z is 0.08, but at
    // 1.581 where z is -0.08.
    Cut(jacket.cloth, {0, 1.553F, 0}, {0, 1, 0.35F}, 0.003F);
    // Leaves a thin wall: at a height of 1.55 the collar's radius is 0.084 and the opening's about
    // 0.074.
    OpenNeck(jacket.cloth, 0.072F, 0.006F);
    jacket.zip = 0.007F;
    return jacket;
}

// Open, over a white shirt.
Garment Suit(const Anatomy& anatomy) {
    Garment suit = OverBody("Suit");
    suit.cloth = Upper(anatomy, 0.021F, 1.86F);
    AddCone(suit.cloth, {0, 1.475F, -0.035F}, {0, 1.5F, -0.03F}, 0.094F, 0.09F, 0.012F);
    // A cone with its tip at the bottom carves a V into the front: its radius is 0.001 at 1.19,
    // 0.0375 halfway up and 0.074 at 1.5.
    AddCone(suit.cloth, {0, 1.19F, 0.143F}, {0, 1.5F, 0.085F}, 0.001F, 0.074F, 0.003F, Way::Carve);
    OpenNeck(suit.cloth, 0.074F, 0.02F);
    // The shirt is 0.013 from the body and the suit 0.021, so the shirt stays inside. The cuts
    // below keep just a piece behind the opening.
    suit.trim = Over(anatomy, {"Spine"}, 0.013F, 0.03F);
    AddCone(suit.trim, {0, 1.46F, -0.022F}, {0, 1.535F, -0.008F}, 0.08F, 0.075F, 0.01F);
    Cut(suit.trim, {0, 1.2F, 0}, {0, -1, 0}, 0);
    for (const float side : {1.F, -1.F})
        Cut(suit.trim, {side * 0.12F, 0, 0}, {side, 0, 0}, 0);
    Cut(suit.trim, {0, 1.54F, 0}, {0, 1, 0.35F}, 0.003F);
    OpenNeck(suit.trim, 0.056F, 0.006F);
    return suit;
}

Garment OnHead(const char* name) {
    return {.name = name,
            .cloth = {},
            .trim = {},
            .lowest = {-0.2F, 1.4F, -0.3F},
            .highest = {0.2F, 1.95F, 0.3F},
            .cell = 0.003F,
            .triangles = 4000,
            .coarseTriangles = 200,
            .isHair = true,
            .strands = {}};
}

// A cover at this distance from the skull.
Field OverSkull(const Anatomy& anatomy, float above) {
    Field field;
    for (const Solid& solid : anatomy.skull)
        field.solids.push_back(solid.Grown(above));
    return field;
}

// Six panels with a button on top, an opening behind, and a thin peak in the colour of the trim.
Garment Cap(const Anatomy& anatomy) {
    Garment cap = OnHead("Cap");
    // The peak is 0.003 thick. With cells larger than that, the grid could miss it between two
    // points.
    cap.cell = 0.0014F;
    cap.triangles = 8000;
    cap.lowest = {-0.112F, 1.65F, -0.15F};
    cap.highest = {0.112F, 1.85F, 0.18F};
    // The peak is a piece of a tube that points forward and slightly down.
    constexpr float bend = 0.095F;
    // The first round adds a tube and the second carves a thinner one out of it, which leaves a
    // shell of 0.003.
    for (const float thin : {0.F, 0.003F}) {
        const auto axis = [&](float ahead) { return Vector3(0, 1.739F - bend - 0.34F * (ahead - 0.09F), ahead); };
        AddCone(cap.trim, axis(-0.2F), axis(0.4F), bend - thin, bend - thin, 0, thin > 0 ? Way::Carve : Way::Add);
    }
    // Seen from above, this egg gives the peak its outline, up to z = 0.171. It is tall so that it
    // doesn't round off the top. The egg carved below removes the part inside the head, up to z =
    // 0.082.
    AddEgg(cap.trim, {0, 1.72F, 0.055F}, {0.078F, 0.3F, 0.116F}, 0.002F, Way::Keep);
    Cut(cap.trim, {0, 1.68F, 0}, {0, -1, 0}, 0);
    AddEgg(cap.trim, {0, 1.72F, -0.01F}, {0.082F, 0.3F, 0.092F}, 0, Way::Carve);
    cap.cloth = OverSkull(anatomy, 0.0105F);
    AddEgg(cap.cloth, {0, 1.752F, 0.02F}, {0.071F, 0.061F, 0.0715F}, 0.02F);
    cap.cloth.panels = 6;
    // Has to follow the carving, which would take the button away too, and the crown, onto whose
    // surface it is placed.
    AddEgg(cap.trim, cap.cloth.Onto({0, 1.9F, -0.012F}), {0.008F, 0.004F, 0.008F}, 0);
    Cut(cap.cloth, capEdge, belowCap, 0.002F);
    AddEgg(cap.cloth, {0, 1.718F, -0.14F}, {0.03F, 0.02F, 0.05F}, 0.002F, Way::Carve);
    return cap;
}

// Knitted in ribs, with a soft tip behind and a rim that is turned up.
Garment Beanie(const Anatomy& anatomy) {
    Garment beanie = OnHead("Beanie");
    beanie.cell = 0.002F;
    beanie.lowest = {-0.112F, 1.65F, -0.16F};
    beanie.highest = {0.112F, 1.86F, 0.12F};
    beanie.triangles = 8000;
    beanie.coarseTriangles = 400;
    beanie.cloth = OverSkull(anatomy, 0.0115F);
    AddEgg(beanie.cloth, {0, 1.785F, -0.04F}, {0.058F, 0.038F, 0.062F}, 0.04F, Way::Add, {-20, 0, 0});
    beanie.trim = OverSkull(anatomy, 0.0155F);
    // Equal numbers keep the ribs of the cloth and the rim in line.
    beanie.cloth.panels = beanie.trim.panels = 40;
    // The cloth starts 0.03 above the edge, and the rim spans from the edge to 0.045 above it, so
    // they overlap by 0.015 and no gap shows.
    Cut(beanie.cloth, capEdge + Vector3(0, 0.03F, 0), belowCap, 0.002F);
    Cut(beanie.trim, capEdge, belowCap, 0.004F);
    Cut(beanie.trim, capEdge + Vector3(0, 0.045F, 0), -belowCap, 0.004F);
    return beanie;
}

Garment Glasses(const Anatomy& anatomy) {
    Garment glasses = OnHead("Glasses");
    glasses.cell = 0.0012F;
    glasses.lowest = {-0.1F, 1.64F, -0.05F};
    glasses.highest = {0.1F, 1.73F, 0.13F};
    // Curved around the face, with straight temples that touch the head only at the ears.
    for (const Vector3 eye : anatomy.eyes) {
        const float side = eye.x > 0 ? 1.F : -1.F;
        // The lenses follow the eyes, but hinges, temples and bridge have fixed places. If the
        // eyes move, these need new values.
        const Vector3 lens = eye + Vector3(side * 0.001F, -0.002F, 0.0275F);
        const Vector3 hinge(side * 0.0615F, 1.689F, 0.0905F);
        const Vector3 turn(0, side * 7, 0);
        AddEgg(glasses.cloth, lens, {0.0248F, 0.0182F, 0.0035F}, 0, Way::Add, turn);
        // A smaller but deeper egg pierces the first one and leaves a rim 0.0024 wide. The bridge
        // and this side's hinge and temple are added later, so this opening doesn't cut them.
        AddEgg(glasses.cloth, lens, {0.0224F, 0.0158F, 0.03F}, 0, Way::Carve, turn);
        AddCone(glasses.cloth, {side * 0.056F, 1.6875F, 0.0915F}, hinge, 0.0016F, 0.0016F, 0.001F);
        AddCone(glasses.cloth, hinge, {side * 0.0805F, 1.692F, -0.012F}, 0.0015F, 0.0015F, 0.001F);
    }
    AddCone(glasses.cloth, {-0.0095F, 1.689F, 0.0975F}, {0.0095F, 1.689F, 0.0975F}, 0.0016F, 0.0016F, 0.001F);
    return glasses;
}

}

// Spectators.cpp looks garments up by name and treats Shirt, Suit, Cap and Beanie specially, so a
// new name has to be changed there too.
std::vector<Garment> MakeStreetClothes(const Anatomy& anatomy) {
    return {Shirt(anatomy), Hoodie(anatomy), Jacket(anatomy), Suit(anatomy),
            Cap(anatomy),   Beanie(anatomy), Glasses(anatomy)};
}

}
