#include "base/engine/CrowdBuilder.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

namespace {

// Distances from the origin at which people get fewer details.
constexpr float fineUntil = 7.5F;
constexpr float facesUntil = 6.8F; // for faces in a coarse crowd, since cameras come near them
constexpr float roundUntil = 12.5F;
constexpr float armsUntil = 26;

Color Hex(std::uint32_t rgb) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
}

std::vector<Color> Colors(std::initializer_list<std::uint32_t> list) {
    std::vector<Color> colors;
    for (const std::uint32_t rgb : list)
        colors.push_back(Hex(rgb));
    return colors;
}

const std::vector<Color> skins =
    Colors({0xF0C4A4, 0xE3B08C, 0xD9A07C, 0xC68B64, 0xB97F5B, 0x8A5A3C, 0x6B4430, 0x52331F});
const std::vector<Color> hairs =
    Colors({0x17120F, 0x231A15, 0x2B1D15, 0x4A3020, 0x6E4A2A, 0xB08A4E, 0x8C3F1E, 0x8F8E8C});
const std::vector<Color> usual = Colors({0xB7352B, 0x2F5FA8, 0xE8E4DA, 0x24272E, 0xD99A2B, 0x3F7A55, 0x7A7F88, 0x5B3A74,
                                         0x17406B, 0xC9CCD2, 0x8C5A38, 0x9E2F52, 0x3A3F4A, 0x4FA3A5});
const std::vector<Color> trousers = Colors({0x25304A, 0x1D1F25, 0x3D4A63, 0x4A4238, 0x2A2C30});

// Position between hips (0) and top of the head (1).
float AlongTrunk(float y) {
    return (y - 0.9F) / 0.9F;
}

Color Dark(Color color, float much) {
    return {color.r * much, color.g * much, color.b * much, color.a};
}

}

float CrowdBuilder::Chance(float from, float to) {
    return from + (to - from) * float(random() & 0xFFFFFF) / float(0xFFFFFF);
}

const Color& CrowdBuilder::Pick(const std::vector<Color>& colors) {
    return colors[random() % colors.size()];
}

// Positions are relative to the person: x to their right, y up, z forward.
std::uint32_t CrowdBuilder::AddCorner(Vector3 place, Vector3 normal, Color color, float along) {
    const float x = std::cos(person.turn);
    const float z = std::sin(person.turn);
    const auto turned = [&](Vector3 v) { return Vector3(v.x * x + v.z * z, v.y, v.z * x - v.x * z); };
    const float part = person.turn / (2 * Pi) - std::floor(person.turn / (2 * Pi));
    const int limb = int(person.limb) + (person.sits ? 4 : 0);
    // Darker towards the ground, because little light falls between people.
    const bool shaded = color.a > 0 && person.limb < Limb::LeftArm;
    builder.color = Dark(color, shaded ? std::clamp(0.25F + place.y * 0.55F, 0.F, 1.F) : 1);
    return builder.AddCorner(
        person.at + turned(place * Vector3(person.size * person.wide, person.size, person.size)),
        turned(normal).Normalized(),
        {float(person.own) + std::min(part, 0.9999F), float(limb) + std::clamp(along, 0.F, 1.F) * 0.99F});
}

// Rings from bottom to top. The back can have another colour, for hair.
void CrowdBuilder::AddTube(const std::vector<Ring>& rings, int sides, const Color* behind) {
    std::vector<std::uint32_t> corners;
    for (std::size_t i = 0; i < rings.size(); ++i) {
        const Ring& ring = rings[i];
        const Ring& below = rings[i > 0 ? i - 1 : 0];
        const Ring& above = rings[std::min(i + 1, rings.size() - 1)];
        const float rise = (below.across - above.across) / std::max(std::abs(above.middle.y - below.middle.y), 0.02F);
        for (int side = 0; side < sides; ++side) {
            const float angle = (float(side) + 0.5F) / float(sides) * 2 * Pi;
            const float x = std::sin(angle);
            const float z = std::cos(angle);
            // The hairline rises towards the forehead.
            const bool back = behind && z < (ring.middle.y - 1.69F) * 4;
            corners.push_back(AddCorner(ring.middle + Vector3(x * ring.across, 0, z * ring.deep),
                                        {x, std::clamp(rise, -1.5F, 1.5F), z}, back ? *behind : ring.color,
                                        ring.along));
        }
    }
    const auto around = std::size_t(sides);
    for (std::size_t i = 0; i + 1 < rings.size(); ++i)
        for (std::size_t side = 0; side < around; ++side) {
            const std::size_t left = i * around + side;
            const std::size_t right = i * around + (side + 1) % around;
            if (rings[i].across > 0) builder.AddTriangle(corners[left], corners[right], corners[left + around]);
            if (rings[i + 1].across > 0)
                builder.AddTriangle(corners[right], corners[right + around], corners[left + around]);
        }
}

// A flat outline in front of the person's center, clockwise when seen from the front.
void CrowdBuilder::AddCard(std::initializer_list<Vector3> corners, Color color, float along, const Color* top) {
    constexpr float hairline = 1.7F;
    std::vector<std::uint32_t> added;
    for (const Vector3 corner : corners)
        added.push_back(AddCorner(corner, {corner.x * 2, 0.35F, 1}, top && corner.y > hairline ? *top : color,
                                  along < 0 ? AlongTrunk(corner.y) : along));
    for (std::size_t i = 2; i < added.size(); ++i)
        builder.AddTriangle(added[0], added[i - 1], added[i]);
}

CrowdBuilder::Ring CrowdBuilder::RingAt(float y, float across, float deep, Color color, float ahead) {
    return {{0, y, ahead}, across, deep, color, AlongTrunk(y)};
}

void CrowdBuilder::AddNear(bool fine, bool hasFace) {
    AddLegs(fine);
    AddTrunk(fine, hasFace);
    AddHead(hasFace);
    AddArms(fine);
}

void CrowdBuilder::AddLegs(bool fine) {
    person.limb = Limb::Legs;
    const Color cloth = person.trousers;
    const Color shoes = Chance() < 0.4F ? Hex(0xD8DADF) : Hex(0x1A1A1D);
    for (const float side : {-1.F, 1.F}) {
        const float x = side * 0.085F;
        if (fine)
            AddTube({{{x * 1.35F, 0, 0.07F}, 0.058F, 0.14F, shoes, 0},
                     {{x * 1.35F, 0.1F, 0.02F}, 0.05F, 0.07F, shoes, 0.1F}},
                    6);
        AddTube({{{x * 1.35F, 0.07F, 0.01F}, 0.062F, 0.07F, cloth, 0.08F},
                 {{x * 1.15F, 0.5F, 0.02F}, 0.072F, 0.078F, cloth, 0.5F},
                 {{x, 0.9F, 0}, 0.097F, 0.11F, cloth, 1}},
                fine ? 6 : 3);
    }
}

void CrowdBuilder::AddTrunk(bool fine, bool hasFace) {
    person.limb = Limb::Trunk;
    const Color skin = person.skin;
    const Color shirt = person.shirt;
    const Color cloth = person.trousers;
    const int sides = fine ? 8 : 5;
    const bool jacket = Chance() < 0.35F;
    const Color inner = jacket ? Pick(usual) : shirt;
    if (fine) {
        AddTube({RingAt(0.8F, 0.13F, 0.1F, cloth), RingAt(0.94F, 0.165F, 0.12F, cloth)}, sides);
        AddTube({RingAt(0.88F, 0.175F, 0.13F, shirt), RingAt(1.08F, 0.158F, 0.118F, shirt),
                 RingAt(1.28F, 0.195F, 0.132F, shirt), RingAt(1.39F, 0.192F, 0.112F, shirt),
                 RingAt(1.445F, 0.14F, 0.09F, shirt), RingAt(1.485F, 0.075F, 0.07F, inner),
                 RingAt(1.5F, 0.058F, 0.06F, skin), RingAt(1.56F, 0.055F, 0.058F, skin)},
                sides);
        if (jacket)
            AddCard({{0.05F, 0.9F, 0.133F},
                     {0.045F, 1.3F, 0.136F},
                     {0.035F, 1.45F, 0.1F},
                     {-0.035F, 1.45F, 0.1F},
                     {-0.045F, 1.3F, 0.136F},
                     {-0.05F, 0.9F, 0.133F}},
                    inner);
    } else {
        std::vector<Ring> rings{RingAt(0.84F, 0.165F, 0.12F, shirt), RingAt(1.3F, 0.195F, 0.125F, shirt),
                                RingAt(1.44F, 0.15F, 0.09F, shirt)};
        if (hasFace) rings.push_back(RingAt(1.45F, 0.07F, 0.07F, skin)); // a collar
        rings.push_back(RingAt(1.56F, 0.05F, 0.05F, skin));
        AddTube(rings, sides);
    }
}

void CrowdBuilder::AddArms(bool fine) {
    const Color skin = person.skin;
    const Color shirt = person.shirt;
    const bool sleeves = Chance() < 0.55F;
    for (const float side : {-1.F, 1.F}) {
        person.limb = side < 0 ? Limb::LeftArm : Limb::RightArm;
        const Color lower = sleeves ? shirt : skin;
        AddTube({{{side * 0.262F, 0.8F, 0.06F}, 0, 0, skin, 1},
                 {{side * 0.262F, 0.84F, 0.06F}, 0.04F, 0.05F, skin, 0.97F},
                 {{side * 0.26F, 0.95F, 0.045F}, 0.034F, 0.037F, fine ? skin : lower, 0.84F},
                 {{side * 0.25F, 1.13F, -0.02F}, 0.047F, 0.045F, lower, 0.5F},
                 {{side * 0.195F, 1.41F, 0}, 0.06F, 0.045F, shirt, 0}},
                fine ? 5 : 3);
        if (side > 0 && person.phone)
            AddCard({{0.3F, 0.74F, 0.1F}, {0.3F, 0.88F, 0.1F}, {0.225F, 0.88F, 0.1F}, {0.225F, 0.74F, 0.1F}},
                    {0.75F, 0.86F, 1, 0}, 1);
    }
}

void CrowdBuilder::AddHead(bool fine) {
    const Color skin = person.skin;
    const Color hair = person.hair;
    // Short, long or thick hair, bald, or a cap.
    const float style = Chance();
    const bool bald = style > 0.4F && style < 0.47F;
    const bool cap = style > 0.47F && style < 0.6F;
    const Color top = bald ? skin : cap ? Dark(Pick(usual), 0.6F) : hair;
    const float more = style > 0.3F && style < 0.4F ? 1.3F : 1.04F;
    if (fine)
        AddTube({RingAt(1.53F, 0.045F, 0.05F, skin, 0.03F), RingAt(1.585F, 0.073F, 0.085F, skin, 0.018F),
                 RingAt(1.66F, 0.086F, 0.105F, skin, 0.008F), RingAt(1.73F, 0.089F * more, 0.108F * more, skin),
                 RingAt(1.745F, 0.09F * more, 0.112F * more, top),
                 RingAt(1.81F, 0.066F * more, 0.082F * more, top, -0.01F),
                 RingAt(1.84F + 0.05F * (more - 1), 0, 0, top, -0.015F)},
                8, &top);
    else
        AddTube({RingAt(1.54F, 0.055F, 0.06F, skin, 0.02F), RingAt(1.65F, 0.09F, 0.105F, skin, 0.01F),
                 RingAt(1.74F, 0.09F * more, 0.11F * more, top), RingAt(1.82F, 0.06F * more, 0.08F * more, top),
                 RingAt(1.84F, 0, 0, top)},
                5, &top);
    if (style < 0.3F)
        AddTube({{{0, 1.38F, -0.075F}, 0.08F, 0.03F, hair, AlongTrunk(1.45F)},
                 {{0, 1.58F, -0.05F}, 0.1F, 0.055F, hair, AlongTrunk(1.6F)},
                 {{0, 1.75F, -0.02F}, 0.095F, 0.085F, hair, AlongTrunk(1.75F)}},
                fine ? 6 : 4);
    if (!fine) return;
    if (cap)
        AddCard({{-0.08F, 1.755F, 0.085F}, {-0.06F, 1.715F, 0.19F}, {0.06F, 1.715F, 0.19F}, {0.08F, 1.755F, 0.085F}},
                Dark(top, 0.8F));
    // Eyes and a smile, slightly in front of the face.
    for (const float x : {-0.034F, 0.034F})
        AddCard({{x + 0.012F, 1.674F, 0.113F},
                 {x + 0.014F, 1.688F, 0.112F},
                 {x - 0.014F, 1.688F, 0.112F},
                 {x - 0.012F, 1.674F, 0.113F}},
                Hex(0x1B1210));
    AddCard({{0.014F, 1.6F, 0.108F}, {0.027F, 1.616F, 0.109F}, {-0.027F, 1.616F, 0.109F}, {-0.014F, 1.6F, 0.108F}},
            Dark(skin, 0.5F));
}

// At this distance, the legs of sitting people aren't visible.
void CrowdBuilder::AddFlatLegs() {
    if (person.sits) return;
    person.limb = Limb::Legs;
    AddCard({{0.13F, 0, 0}, {0.16F, 0.9F, -0.01F}, {-0.16F, 0.9F, -0.01F}, {-0.13F, 0, 0}}, person.trousers, 0);
}

// Distant people are flat.
void CrowdBuilder::AddFar(bool arms) {
    AddFlatLegs();
    person.limb = Limb::Trunk;
    AddCard({{0.16F, 0.8F, 0},
             {0.215F, 1.36F, 0},
             {0.1F, 1.49F, 0},
             {-0.1F, 1.49F, 0},
             {-0.215F, 1.36F, 0},
             {-0.16F, 0.8F, 0}},
            person.shirt);
    const float low = Chance() < 0.3F ? 1.4F : 1.62F;
    AddCard({{0.085F, low, 0.02F},
             {0.105F, 1.73F, 0.02F},
             {0.05F, 1.84F, 0.02F},
             {-0.05F, 1.84F, 0.02F},
             {-0.105F, 1.73F, 0.02F},
             {-0.085F, low, 0.02F}},
            person.hair);
    AddCard({{0.035F, 1.5F, 0.04F},
             {0.083F, 1.63F, 0.04F},
             {0.07F, 1.745F, 0.04F},
             {-0.07F, 1.745F, 0.04F},
             {-0.083F, 1.63F, 0.04F},
             {-0.035F, 1.5F, 0.04F}},
            person.skin);
    for (const float side : {-1.F, 1.F}) {
        person.limb = side < 0 ? Limb::LeftArm : Limb::RightArm;
        if (arms) {
            const Vector3 lit(0, 1, 0); // independent of the direction
            const std::array corners{AddCorner({side * 0.15F, 1.43F, 0.02F}, lit, person.shirt, 0),
                                     AddCorner({side * 0.235F, 1.33F, 0.02F}, lit, person.shirt, 0),
                                     AddCorner({side * 0.3F, 0.86F, 0.05F}, lit, person.skin, 1),
                                     AddCorner({side * 0.22F, 0.86F, 0.05F}, lit, person.skin, 1)};
            // Two-sided, because a raised arm turns over.
            for (const std::size_t i : {1U, 2U}) {
                builder.AddTriangle(corners[0], corners[i], corners[i + 1]);
                builder.AddTriangle(corners[0], corners[i + 1], corners[i]);
            }
        }
        if (side > 0 && person.phone)
            AddCard({{0.33F, 0.74F, 0.1F}, {0.33F, 0.9F, 0.1F}, {0.19F, 0.9F, 0.1F}, {0.19F, 0.74F, 0.1F}},
                    {0.8F, 0.9F, 1, 0}, 1);
    }
}

// Only a body and a head, because there are thousands of these people.
void CrowdBuilder::AddTiny(bool round) {
    if (round) AddFlatLegs();
    person.limb = Limb::Trunk;
    const float low = person.sits ? 1.02F : 0.8F; // the people in front hide the rest
    AddCard({{0.18F, low, 0}, {0.2F, 1.45F, 0}, {-0.2F, 1.45F, 0}, {-0.18F, low, 0}}, person.shirt);
    if (round)
        AddCard({{0.065F, 1.47F, 0.03F}, {0.095F, 1.82F, 0.03F}, {-0.095F, 1.82F, 0.03F}, {-0.065F, 1.47F, 0.03F}},
                person.skin, -1, &person.hair);
    else
        AddCard({{0.13F, 1.8F, 0.03F}, {-0.13F, 1.8F, 0.03F}, {0, 1.4F, 0.03F}}, person.skin, -1, &person.hair);
}

void CrowdBuilder::AddPerson(Vector3 at) {
    const std::uint32_t mixed = (seed * 7919U + ++places) * 2654435761U;
    random.seed(mixed ^ mixed >> 15);
    const bool comes = Chance() < full;
    const std::array beside{person.shirt, lastShirt};
    person = {};
    person.at = at + Vector3(Chance(-0.05F, 0.05F), 0, Chance(-0.06F, 0.06F));
    person.turn = std::atan2(-at.x, -at.z) + Chance(-0.2F, 0.2F);
    person.size = Chance(0.9F, 1.06F);
    person.wide = Chance(0.92F, 1.25F);
    person.own = int(random() % 256);
    person.sits = Chance() < sitting;
    person.skin = Pick(skins);
    person.hair = Pick(hairs);
    // Neighbours get different clothes.
    do
        person.shirt = Pick(wears.empty() ? usual : wears);
    while (std::ranges::count(beside, person.shirt) && (wears.empty() || wears.size() > 2));
    lastShirt = beside[0];
    person.trousers = Pick(trousers);
    person.phone = Chance() < phones;
    if (!comes) return;
    const float away = std::hypot(at.x, at.z);
    if (away < fineUntil)
        AddNear(!coarse, !coarse || away < facesUntil);
    else if (away < roundUntil && !coarse)
        AddNear(false, false);
    else if (away < (coarse ? roundUntil : armsUntil))
        AddFar(true);
    else if (!coarse)
        AddFar(false);
    else
        AddTiny(away < armsUntil);
}

}
