#include "tools/fighters/Wardrobe.h"

#include <algorithm>
#include <functional>

namespace tolvex {

namespace {

using Form = Solid::Form;
using Way = Solid::Way;

// All flesh of the bones whose names hold one of these words, grown by so much.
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

// Keeps what lies behind a plane.
void Cut(Field& field, Vector3 place, Vector3 out, float blend = 0.004F) {
    Solid plane;
    plane.form = Form::Behind;
    plane.way = Way::Keep;
    plane.from = place;
    plane.to = out.Normalized();
    plane.blend = blend;
    field.solids.push_back(plane);
}

void AddEgg(Field& field, Vector3 middle, Vector3 radii, float blend, Way way = Way::Add, Vector3 degrees = {}) {
    Solid egg;
    egg.way = way;
    egg.from = middle;
    egg.radii = radii;
    egg.turn = Quaternion::FromEuler(degrees);
    egg.blend = blend;
    field.solids.push_back(egg);
}

void AddCone(Field& field, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
             Way way = Way::Add) {
    Solid cone;
    cone.form = Form::Cone;
    cone.way = way;
    cone.from = from;
    cone.to = to;
    cone.radii = {fromRadius, toRadius, 0};
    cone.blend = blend;
    field.solids.push_back(cone);
}

const Anatomy::Bone& BoneOf(const Anatomy& anatomy, const std::string& name) {
    return anatomy.bones.at(static_cast<std::size_t>(anatomy.Find(name)));
}

Garment Shorts(const Anatomy& anatomy) {
    const auto loose = [&](float by) {
        Field field = Over(anatomy, {"Pelvis", "Spine1", "Thigh"}, by, 0.03F);
        for (const char* side : {"Left", "Right"}) {
            const auto& thigh = BoneOf(anatomy, std::string(side) + "Thigh");
            const Vector3 out(thigh.head.x > 0 ? 0.012F : -0.012F, 0, 0); // so that the legs are apart
            const Vector3 hem = Lerp(thigh.head, thigh.tail, 0.62F) + out;
            AddCone(field, thigh.head, hem, 0.088F + by, 0.086F + by, 0.012F);
        }
        return field;
    };
    Garment shorts{.name = "Shorts",
                   .cloth = loose(0.0095F),
                   .trim = loose(0.012F),
                   .lowest = {-0.3F, 0.55F, -0.3F},
                   .highest = {0.3F, 1.12F, 0.35F},
                   .cell = 0.006F,
                   .trimBone = "Pelvis",
                   .hems = {0.665F, 1.01F, 1.018F, 1.05F}};
    Cut(shorts.cloth, {0, 1.018F, 0}, {0, 1, 0}, 0);
    Cut(shorts.cloth, {0, 0.665F, 0}, {0, -1, 0}, 0);
    Cut(shorts.trim, {0, 1.05F, 0}, {0, 1, 0}, 0);
    Cut(shorts.trim, {0, 1.01F, 0}, {0, -1, 0}, 0);
    return shorts;
}

Garment Top(const Anatomy& anatomy) {
    Garment top{.name = "Top",
                .cloth = Over(anatomy, {"Spine", "Neck", "RightArm", "LeftArm"}, 0.006F, 0.05F),
                .trim = {},
                .lowest = {-0.25F, 1.1F, -0.25F},
                .highest = {0.25F, 1.53F, 0.3F},
                .cell = 0.006F,
                .coarseTriangles = 240,
                .hems = {1.22F, 1.245F}};
    top.trim = Over(anatomy, {"Spine"}, 0.006F, 0.05F);
    Cut(top.cloth, {0, 1.245F, 0}, {0, -1, 0}, 0);
    // Open at the neck, so that two straps are left.
    AddEgg(top.cloth, {0, 1.5F, 0.09F}, {0.072F, 0.105F, 0.11F}, 0.008F, Way::Carve);
    AddEgg(top.cloth, {0, 1.5F, -0.12F}, {0.066F, 0.1F, 0.11F}, 0.008F, Way::Carve);
    AddCone(top.cloth, {0, 1.46F, -0.02F}, {0, 1.62F, -0.02F}, 0.066F, 0.09F, 0.008F, Way::Carve);
    Cut(top.trim, {0, 1.22F, 0}, {0, -1, 0}, 0);
    Cut(top.trim, {0, 1.245F, 0}, {0, 1, 0}, 0);
    for (const float side : {1.F, -1.F}) {
        const auto& arm = BoneOf(anatomy, side > 0 ? "RightArm" : "LeftArm");
        Cut(top.cloth, arm.head + Vector3(side * 0.005F, 0, 0), {side, 0, 0});
        AddEgg(top.cloth, arm.head + Vector3(side * 0.02F, 0.01F, 0), {0.066F, 0.115F, 0.16F}, 0.01F, Way::Carve);
    }
    return top;
}

Garment Gloves(const Anatomy& anatomy) {
    Garment gloves{.name = "Gloves",
                   .cloth = {},
                   .trim = {},
                   .lowest = {-0.75F, 0.85F, -0.15F},
                   .highest = {0.75F, 1.2F, 0.15F},
                   .cell = 0.006F,
                   .coarseTriangles = 240};
    for (const float side : {1.F, -1.F}) {
        const auto& hand = BoneOf(anatomy, side > 0 ? "RightHand" : "LeftHand");
        const auto at = [&](float x, float y, float z) { return hand.head + hand.turn * Vector3(x * side, y, z); };
        const auto egg = [&](Vector3 middle, Vector3 radii, Vector3 turn, float blend) {
            AddEgg(gloves.cloth, middle, radii, blend);
            gloves.cloth.solids.back().turn = hand.turn * Quaternion::FromEuler({turn.x, turn.y * side, turn.z * side});
        };
        egg(at(0.008F, 0.065F, -0.002F), {0.047F, 0.052F, 0.055F}, {}, 0.02F);
        egg(at(-0.008F, 0.08F, 0), {0.038F, 0.036F, 0.056F}, {}, 0.02F); // the padding over the knuckles
        egg(at(0.022F, 0.052F, 0.046F), {0.022F, 0.036F, 0.021F}, {-18, 0, -14}, 0.006F);
        AddCone(gloves.cloth, at(0, -0.045F, 0), at(0.004F, 0.03F, 0), 0.0345F, 0.039F, 0.018F);
        AddCone(gloves.trim, at(0, -0.03F, 0), at(0, -0.005F, 0), 0.0375F, 0.0385F, 0);
    }
    return gloves;
}

// Hair lies on the skull behind a line from the forehead over the temples to the neck.
Field OnSkull(const Anatomy& anatomy, float thick) {
    Field field = Over(anatomy, {"Head"}, 0, 0.01F);
    field.solids.erase(field.solids.begin() + 2, field.solids.end());
    // Fuller on top and behind than at the sides.
    for (Solid& solid : field.solids) {
        solid.radii += Vector3(0.45F, 1, 1) * thick;
        solid.from += Vector3(0, 0.6F, -0.7F) * thick;
    }
    field.solids.insert(field.solids.end(), anatomy.hairless.begin(), anatomy.hairless.end());
    return field;
}

std::vector<Garment> Hair(const Anatomy& anatomy) {
    const Garment usual{.name = "",
                        .cloth = {},
                        .trim = {},
                        .lowest = {-0.2F, 1.35F, -0.3F},
                        .highest = {0.2F, 1.95F, 0.2F},
                        .cell = 0.004F,
                        .triangles = 2500,
                        .coarseTriangles = 260,
                        .isHair = true};
    std::vector<Garment> styles;
    const auto add = [&](const char* name, Field field, float tufts) {
        field.tufts = tufts;
        Garment style = usual;
        style.name = std::string("Hair") + name;
        style.cloth = std::move(field);
        styles.push_back(std::move(style));
    };
    add("Short", OnSkull(anatomy, 0.007F), 0.0011F);
    {
        // Combed back, fuller on top.
        Field quiff = OnSkull(anatomy, 0.006F);
        AddEgg(quiff, {0, 1.79F, 0.022F}, {0.058F, 0.026F, 0.07F}, 0.02F, Way::Add, {-14, 0, 0});
        add("Quiff", quiff, 0.0018F);
    }
    {
        Field crest = OnSkull(anatomy, 0.003F);
        for (int i = 0; i < 9; ++i) {
            const float turn = Pi * (0.32F + 0.105F * float(i));
            const Vector3 root(0, 1.708F + 0.088F * std::sin(turn), -0.016F + 0.09F * std::cos(turn));
            const Vector3 way(0, std::sin(turn), std::cos(turn));
            AddCone(crest, root, root + way * (0.04F - 0.0025F * float(i)), 0.015F, 0.006F, 0.012F);
        }
        add("Mohawk", crest, 0.0012F);
    }
    {
        Field tail = OnSkull(anatomy, 0.008F);
        AddEgg(tail, {0, 1.765F, -0.108F}, {0.02F, 0.02F, 0.022F}, 0.012F);
        AddCone(tail, {0, 1.77F, -0.125F}, {0, 1.68F, -0.165F}, 0.022F, 0.027F, 0.015F);
        AddCone(tail, {0, 1.68F, -0.165F}, {0, 1.56F, -0.15F}, 0.027F, 0.008F, 0.015F);
        add("Ponytail", tail, 0.0009F);
    }
    {
        Field bun = OnSkull(anatomy, 0.008F);
        AddEgg(bun, {0, 1.795F, -0.085F}, {0.036F, 0.032F, 0.034F}, 0.008F);
        add("Bun", bun, 0.0009F);
    }
    {
        Field curls = OnSkull(anatomy, 0.026F);
        for (int i = 0; i < 90; ++i) {
            const float up = 1 - 1.15F * (float(i) + 0.5F) / 90;
            const float turn = float(i) * 2.39996F;
            const float across = std::sqrt(std::max(0.F, 1 - up * up));
            const Vector3 way(across * std::cos(turn), up, across * std::sin(turn));
            if (way.z > 0.45F && way.y < 0.5F) continue;
            AddEgg(curls, Vector3(0, 1.712F, -0.018F) + way * Vector3(0.098F, 0.112F, 0.117F), {0.015F, 0.015F, 0.015F},
                   0.006F);
        }
        add("Curls", curls, 0.0035F);
    }
    return styles;
}

Garment Beard(const Anatomy& anatomy) {
    Garment beard{.name = "Beard",
                  .cloth = Over(anatomy, {"Head"}, 0.0055F, 0.012F),
                  .trim = {},
                  .lowest = {-0.1F, 1.52F, -0.05F},
                  .highest = {0.1F, 1.72F, 0.15F},
                  .cell = 0.0035F,
                  .triangles = 2000,
                  .coarseTriangles = 160,
                  .isHair = true};
    beard.cloth.tufts = 0.0012F;
    AddEgg(beard.cloth, {0, 1.583F, 0.072F}, {0.034F, 0.026F, 0.028F}, 0.015F);
    Cut(beard.cloth, {0, 1.637F, 0.1F}, {0, 1, 0.25F}, 0.008F);
    Cut(beard.cloth, {0, 1.6F, 0.02F}, {0, -0.5F, -1}, 0.01F);
    AddEgg(beard.cloth, {0, 1.619F, 0.1F}, {0.024F, 0.0085F, 0.03F}, 0.004F, Way::Carve);
    for (const float side : {1.F, -1.F}) // the cheeks stay free
        AddEgg(beard.cloth, {side * 0.052F, 1.655F, 0.06F}, {0.032F, 0.026F, 0.045F}, 0.012F, Way::Carve);
    return beard;
}

}

std::vector<Garment> MakeGarments(const Anatomy& anatomy) {
    std::vector<Garment> garments{Shorts(anatomy), Gloves(anatomy)};
    if (anatomy.build.woman)
        garments.push_back(Top(anatomy));
    else
        garments.push_back(Beard(anatomy));
    for (Garment& style : Hair(anatomy))
        garments.push_back(std::move(style));
    return garments;
}

}
