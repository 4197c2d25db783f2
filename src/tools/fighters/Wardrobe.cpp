/*
 * Builds garments as fields of solids around the body in its rest pose. Shorts and top start as a
 * swollen copy of the body's own flesh, gloves from separate eggs and cones; planes and carving
 * shapes then remove what must stay bare. The helpers append to the end of a field's list, so code
 * that adjusts a shape through solids.back() must run right after adding it. MakeGarments joins
 * these pieces with the street clothes, trophies and hair. Fold stands apart: it computes a relief
 * from a position alone and adds no solids.
 */
#include "tools/fighters/Wardrobe.h"

#include "tools/fighters/Noise.h"

#include <algorithm>
#include <functional>

namespace tolvex {

namespace {

using Form = Solid::Form;
using Way = Solid::Way;

// Cloth and waistband are the same shape at two thicknesses. The band lies 2.5 mm further out than
// a man's cloth and 5 mm further than a woman's.
Garment Shorts(const Anatomy& anatomy) {
    const bool woman = anatomy.build.woman; // women's are shorter and tighter
    const float end = woman ? 0.725F : 0.665F;
    const auto loose = [&](float by) {
        Field field = Over(anatomy, {"Pelvis", "Spine1", "Thigh"}, by, 0.03F);
        for (const char* side : {"Left", "Right"}) {
            const auto& thigh = BoneOf(anatomy, std::string(side) + "Thigh");
            const Vector3 out(thigh.head.x > 0 ? 0.012F : -0.012F, 0, 0); // keeps the legs apart
            const Vector3 hem = Lerp(thigh.head, thigh.tail, 0.62F) + out;
            AddCone(field, thigh.head, hem, 0.09F + by, (woman ? 0.084F : 0.097F) + by, 0.02F);
        }
        return field;
    };
    Garment shorts{.name = "Shorts",
                   .cloth = loose(woman ? 0.007F : 0.0095F),
                   .trim = loose(0.012F),
                   .lowest = {-0.3F, 0.55F, -0.3F},
                   .highest = {0.3F, 1.12F, 0.35F},
                   .cell = 0.005F,
                   .triangles = 750,
                   .trimBone = "Pelvis",
                   .hems = {end, 1.01F, 1.018F, 1.05F}};
    // The heights of these cuts also stand in hems and must change together with them. The band
    // covers 1.01 to 1.05 and the cloth ends at 1.018, so the two overlap by 8 mm.
    Cut(shorts.cloth, {0, 1.018F, 0}, {0, 1, 0}, 0);
    Cut(shorts.cloth, {0, end, 0}, {0, -1, 0}, 0);
    Cut(shorts.trim, {0, 1.05F, 0}, {0, 1, 0}, 0);
    Cut(shorts.trim, {0, 1.01F, 0}, {0, -1, 0}, 0);
    return shorts;
}

// The full names RightArm and LeftArm leave out the forearms, whose names have ForeArm after the
// side.
Garment Top(const Anatomy& anatomy) {
    Garment top{.name = "Top",
                .cloth = Over(anatomy, {"Spine", "Neck", "RightArm", "LeftArm"}, 0.006F, 0.05F),
                .trim = {},
                .lowest = {-0.25F, 1.1F, -0.25F},
                .highest = {0.25F, 1.53F, 0.3F},
                .cell = 0.0035F,
                .triangles = 800,
                .coarseTriangles = 240,
                .hems = {1.22F, 1.245F}};
    top.trim = Over(anatomy, {"Spine"}, 0.006F, 0.05F);
    Cut(top.cloth, {0, 1.245F, 0}, {0, -1, 0}, 0);
    // Open at the neck, with two straps left.
    AddEgg(top.cloth, {0, 1.5F, 0.09F}, {0.072F, 0.105F, 0.11F}, 0.008F, Way::Carve);
    AddEgg(top.cloth, {0, 1.5F, -0.12F}, {0.066F, 0.1F, 0.11F}, 0.008F, Way::Carve);
    AddCone(top.cloth, {0, 1.46F, -0.02F}, {0, 1.62F, -0.02F}, 0.066F, 0.09F, 0.008F, Way::Carve);
    Cut(top.trim, {0, 1.22F, 0}, {0, -1, 0}, 0);
    Cut(top.trim, {0, 1.245F, 0}, {0, 1, 0}, 0);
    for (const float side : {1.F, -1.F}) {
        const auto& arm = BoneOf(anatomy, side > 0 ? "RightArm" : "LeftArm");
        // Ends the cloth 5 mm outside the shoulder joint. The egg then hollows out an armhole
        // around a point slightly further out and higher.
        Cut(top.cloth, arm.head + Vector3(side * 0.005F, 0, 0), {side, 0, 0});
        AddEgg(top.cloth, arm.head + Vector3(side * 0.02F, 0.01F, 0), {0.066F, 0.115F, 0.16F}, 0.01F, Way::Carve);
    }
    return top;
}

// Open gloves: padding over the back of the hand and the knuckles, a cuff around the wrist, and free fingers.
Garment Gloves(const Anatomy& anatomy) {
    Garment gloves{.name = "Gloves",
                   .cloth = {},
                   .trim = {},
                   .lowest = {-0.75F, 0.85F, -0.15F},
                   .highest = {0.75F, 1.2F, 0.15F},
                   .cell = 0.004F,
                   .triangles = 560,
                   .coarseTriangles = 200};
    const float size = anatomy.build.woman ? 0.9F : 1;
    for (const float side : {1.F, -1.F}) {
        const auto& hand = BoneOf(anatomy, side > 0 ? "RightHand" : "LeftHand");
        // Turns hand coordinates into body ones. The x axis is mirrored for the left hand, so one
        // set of numbers serves both.
        const auto at = [&](float x, float y, float z) {
            return hand.head + hand.turn * Vector3(x * side, y, z) * size;
        };
        const auto egg = [&](Vector3 middle, Vector3 radii, Vector3 turn, float blend) {
            AddEgg(gloves.cloth, middle, radii * size, blend);
            // Mirroring across x reverses turns around y and z but not around x, hence the two
            // sign changes.
            gloves.cloth.solids.back().turn = hand.turn * Quaternion::FromEuler({turn.x, turn.y * side, turn.z * side});
        };
        egg(at(0.001F, 0.043F, 0), {0.0285F, 0.05F, 0.046F}, {}, 0.012F);
        egg(at(-0.013F, 0.058F, 0), {0.024F, 0.042F, 0.049F}, {}, 0.012F);
        egg(at(-0.005F, 0.092F, 0), {0.026F, 0.0165F, 0.0485F}, {}, 0.006F);
        AddCone(gloves.cloth, at(0.006F, 0.02F, 0.028F), at(0.024F, 0.046F, 0.045F), 0.0195F * size, 0.0175F * size,
                0.01F);
        AddCone(gloves.cloth, at(0, -0.055F, 0), at(0.002F, 0.015F, 0), 0.0335F * size, 0.0345F * size, 0.01F);
        // This egg does not scale with the hand. At size 1 it reaches from -0.145 to -0.055 along
        // the hand's axis, up to where the cuff's cone begins. Being flat, it must turn with the
        // hand to cut across the wrist.
        AddEgg(gloves.cloth, at(0, -0.1F, 0), {0.14F, 0.045F, 0.14F}, 0.002F, Way::Carve);
        gloves.cloth.solids.back().turn = hand.turn;
        // A strap with sharp edges.
        AddCone(gloves.trim, at(0, -0.045F, 0), at(0.001F, 0.005F, 0), 0.035F * size, 0.0395F * size, 0);
        // At size 1 these two eggs leave -0.038 to -0.008 along the hand's axis, a strap 3 cm
        // wide.
        for (const float end : {-0.078F, 0.032F}) {
            AddEgg(gloves.trim, at(0, end, 0), {0.12F, 0.04F, 0.12F}, 0, Way::Carve);
            gloves.trim.solids.back().turn = hand.turn;
        }
    }
    return gloves;
}

}

// Matches parts of names, so "Thigh" takes both legs and "Spine" takes Spine1 and Spine2. Hollows
// carved into the body are not copied.
Field Over(const Anatomy& anatomy, std::initializer_list<std::string_view> words, float by, float blend) {
    Field field;
    for (const Solid& solid : anatomy.body.solids) {
        const std::string& bone = anatomy.bones[static_cast<std::size_t>(solid.bone)].name;
        const bool wanted = std::ranges::any_of(words, [&](auto word) { return bone.find(word) != std::string::npos; });
        if (!wanted || solid.way != Way::Add) continue;
        field.solids.push_back(solid.Grown(by));
        field.solids.back().blend = std::max(solid.blend, blend);
    }
    return field;
}

const Anatomy::Bone& BoneOf(const Anatomy& anatomy, const std::string& name) {
    // An index outside the list throws here, even a negative one, which turns into a huge unsigned
    // number.
    return anatomy.bones.at(static_cast<std::size_t>(anatomy.Find(name)));
}

float Fold(Vector3 place) {
    const Vector3 p(std::abs(place.x), place.y, place.z);
    // A few soft ridges with random differences.
    const auto ridges = [&](float across, float along) {
        // The sign of x picks another layer of noise, so left and right differ in detail although
        // their layout is mirrored.
        const float wave = Noise({across, along, place.x > 0 ? 0.F : 7.F}, 1);
        // Turns the wave into a crest: 0.5 gives the full height of 1, while 0.25 and 0.75 give
        // 0.5.
        return 1 - std::abs(2 * wave - 1);
    };
    const float behind = p.z < 0 ? 20 : 0;
    if (p.y > 1.06F) // a top stretched over the chest
        return 0.0016F * ridges(p.x * 22 + p.y * 9, p.y * 26 + behind) * Ramp(p.y, 1.32F, 1.24F);
    // Folds run outwards from the crotch, hang down to the hem, and are gathered under the waistband.
    const Vector2 away{p.x - 0.015F, p.y - 0.87F};
    // Angle and distance around a point at the crotch serve as noise coordinates, so the ridges
    // spread from it like rays.
    const float pull = 0.0065F * ridges(std::atan2(away.y, away.x) * 3.4F + behind, away.Length() * 4) *
                       Ramp(away.Length(), 0.015F, 0.05F) * Ramp(away.Length(), 0.22F, 0.07F);
    const float round = std::atan2(p.x - 0.105F, p.z) * 2.6F;
    const float hang = 0.0085F * ridges(round + 0.4F * Noise(place, 0.05F), p.y * 3) * Ramp(p.y, 0.88F, 0.72F);
    const float gather = 0.003F * ridges(std::atan2(p.x, p.z) * 15, p.y * 9) * Ramp(p.y, 0.955F, 1.01F);
    return pull + hang + gather;
}

// For a plane, from holds a point and to a direction, whereas a cone has points in both. The
// direction may have any length except zero.
void Cut(Field& field, Vector3 place, Vector3 out, float blend) {
    Solid plane;
    plane.form = Form::Behind;
    plane.way = Way::Keep;
    plane.from = place;
    plane.to = out.Normalized();
    plane.blend = blend;
    field.solids.push_back(plane);
}

void AddEgg(Field& field, Vector3 middle, Vector3 radii, float blend, Way way, Vector3 degrees) {
    Solid egg;
    egg.way = way;
    egg.from = middle;
    egg.radii = radii;
    egg.turn = Quaternion::FromEuler(degrees);
    egg.blend = blend;
    field.solids.push_back(egg);
}

void AddCone(Field& field, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend, Way way) {
    Solid cone;
    cone.form = Form::Cone;
    cone.way = way;
    cone.from = from;
    cone.to = to;
    cone.radii = {fromRadius, toRadius, 0};
    cone.blend = blend;
    field.solids.push_back(cone);
}

std::vector<Garment> MakeGarments(const Anatomy& anatomy) {
    std::vector<Garment> garments{Shorts(anatomy), Gloves(anatomy)};
    if (anatomy.build.woman) garments.push_back(Top(anatomy));
    // Each returned list lives until its inner loop ends, so its garments can be moved out instead
    // of copied.
    for (auto* make : {MakeStreetClothes, MakeTrophies, MakeHair})
        for (Garment& garment : make(anatomy))
            garments.push_back(std::move(garment));
    return garments;
}

}
