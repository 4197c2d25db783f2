/*
 * Derives fight data from the anatomy in its rest pose: limb chains, named spots on the skin, and
 * capsules for collisions. Spots and capsules are stored relative to their bone, so they stay
 * valid when the bone moves. Many of them are measured rather than typed in, by walking through
 * the body's field from a point inside until it ends, so they adapt to the build. The constructor
 * does all of this once, and the chains must be ready before the capsules are made from them.
 */
#include "tools/fighters/duel/Body.h"

#include <stdexcept>

namespace tolvex {

Body::Body(Build build) : anatomy(build) {
    pelvis = anatomy.Find("Pelvis");
    loin = anatomy.Find("Spine1");
    chest = anatomy.Find("Spine2");
    neck = anatomy.Find("Neck");
    head = anatomy.Find("Head");
    for (int limb = 0; limb < LimbCount; ++limb) {
        // Relies on the order of Limb: left limbs are even, right ones odd, and both arms come
        // before the legs.
        const std::string side = limb % 2 ? "Right" : "Left";
        const bool arm = limb < LeftLeg;
        Chain& chain = limbs[std::size_t(limb)];
        chain.upper = anatomy.Find(side + (arm ? "Arm" : "Thigh"));
        chain.lower = anatomy.Find(side + (arm ? "ForeArm" : "Shin"));
        chain.end = anatomy.Find(side + (arm ? "Hand" : "Foot"));
        for (const int bone : {chain.upper, chain.lower}) {
            const auto& own = anatomy.bones[std::size_t(bone)];
            // Sums the upper and lower bones only, so the length reaches to the wrist or ankle. It
            // starts at zero because limbs is initialized with empty braces.
            chain.length += (own.tail - own.head).Length();
        }
    }
    AddSpots();
    AddBars();
}

const Spot& Body::SpotOf(const std::string& name) const {
    // Looks the name up without inserting, so a misspelled one raises an error instead of yielding
    // an empty spot on bone 0.
    const auto found = spots.find(name);
    if (found == spots.end()) throw std::runtime_error("There is no place " + name);
    return found->second;
}

// The positions given to In are starting points inside the body, and the directions lead from
// there to the skin. On takes a fraction of the bone's length instead, from 0 at its head to 1 at
// its tail.
void Body::AddSpots() {
    In("chin", "Head", {0, 1.608F, 0.03F}, {0, 0, 1});
    In("face", "Head", {0, 1.65F, 0}, {0, 0, 1});
    In("crown", "Head", {0, 1.7F, 0}, {0, 0.6F, -0.8F});
    In("nape", "Neck", {0, 1.56F, 0}, {0, 0, -1});
    In("throat", "Neck", {0, 1.54F, -0.01F}, {0, 0, 1});
    In("chest", "Spine2", {0, 1.36F, 0}, {0, 0, 1});
    In("belly", "Spine1", {0, 1.1F, 0}, {0, 0, 1});
    In("back", "Spine2", {0, 1.3F, 0}, {0, 0, -1});
    In("loin", "Spine1", {0, 1.1F, 0}, {0, 0, -1});
    for (const float s : {1.F, -1.F}) {
        const std::string n = s > 0 ? "r" : "l";
        const std::string side = s > 0 ? "Right" : "Left";
        In(n + "jaw", "Head", {0, 1.625F, 0.02F}, {s, 0, 0.35F});
        In(n + "temple", "Head", {0, 1.69F, 0}, {s, 0, 0.1F});
        In(n + "neck", "Neck", {0, 1.54F, -0.01F}, {s, 0, 0});
        In(n + "ribs", "Spine1", {0, 1.16F, 0}, {s, 0, 0.55F});
        In(n + "waist", "Spine1", {0, 1.08F, 0}, {s, 0, -0.2F});
        In(n + "flank", "Spine2", {0, 1.22F, 0}, {s, 0, -0.4F});
        In(n + "hip", "Pelvis", {0, 0.97F, 0}, {s, 0, 0});
        On(n + "shoulder", side + "Arm", 0.05F, {s, 0.3F, 0});
        On(n + "collar", side + "Shoulder", 0.5F, {0, 1, -0.3F});
        On(n + "upperarm", side + "Arm", 0.55F, {s, 0.7F, 0});
        On(n + "armpit", side + "Arm", 0.3F, {-s, -0.7F, 0});
        On(n + "forearm", side + "ForeArm", 0.5F, {s, 0.7F, 0});
        On(n + "wrist", side + "ForeArm", 0.95F, {s, 0.7F, 0});
        On(n + "thigh", side + "Thigh", 0.6F, {s, 0, 0.15F});
        On(n + "inner", side + "Thigh", 0.6F, {-s, 0, 0.3F});
        On(n + "ham", side + "Thigh", 0.7F, {s * 0.3F, 0, -1});
        On(n + "calf", side + "Shin", 0.3F, {s, 0, -0.4F});
        On(n + "knee", side + "Shin", 0.0F, {0, 0, 1});
        On(n + "shin", side + "Shin", 0.62F, {0, 0, 1});
        On(n + "heel", side + "Shin", 0.94F, {0, 0, -1});
        On(n + "instep", side + "Foot", 0.35F, {0, 1, 0.2F});
        On(n + "sole", side + "Foot", 0.75F, {0, -1, 0});
        const int hand = anatomy.Find(side + "Hand");
        const int fore = anatomy.Find(side + "ForeArm");
        // These four are written directly in the bone's own coordinates, without measuring the
        // skin. Their directions must therefore have unit length already.
        spots[n + "fist"] = {hand, {0, 0.115F, 0}, {0, 1, 0}};
        spots[n + "palm"] = {hand, {s * 0.035F, 0.055F, 0}, {s, 0, 0}};
        spots[n + "elbow"] = {fore, {0, -0.035F, -0.01F}, {0, -1, 0}};
        spots[n + "arm"] = {fore, {s * 0.035F, 0.13F, 0.01F}, {s, 0, 0}}; // inside of the forearm
    }
}

float Body::Thickness(Vector3 from, Vector3 way) const {
    float far = 0;
    while (far < 0.25F && anatomy.body.At(from + way * far) < 0)
        far += 0.002F;
    return far;
}

void Body::In(const std::string& name, const std::string& bone, Vector3 from, Vector3 out) {
    out = out.Normalized();
    const int found = anatomy.Find(bone);
    const auto& own = anatomy.bones[std::size_t(found)];
    const Vector3 skin = from + out * Thickness(from, out);
    // Subtracting the bone's head and undoing its turn makes the position relative. The direction
    // is only turned, as it has no place.
    spots[name] = {found, own.turn.Inverse() * (skin - own.head), own.turn.Inverse() * out};
}

void Body::On(const std::string& name, const std::string& bone, float along, Vector3 out) {
    const auto& own = anatomy.bones[std::size_t(anatomy.Find(bone))];
    const Vector3 way = (own.tail - own.head).Normalized();
    // Removes the part of the direction that runs along the bone, so the search leaves at a right
    // angle. For a bone along y, {1, 0.7, 0} becomes {1, 0, 0}. A direction parallel to the bone
    // would leave nothing to normalize.
    In(name, bone, Lerp(own.head, own.tail, along), out - way * Dot(out, way));
}

// Takes both ends in rest pose coordinates, as in the calls below, and converts them here.
void Body::AddBar(int bone, int limb, bool upper, Vector3 from, Vector3 to, float fromRadius, float toRadius) {
    const auto& own = anatomy.bones[std::size_t(bone)];
    const Quaternion back = own.turn.Inverse();
    bars.push_back({bone, limb, upper, back * (from - own.head), back * (to - own.head), fromRadius, toRadius});
}

void Body::AddBars() {
    // The trunk is wider than deep, so its bars are horizontal.
    const auto across = [&](int bone, float height) {
        const float front = Thickness({0, height, 0}, {0, 0, 1});
        const float behind = Thickness({0, height, 0}, {0, 0, -1});
        const float radius = (front + behind) / 2;
        // The rounded ends add the radius again, so it is subtracted from the half width. With 13
        // cm in front, 9 cm behind and 16 cm to the side, the radius is 11 cm, the ends lie 5 cm
        // from the middle, and the bar sits 2 cm forward.
        const float wide = std::max(Thickness({0, height, 0}, {1, 0, 0}) - radius, 0.01F);
        const float z = (front - behind) / 2;
        AddBar(bone, -1, false, {-wide, height, z}, {wide, height, z}, radius, radius);
    };
    across(pelvis, 0.95F);
    AddBar(pelvis, -1, false, {-0.07F, 0.925F, -0.05F}, {0.07F, 0.925F, -0.05F}, 0.083F, 0.083F); // the seat
    across(loin, 1.1F);
    across(chest, 1.26F);
    across(chest, 1.39F);
    AddBar(neck, -1, false, {0, 1.5F, -0.02F}, {0, 1.58F, 0}, 0.055F, 0.05F);
    AddBar(head, -1, false, {0, 1.63F, 0.03F}, {0, 1.705F, -0.01F}, 0.062F, 0.083F);
    for (int limb = 0; limb < LimbCount; ++limb) {
        const Chain& chain = limbs[std::size_t(limb)];
        for (const int bone : {chain.upper, chain.lower, chain.end}) {
            const auto& own = anatomy.bones[std::size_t(bone)];
            const Vector3 side = own.turn * Vector3(1, 0, 0);
            const Vector3 front = own.turn * Vector3(0, 0, 1);
            // Averages four directions across the bone, as limbs are not round. The limit of 8.5
            // cm matters near the trunk, where a search can run on into neighbouring flesh and
            // would make the bar far too thick.
            const auto radius = [&](float along) {
                const Vector3 middle = Lerp(own.head, own.tail, along);
                return std::min((Thickness(middle, front) + Thickness(middle, -front) + Thickness(middle, side) +
                                 Thickness(middle, -side)) /
                                    4,
                                0.085F);
            };
            const bool end = bone == chain.end;
            const bool foot = end && limb >= LeftLeg; // including the toes
            // Bars start a little past the joint, at 12 percent of the bone or 30 percent for
            // hands and feet. Arms and legs are measured at 25 and 85 percent, while hands and
            // feet have fixed radii. A foot's bar goes 5 cm beyond its bone and narrows to 2 cm.
            AddBar(bone, limb, bone == chain.upper, Lerp(own.head, own.tail, end ? 0.3F : 0.12F),
                   foot ? own.tail + Vector3(0, 0, 0.05F) : own.tail, end ? 0.035F : radius(0.25F),
                   foot  ? 0.02F
                   : end ? 0.035F
                         : radius(0.85F));
        }
    }
}

}
