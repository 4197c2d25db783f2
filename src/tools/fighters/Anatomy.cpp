/*
 * Builds a figure from bones and from solids attached to them. The bones must come first, because
 * the places of solids are found by bone name. Egg, Cone and Curve add flesh directly to the body,
 * while Crease and Swell only collect reliefs. AddReliefs moves these onto the finished surface,
 * so it must be the last step of the constructor.
 */
#include "tools/fighters/Anatomy.h"

#include <algorithm>

namespace tolvex {

namespace {

std::string Sided(float side, const char* name) {
    return (side > 0 ? "Right" : "Left") + std::string(name);
}

// Makes y the direction of the bone and z the part of `front` at right angles to it. For the way
// (0, 2, 0) and the front (0, 1, 1), y is (0, 1, 0) and z is (0, 0, 1). The two must not be
// parallel, or nothing would remain for z.
Quaternion Along(Vector3 way, Vector3 front) {
    const Vector3 y = way.Normalized();
    const Vector3 z = (front - y * Dot(front, y)).Normalized();
    return Quaternion::Looking(z, y);
}

}

Anatomy::Anatomy(Build build) : build(build) {
    AddBones();
    AddTorso();
    AddNeck();
    for (const float side : {1.F, -1.F}) {
        AddLeg(side);
        AddArm(side);
        AddHand(side);
    }
    AddHead();
    AddReliefs();
}

// Returns -1 if there is no such bone.
int Anatomy::Find(std::string_view bone) const {
    const auto found = std::ranges::find(bones, bone, &Bone::name);
    return found == bones.end() ? -1 : static_cast<int>(found - bones.begin());
}

int Anatomy::AddBone(std::string name, std::string_view parent, Vector3 head, Vector3 tail, Vector3 front) {
    // The parent must already be in the list; otherwise its index is -1 and MakeSkeleton treats
    // the bone as a root.
    bones.push_back({std::move(name), Find(parent), head, tail, Along(tail - head, front)});
    return static_cast<int>(bones.size()) - 1;
}

void Anatomy::AddBones() {
    const float shoulder = Of(0.186F, 0.155F);
    const float hip = Of(0.092F, 0.098F);
    const float reach = Of(1, 0.93F);
    bones.push_back({"Root", -1, {}, {0, 0.1F, 0}, {}});
    AddBone("Pelvis", "Root", {0, 0.985F, 0}, {0, 1.085F, 0});
    AddBone("Spine1", "Pelvis", {0, 1.085F, 0}, {0, 1.235F, -0.01F});
    AddBone("Spine2", "Spine1", {0, 1.235F, -0.01F}, {0, 1.485F, -0.025F});
    AddBone("Neck", "Spine2", {0, 1.485F, -0.025F}, {0, 1.585F, -0.005F});
    AddBone("Head", "Neck", {0, 1.585F, -0.005F}, {0, 1.8F, -0.005F});
    AddBone("Hair", "Head", {0, 1.7F, -0.045F}, {0, 1.5F, -0.1F}); // long hair swings from this bone
    for (const float side : {1.F, -1.F}) {
        const Vector3 joint(side * shoulder, 1.445F, -0.025F);
        // The upper arm points outwards and down, about 44 degrees below the horizontal.
        const Vector3 down = Vector3(side * 0.72F, -0.69F, 0.0F).Normalized();
        const Vector3 elbow = joint + down * (0.288F * reach);
        // The small share of z bends the forearm slightly forward, so the elbow isn't quite
        // straight.
        const Vector3 wrist = elbow + (down + Vector3(0, 0, 0.05F)).Normalized() * (0.255F * reach);
        const Vector3 knuckles = wrist + down * 0.09F;
        AddBone(Sided(side, "Shoulder"), "Spine2", {side * 0.03F, 1.455F, 0}, joint);
        AddBone(Sided(side, "Arm"), Sided(side, "Shoulder"), joint, elbow);
        AddBone(Sided(side, "ForeArm"), Sided(side, "Arm"), elbow, wrist);
        AddBone(Sided(side, "Hand"), Sided(side, "ForeArm"), wrist, knuckles);
        const Vector3 top(side * hip, 0.945F, 0);
        const Vector3 knee(side * (hip + 0.022F), 0.515F, 0.012F);
        const Vector3 ankle(side * (hip + 0.04F), 0.085F, -0.025F);
        const Vector3 ball = ankle + Vector3(side * 0.018F, -0.06F, 0.135F);
        AddBone(Sided(side, "Thigh"), "Pelvis", top, knee);
        AddBone(Sided(side, "Shin"), Sided(side, "Thigh"), knee, ankle);
        // Feet and toes point mostly along z, so the default front would be nearly parallel to
        // them; up is used instead.
        AddBone(Sided(side, "Foot"), Sided(side, "Shin"), ankle, ball, {0, 1, 0});
        AddBone(Sided(side, "Toes"), Sided(side, "Foot"), ball, ball + Vector3(side * 0.008F, 0, 0.06F), {0, 1, 0});
    }
}

Skeleton Anatomy::MakeSkeleton() const {
    Skeleton skeleton;
    for (const Bone& bone : bones) {
        if (bone.parent < 0) {
            skeleton.bones.push_back({bone.name, -1, bone.head, bone.turn, {1, 1, 1}});
            continue;
        }
        const Bone& parent = bones[static_cast<std::size_t>(bone.parent)];
        // Positions and turns become relative to the parent. The pelvis stands upright at a height
        // of 0.985, so Spine1, which starts at 1.085, gets the position (0, 0.1, 0).
        const Quaternion back = parent.turn.Inverse();
        skeleton.bones.push_back(
            {bone.name, bone.parent, back * (bone.head - parent.head), back * bone.turn, {1, 1, 1}});
    }
    return skeleton;
}

Anatomy::Place Anatomy::On(std::string_view bone, float side) const {
    const int index = Find(bone);
    // An unknown bone has the index -1, which becomes a huge number here, so at() throws.
    const Bone& found = bones.at(static_cast<std::size_t>(index));
    return {found.head, found.turn, side, index};
}

Anatomy::Place Anatomy::InBody(std::string_view bone, float side) const {
    // Coordinates are those of the body, but the solid still belongs to the bone.
    return {{}, {}, side, Find(bone)};
}

// In a limb's coordinates, x points towards the body on both sides; in the body's coordinates, away from it.
void Anatomy::Egg(const Place& place, Vector3 middle, Vector3 radii, Vector3 degrees, float blend, Solid::Way way) {
    middle.x *= place.side;
    Solid solid;
    solid.way = way;
    solid.from = place.origin + place.turn * middle;
    solid.radii = radii;
    // Mirroring across the middle plane reverses turns around y and z but not around x: the
    // degrees (10, 20, 30) become (10, -20, -30) on the left.
    solid.turn = place.turn * Quaternion::FromEuler({degrees.x, degrees.y * place.side, degrees.z * place.side});
    solid.blend = blend;
    solid.bone = place.bone;
    body.solids.push_back(solid);
}

void Anatomy::Cone(const Place& place, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
                   Solid::Way way) {
    from.x *= place.side;
    to.x *= place.side;
    Solid solid;
    solid.form = Solid::Form::Cone;
    solid.way = way;
    solid.from = place.origin + place.turn * from;
    solid.to = place.origin + place.turn * to;
    // For a cone, x and y are the radii at its two ends, and z is unused.
    solid.radii = {fromRadius, toRadius, 0};
    solid.blend = blend;
    solid.bone = place.bone;
    body.solids.push_back(solid);
}

void Anatomy::Curve(const Place& place, Vector3 from, Vector3 over, Vector3 to, Vector3 radii, float blend,
                    Solid::Way way) {
    const auto put = [&](Vector3 at) { return place.origin + place.turn * Vector3(at.x * place.side, at.y, at.z); };
    Solid solid;
    solid.form = Solid::Form::Curve;
    solid.way = way;
    solid.from = put(from);
    solid.over = put(over);
    solid.to = put(to);
    solid.radii = radii;
    solid.blend = blend;
    solid.bone = place.bone;
    body.solids.push_back(solid);
}

void Anatomy::Crease(const Place& place, Vector3 from, Vector3 over, Vector3 to, Vector3 radii, float lift) {
    // Lets Curve place and mirror the solid, then takes it out of the body again. The flesh never
    // contains a relief before AddReliefs.
    Curve(place, from, over, to, radii, 0, Solid::Way::Raise);
    reliefs.push_back(body.solids.back());
    reliefs.back().lift = lift;
    body.solids.pop_back();
}

void Anatomy::Swell(const Place& place, Vector3 middle, Vector3 radii, Vector3 degrees, float lift) {
    Egg(place, middle, radii, degrees, 0, Solid::Way::Raise);
    reliefs.push_back(body.solids.back());
    reliefs.back().lift = lift;
    body.solids.pop_back();
}

void Anatomy::AddReliefs() {
    for (Solid& relief : reliefs) {
        // The body holds only flesh during this loop, so no relief is placed on top of another.
        const Field near = body.Near(relief.Middle(), relief.Reach());
        if (relief.form == Solid::Form::Curve) {
            // The weights 1, 2, 1 give the middle of a quadratic Bézier curve, which lies on the
            // curve, unlike `over`.
            const Vector3 middle = near.Onto((relief.from + relief.over * 2 + relief.to) * 0.25F);
            relief.from = near.Onto(relief.from);
            relief.to = near.Onto(relief.to);
            // Solves the same formula for `over`, so that the curve passes through the moved
            // middle. In one coordinate, with both ends at 0 and the middle at 3, `over` is 6, and
            // (0 + 2 * 6 + 0) / 4 is 3 again.
            relief.over = middle * 2 - (relief.from + relief.to) * 0.5F;
        } else {
            relief.from = near.Onto(relief.from);
        }
    }
    body.solids.insert(body.solids.end(), reliefs.begin(), reliefs.end());
    reliefs.clear();
}

}
