/*
 * Builds a crowd as one mesh, person by person, with fewer details the farther someone is from the
 * origin. AddPerson numbers the place, restarts the random numbers for it, draws the looks into
 * the shared `person` and picks a level of detail. The corners of all levels pass through
 * AddCorner, which turns and scales them and packs what the shader needs into the texture
 * coordinates. It reads the limb from `person`, so that must be set before corners are added. The
 * order of random draws matters: a draw inserted early changes everything drawn after it.
 */
#include "base/engine/CrowdBuilder.h"

#include "base/core/Process.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace tolvex {

namespace {

// Distances from the origin at which people get fewer details.
struct Distances {
    // People farther away than `fine` use the simple triangles of a guest, and from `simple` on
    // they are flat.
    float fine, simple;
};
constexpr Distances usualDistances{7.5F, 12.5F};
constexpr Distances coarseDistances{4.9F, 7.5F}; // cameras come near them
// Beyond this, flat people lose their arms; in a coarse crowd, tiny people lose their legs and a
// corner of the head.
constexpr float armsUntil = 26;

// The right arm at rest, as in Models/Spectators and in the shader Crowd.
const Vector3 shoulder{0.178F, 1.445F, -0.025F};
// Has length 1, so a dot product with it is a distance along the arm.
const Vector3 armAtRest{0.722F, -0.692F, 0};
constexpr float armLength = 0.67F;
// Distances from the middle of the arm are stored in these steps. 64 of them reach from -0.096 to
// 0.093.
constexpr float armStep = 0.003F;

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
// Repeated colours are picked more often: the first one here has a chance of two in five.
const std::vector<Color> darkHairs = Colors({0x17120F, 0x17120F, 0x231A15, 0x2B1D15, 0x8F8E8C});
const std::vector<Color> hairs =
    Colors({0x17120F, 0x231A15, 0x2B1D15, 0x4A3020, 0x6E4A2A, 0xB08A4E, 0x8C3F1E, 0x8F8E8C});
const std::vector<Color> usual = Colors({0xB7352B, 0x2F5FA8, 0xE8E4DA, 0x24272E, 0xD99A2B, 0x3F7A55, 0x7A7F88, 0x5B3A74,
                                         0x17406B, 0xC9CCD2, 0x8C5A38, 0x9E2F52, 0x3A3F4A, 0x4FA3A5});
const std::vector<Color> inners = Colors({0xE8E4DA, 0xC9CCD2, 0x24272E, 0x3A3F4A, 0x2F4A78}); // below suits, and caps
const std::vector<Color> trousers = Colors({0x25304A, 0x1D1F25, 0x3D4A63, 0x4A4238, 0x2A2C30});

// Position between hips (0) and top of the head (1).
float AlongTrunk(float y) {
    return (y - 0.9F) / 0.9F;
}

Color Dark(Color color, float much) {
    return {color.r * much, color.g * much, color.b * much, color.a};
}

}

// The first call decides for the rest of the run: without a process at that moment, the result
// stays null and everyone is flat.
const std::shared_ptr<Mesh>& CrowdBuilder::Guests() {
    static const std::shared_ptr<Mesh> guests = Process::Exists() ? Mesh::Get("Models/Spectators") : nullptr;
    return guests;
}

// Each place has its own random numbers, so that people don't change with the details of their neighbours.
void CrowdBuilder::StartAt(std::uint32_t place) {
    // The multiplication spreads neighbouring places over the whole range, and the shift mixes
    // high bits into the low ones.
    const std::uint32_t mixed = (seed * 7919U + place) * 2654435761U;
    random.seed(mixed ^ mixed >> 15);
}

// Whether the person at this place and the next one are both there, and talk to each other.
bool CrowdBuilder::AreTalking(std::uint32_t first) {
    constexpr float talkative = 0.3F;
    // The first draw of a place tells whether somebody comes, as in AddPerson. The second person
    // is checked first, so that the draws then continue with those of `first`. This leaves the
    // generator at another place, so callers must start theirs afterwards.
    StartAt(first + 1);
    if (Chance() >= full) return false;
    StartAt(first);
    return Chance() < full && Chance() < talkative;
}

// Uses 24 bits, which a float holds exactly; both ends can occur.
float CrowdBuilder::Chance(float from, float to) {
    return from + (to - from) * float(random() & 0xFFFFFF) / float(0xFFFFFF);
}

// The list must not be empty.
const Color& CrowdBuilder::Pick(const std::vector<Color>& colors) {
    return colors[random() % colors.size()];
}

// Positions are relative to the person: x to their right, y up, z forward. `beside` is the distance from the middle of
// an arm.
std::uint32_t CrowdBuilder::AddCorner(Vector3 place, Vector3 normal, Color color, float along, Vector2 beside) {
    const float x = std::cos(person.turn);
    const float z = std::sin(person.turn);
    // Turns around the vertical axis: forward (0, 0, 1) becomes (sin, 0, cos) of the turn.
    const auto turned = [&](Vector3 v) { return Vector3(v.x * x + v.z * z, v.y, v.z * x - v.x * z); };
    // The turn as a fraction of a full circle, never negative: -90 degrees give 0.75.
    const float part = person.turn / (2 * Pi) - std::floor(person.turn / (2 * Pi));
    const int limb = int(person.limb) + (person.sits ? 4 : 0);
    const auto step = [](float away) { return std::clamp(int(std::lround(away / armStep)) + 32, 0, 63); };
    // For arms, both distances are packed into one number: {-0.06, 0.03} gives 12 + 64 * 42 =
    // 2700. Trunk and legs only store whether the person is flat.
    const int steps = person.limb < Limb::LeftArm ? int(person.isFlat) : step(beside.x) + 64 * step(beside.y);
    // Darker towards the ground, because little light falls between people.
    const bool shaded = color.a > 0 && person.limb < Limb::LeftArm;
    // The light grows from 0.25 at the ground to full at a height of about 1.36.
    builder.color = Dark(color, shaded ? std::clamp(0.25F + place.y * 0.55F, 0.F, 1.F) : 1);
    // Wide people have a wide trunk, but no longer arms.
    const float most = shoulder.x * person.size;
    const float out = place.x * person.size;
    // Up to the shoulder, x grows with the width; beyond it, the shift stays the same. With size 1
    // and width 1.25, 0.1 becomes 0.125, but 0.5 becomes 0.5445.
    const float wide = out + std::clamp(out, -most, most) * (person.wide - 1);
    // The whole parts hold the person's number and the packed limb, the fractions hold the turn
    // and the position along the limb. Both fractions are kept below 1, or they would spill into
    // the whole part.
    return builder.AddCorner(
        person.at + turned({wide, place.y * person.size, place.z * person.size}), turned(normal).Normalized(),
        {float(person.own) + std::min(part, 0.9999F), float(limb + 8 * steps) + std::clamp(along, 0.F, 1.F) * 0.99F});
}

// A position on the arm at rest.
std::uint32_t CrowdBuilder::AddToArm(float along, Vector2 beside, Color color) {
    const float side = person.limb == Limb::LeftArm ? -1 : 1;
    // Calculated for the right arm and mirrored below for the left. The second term is at a right
    // angle to the arm, the third points forward.
    const Vector3 place = shoulder + armAtRest * (along * armLength) +
                          Vector3(-armAtRest.y, armAtRest.x, 0) * beside.x + Vector3(0, 0, beside.y);
    return AddCorner(place * Vector3(side, 1, 1), {}, color, along, beside); // the shader lights it from ahead
}

// A flat outline in front of the person's center, clockwise when seen from the front.
void CrowdBuilder::AddCard(std::initializer_list<Vector3> corners, Color color, const Color* top) {
    constexpr float hairline = 1.7F;
    std::vector<std::uint32_t> added;
    for (const Vector3 corner : corners)
        added.push_back(AddCorner(corner, {corner.x * 2, 0.35F, 1}, top && corner.y > hairline ? *top : color,
                                  AlongTrunk(corner.y)));
    // A fan around the first corner, so the outline must be convex: six corners give four
    // triangles.
    for (std::size_t i = 2; i < added.size(); ++i)
        builder.AddTriangle(added[0], added[i - 1], added[i]);
}

// In the right hand.
void CrowdBuilder::AddPhone(float size) {
    if (!person.phone) return;
    person.limb = Limb::RightArm;
    // With an alpha of 0, as a mark of its own; AddCorner doesn't shade such colours.
    const Color glow(0.78F, 0.88F, 1, 0);
    // The size counts along the arm as a part of its length and across it as a distance. 0.08
    // reaches from 0.82 to 0.98 of the arm and is 0.08 wide.
    const std::array corners{
        AddToArm(0.9F - size, {-size / 2, 0.03F}, glow), AddToArm(0.9F - size, {size / 2, 0.03F}, glow),
        AddToArm(0.9F + size, {size / 2, 0.03F}, glow), AddToArm(0.9F + size, {-size / 2, 0.03F}, glow)};
    // Each triangle is added in both directions, so that the phone is visible from both sides.
    for (const std::size_t i : {1U, 2U}) {
        builder.AddTriangle(corners[0], corners[i], corners[i + 1]);
        builder.AddTriangle(corners[0], corners[i + 1], corners[i]);
    }
}

// Copies one of the guests in other colours.
void CrowdBuilder::AddDressed(const Mesh& guests, bool simple) {
    // Each guest has two lists of triangles, fine and simple. With 12 lists there are 6 guests:
    // place 4 and seed 1 give 27 % 6 = 3, so list 6 or 7.
    const std::size_t guest = (places * 5 + seed * 7) % (guests.parts.size() / 2); // differs from the neighbours
    constexpr float dim = 0.88F;                                                   // eyes stay on the fighters
    const Color own(1, 1, 1);
    // The x of a guest's texture coordinate is an index into this list, so the order must match
    // the model. White keeps the model's own colour.
    const std::array<const Color*, 7> paints{&person.skin,     &person.hair,  &person.shirt, &person.inner,
                                             &person.trousers, &person.shoes, &own};
    const auto copy = [&](std::uint32_t corner) {
        const Vector3 place = guests.positions[corner];
        const Vector3 normal = guests.normals[corner];
        const UiColor tone = guests.colors[corner];
        const Color color =
            Dark(*paints.at(std::size_t(guests.uvs[corner].x)) * Color::FromBytes(tone.r, tone.g, tone.b), dim);
        const float side = place.x < 0 ? -1 : 1;
        // Mirrors the left side to the right, so that one arm is enough for the test. The next
        // lines reverse the calculation in AddToArm.
        const Vector3 away = place * Vector3(side, 1, 1) - shoulder;
        const float along = Dot(away, armAtRest) / armLength;
        const Vector2 beside{away.x * -armAtRest.y + away.y * armAtRest.x, away.z};
        // Below the shoulder and close to the middle of the arm. The radius of 0.09 is 30 steps,
        // which fits into the 64 of AddCorner.
        if (along > 0 && beside.Length() < 0.09F) {
            person.limb = side < 0 ? Limb::LeftArm : Limb::RightArm;
            return AddCorner(place, normal, color, along, beside);
        }
        if (place.y < 0.9F) {
            person.limb = Limb::Legs;
            return AddCorner(place, normal, color, place.y / 0.9F);
        }
        person.limb = Limb::Trunk;
        // The head turns fully from a height of 1.58 and not at all below 1.5, so the neck twists
        // between them: at 1.54, a look of 30 degrees turns by 15.
        const Quaternion head =
            Quaternion::FromEuler({0, person.looks * std::clamp((place.y - 1.5F) / 0.08F, 0.F, 1.F), 0});
        return AddCorner(head * place, head * normal, color, AlongTrunk(place.y));
    };
    // From a guest's corners to the new ones. Triangles that share a corner share its copy too.
    std::map<std::uint32_t, std::uint32_t> copies;
    const std::vector<std::uint32_t>& triangles = guests.parts[guest * 2 + simple];
    for (const std::uint32_t corner : triangles)
        if (!copies.contains(corner)) copies[corner] = copy(corner);
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
        builder.AddTriangle(copies[triangles[i]], copies[triangles[i + 1]], copies[triangles[i + 2]]);
    AddPhone(0.08F);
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
    // The lower end of the hair: about three in ten wear it long. The draw comes after those in
    // AddPerson, so the level of detail doesn't change them.
    const float low = Chance() < 0.3F ? 1.4F : 1.62F;
    AddCard({{0.085F, low, 0.02F},
             {0.105F, 1.73F, 0.02F},
             {0.05F, 1.84F, 0.02F},
             {-0.05F, 1.84F, 0.02F},
             {-0.105F, 1.73F, 0.02F},
             {-0.085F, low, 0.02F}},
            person.hair);
    // Lies in front of the hair, which stays visible as a rim because its outline is larger.
    AddCard({{0.035F, 1.5F, 0.04F},
             {0.083F, 1.63F, 0.04F},
             {0.07F, 1.745F, 0.04F},
             {-0.07F, 1.745F, 0.04F},
             {-0.083F, 1.63F, 0.04F},
             {-0.035F, 1.5F, 0.04F}},
            person.skin);
    for (const Limb limb : {Limb::LeftArm, Limb::RightArm}) {
        if (!arms) break;
        person.limb = limb;
        // Corners of shoulder, elbow and hand. Two-sided, because a raised arm turns over.
        const std::array corners{
            AddToArm(0, {-0.06F, 0.03F}, person.shirt),     AddToArm(0, {0.01F, 0.03F}, person.shirt),
            AddToArm(0.43F, {-0.04F, 0.03F}, person.shirt), AddToArm(0.43F, {0.04F, 0.03F}, person.shirt),
            AddToArm(0.95F, {-0.035F, 0.03F}, person.skin), AddToArm(0.95F, {0.035F, 0.03F}, person.skin)};
        // Six corners form a strip of four triangles. The sleeve's colour blends into skin between
        // elbow and hand.
        for (const std::size_t i : {0U, 1U, 2U, 3U}) {
            builder.AddTriangle(corners[i], corners[i + 1], corners[i + 2]);
            builder.AddTriangle(corners[i], corners[i + 2], corners[i + 1]);
        }
    }
    // Added even without arms, and larger than for people nearby.
    AddPhone(0.12F);
}

// Only a body and a head, because there are thousands of these people.
void CrowdBuilder::AddTiny(bool round) {
    // Standing people have six triangles if round: two each for legs, body and head. Otherwise
    // there are three, because the head is a single triangle.
    if (round) AddFlatLegs();
    person.limb = Limb::Trunk;
    const float low = person.sits ? 1.02F : 0.8F; // the people in front hide the rest
    AddCard({{0.18F, low, 0}, {0.2F, 1.45F, 0}, {-0.2F, 1.45F, 0}, {-0.18F, low, 0}}, person.shirt);
    if (round)
        AddCard({{0.065F, 1.47F, 0.03F}, {0.095F, 1.82F, 0.03F}, {-0.095F, 1.82F, 0.03F}, {-0.065F, 1.47F, 0.03F}},
                person.skin, &person.hair);
    else
        AddCard({{0.13F, 1.8F, 0.03F}, {-0.13F, 1.8F, 0.03F}, {0, 1.4F, 0.03F}}, person.skin, &person.hair);
}

void CrowdBuilder::AddPerson(Vector3 at, int neighbour, Vector3 away) {
    // Empty places count too, so the numbers of later people don't depend on who comes.
    ++places;
    // Both partners ask about the same pair: place 6 with neighbour 1 and place 7 with neighbour
    // -1 both pass 6. This must come before StartAt, because it restarts the random numbers.
    const bool talks = neighbour != 0 && AreTalking(neighbour < 0 ? places - 1 : places);
    StartAt(places);
    const bool comes = Chance() < full;
    // `person` still holds the previous place, so these are the shirts of the last two. With two
    // wears or fewer, the loop below accepts repetitions, as both could be taken and it would
    // never end.
    const std::array beside{person.shirt, lastShirt};
    person = {};
    person.at = at + Vector3(Chance(-0.05F, 0.05F), 0, Chance(-0.06F, 0.06F));
    // Faces the origin, give or take about 11 degrees.
    person.turn = std::atan2(-at.x, -at.z) + Chance(-0.2F, 0.2F);
    person.size = Chance(0.9F, 1.06F);
    person.wide = Chance(0.92F, 1.25F);
    person.sits = Chance() < sitting;
    person.skin = Pick(skins);
    // The three darkest skins have a red below 0.6.
    person.hair = Pick(person.skin.r < 0.6F ? darkHairs : hairs);
    // Neighbours get different clothes.
    do
        person.shirt = Pick(wears.empty() ? usual : wears);
    while (std::ranges::count(beside, person.shirt) && (wears.empty() || wears.size() > 2));
    lastShirt = beside[0];
    person.trousers = Pick(trousers);
    person.inner = Pick(inners);
    person.shoes = Chance() < 0.4F ? Hex(0xD8DADF) : Hex(0x1A1A1D);
    person.phone = Chance() < phones;
    // Numbers 0 to 15 belong to people with a phone, 16 to 255 to the others.
    person.own = person.phone ? int(random() % 16) : 16 + int(random() % 240);
    person.looks = Chance(-35, 35);
    if (talks) { // the body turns a part of the way
        // The shorter way round to the neighbour, between -180 and 180 degrees. At 90 degrees, the
        // body turns by 22.5 and the head by another 58.5; the head stops at 60.
        const float aside = std::remainder(std::atan2(away.x, away.z) - person.turn, 2 * Pi);
        person.turn += 0.25F * aside;
        person.looks = std::clamp(0.65F * aside * 180 / Pi, -60.F, 60.F);
    }
    // Leaves only now, so that the next places compare their shirts with the same ones whether or
    // not this person comes.
    if (!comes) return;
    const float distance = std::hypot(at.x, at.z);
    const auto& guests = Guests();
    // Usually people are fine up to 7.5, simple up to 12.5, flat with arms up to 26 and without
    // arms beyond. In a coarse crowd, the limits are 4.9, 7.5 and 12.5, and tiny people follow.
    const Distances& until = coarse ? coarseDistances : usualDistances;
    person.isFlat = !guests || distance >= until.simple;
    if (!person.isFlat)
        AddDressed(*guests, distance > until.fine);
    else if (distance < (coarse ? usualDistances.simple : armsUntil))
        AddFar(true);
    else if (!coarse)
        AddFar(false);
    else
        AddTiny(distance < armsUntil);
}

}
