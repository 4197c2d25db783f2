/*
 * Calculates the rotations of all bones from a few positions and angles. The trunk is placed
 * first, from the pelvis up to the head, and then arms and legs are bent so that their ends reach
 * the wanted places. All of this happens in the space of the whole figure; the last step converts
 * the rotations to be relative to the parent bones. `Mirrored` swaps the sides in the pose itself,
 * so the bending needs no special case for it.
 */
#include "tools/fighters/Pose.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// In the order of `Pose::Part`, because `Find` and `NameOf` convert between index and part
// directly.
constexpr std::array<std::string_view, Pose::PartCount> names{
    "hips", "turn",  "spine", "head",  "lh",      "rh",   "lelbow", "relbow",  "lfist", "rfist",    "lf",
    "rf",   "lstep", "rstep", "knees", "planted", "limp", "kneel",  "carried", "back",  "shoulders"};

// Bone indices, which are the same for all anatomies.
struct Bones {
    struct Arm {
        int shoulder, upper, fore, hand;
    };
    struct Leg {
        int thigh, shin, foot, toes;
    };
    int pelvis, spine, chest, neck, head;
    // `right` is used as the index, so false must be left and true right.
    std::array<Arm, 2> arms; // the left one first
    std::array<Leg, 2> legs;

    explicit Bones(const Anatomy& a)
        : pelvis(a.Find("Pelvis")),
          spine(a.Find("Spine1")),
          chest(a.Find("Spine2")),
          neck(a.Find("Neck")),
          head(a.Find("Head")),
          arms{Arm{a.Find("LeftShoulder"), a.Find("LeftArm"), a.Find("LeftForeArm"), a.Find("LeftHand")},
               {a.Find("RightShoulder"), a.Find("RightArm"), a.Find("RightForeArm"), a.Find("RightHand")}},
          legs{Leg{a.Find("LeftThigh"), a.Find("LeftShin"), a.Find("LeftFoot"), a.Find("LeftToes")},
               {a.Find("RightThigh"), a.Find("RightShin"), a.Find("RightFoot"), a.Find("RightToes")}} {}

    // Looked up once, with the first anatomy that is passed, and then used for all others.
    static const Bones& Of(const Anatomy& anatomy) {
        static const Bones bones(anatomy);
        return bones;
    }
};

// A rotation whose y axis runs along the bone and whose z axis points to `front` as far as
// possible. `front` must not be parallel to `along`, or nothing of it remains.
Quaternion Frame(Vector3 along, Vector3 front) {
    const Vector3 y = along.Normalized();
    return Quaternion::Looking((front - y * Dot(front, y)).Normalized(), y);
}

// Keeps the rotation and position of each bone in the space of the figure. A parent has to be
// placed before its children, since `Follow` calculates their position from it.
class Bender {
public:
    Bender(const Anatomy& anatomy, const Pose& pose)
        : anatomy(anatomy),
          bones(Bones::Of(anatomy)),
          pose(pose),
          world(anatomy.bones.size()),
          places(anatomy.bones.size()) {
        // Starts from the rest pose, so a bone that isn't bent below still has valid values.
        for (std::size_t i = 0; i < world.size(); ++i) {
            world[i] = anatomy.bones[i].turn;
            places[i] = anatomy.bones[i].head;
        }
    }

    Stand Run() {
        const auto& [pelvis, spine, chest, neck, head, arms, legs] = bones;
        const Quaternion turn = Quaternion::FromEuler(pose[Pose::Turn]);
        const Quaternion half = Quaternion::FromEuler(pose[Pose::Spine] * 0.5F);
        Place(pelvis, anatomy.bones[std::size_t(pelvis)].head + pose[Pose::Hips], turn);
        // The chest gets the whole bend of the spine and the lower bone half of it, less half of
        // `Back`. A bend of 20 degrees with a `Back` of 10 gives 5 degrees here and still 20 at
        // the chest.
        Follow(spine, turn * Quaternion::FromEuler((pose[Pose::Spine] - pose[Pose::Back]) * 0.5F));
        Follow(chest, turn * half * half);
        // The head's angles don't include the turn of the body, so the gaze stays in place when
        // the trunk moves. The neck goes 45% of the way from chest to head.
        const Quaternion look = Quaternion::FromEuler(pose[Pose::Head]);
        Follow(neck, Slerp(turn * half * half, look, 0.45F));
        Follow(head, look);
        for (const bool right : {true, false}) {
            BendArm(right, turn * half * half);
            BendLeg(right, turn);
        }
        Stand stand;
        for (std::size_t i = 0; i < world.size(); ++i) {
            const int parent = anatomy.bones[i].parent;
            // A bone without a parent keeps its rotation in the space of the figure.
            stand.turns.push_back(parent < 0 ? world[i] : world[std::size_t(parent)].Inverse() * world[i]);
        }
        stand.pelvis = places[std::size_t(pelvis)];
        return stand;
    }

private:
    // `turn` is relative to the bone's rest pose.
    void Place(int bone, Vector3 place, Quaternion turn) {
        places[std::size_t(bone)] = place;
        world[std::size_t(bone)] = turn * anatomy.bones[std::size_t(bone)].turn;
    }
    // Takes the offset between both bones at rest into the parent's own axes and turns it with the
    // parent's current rotation. The bone must have a parent.
    Vector3 PlaceOf(int bone) const {
        const auto& own = anatomy.bones[std::size_t(bone)];
        const auto& parent = anatomy.bones[std::size_t(own.parent)];
        return places[std::size_t(own.parent)] +
               world[std::size_t(own.parent)] * (parent.turn.Inverse() * (own.head - parent.head));
    }
    void Follow(int bone, Quaternion turn) { Place(bone, PlaceOf(bone), turn); }
    float Length(int bone) const {
        const auto& own = anatomy.bones[std::size_t(bone)];
        return (own.tail - own.head).Length();
    }

    // Finds the joint position with which both bones reach the target, on the side of `pole`.
    static Vector3 Joint(Vector3 from, Vector3& to, float upper, float lower, Vector3 pole) {
        // Pulls `to` closer if it is out of reach, so callers must go on with the changed value.
        // The factor 0.998 keeps a slight bend in the stretched limb.
        Vector3 way = to - from;
        const float longest = (upper + lower) * 0.998F;
        if (way.Length() > longest) to = from + way.Normalized() * longest;
        way = to - from;
        // The lower limit keeps the triangle possible and the division below away from zero.
        const float length = std::max(way.Length(), std::abs(upper - lower) + 1e-3F);
        const Vector3 along = way.Normalized();
        const Vector3 out = (pole - along * Dot(pole, along)).Normalized();
        // The law of cosines gives the distance along the line at which the joint sits. Two bones
        // of 0.3 over a length of 0.48 give 0.24 along the line and 0.18 out from it.
        const float near = (upper * upper - lower * lower + length * length) / (2 * length);
        return from + along * near + out * std::sqrt(std::max(upper * upper - near * near, 0.F));
    }

    void BendArm(bool right, Quaternion chest) {
        const float side = right ? 1 : -1;
        const auto& [shoulder, arm, fore, hand] = bones.arms[right];
        Vector3 target = pose[right ? Pose::RightHand : Pose::LeftHand];
        const auto trunk = std::size_t(bones.chest);
        // Where the hand would be if it were fixed to the chest and moved along with it.
        const Vector3 carried = places[trunk] + chest * (target - anatomy.bones[trunk].head);
        // A free hand shifts with the hips. `Planted` at 1 keeps it in place, for instance on the
        // floor, and `Carried` at 1 replaces both with the place fixed to the chest.
        target = Lerp(target + pose[Pose::Hips] * (1 - pose[Pose::Planted].x), carried, pose[Pose::Carried].x);
        // The shoulder follows the hand slightly.
        Follow(shoulder, chest);
        const Vector3 joint =
            places[std::size_t(shoulder)] + world[std::size_t(shoulder)] * Vector3(0, Length(shoulder), 0);
        // Measured from the end of the unraised shoulder and in the axes of the chest, so a turned
        // body doesn't change the result. The shoulder is then placed a second time with the
        // angles found here.
        const Vector3 reach = chest.Inverse() * (target - joint);
        const float out = std::clamp(reach.Length() / (Length(arm) + Length(fore)), 0.F, 1.F);
        const Vector3 way = reach.Normalized();
        // Grows with the square of the stretch: a hand straight ahead moves the shoulder by 26
        // degrees at full reach, but by 6.5 at half.
        const float ahead = 26 * way.z * out * out;
        const float up = 16 * std::max(way.y + 0.15F, 0.F) * out;
        const Vector3 raised = pose[Pose::Shoulders];
        Follow(shoulder, chest * Quaternion::FromEuler(
                                     {0, -side * (ahead + raised.z), side * (up + (right ? raised.y : raised.x))}));

        // Needed for the position of the upper arm; its rotation is replaced once the elbow is
        // known.
        Follow(arm, chest);
        const Vector3 from = places[std::size_t(arm)];
        // By default the elbow points down, outwards and slightly back. `side` makes a positive x
        // point outwards on both arms.
        const Vector3 pole = chest * (Vector3(side * 0.55F, -1, -0.25F) +
                                      pose[right ? Pose::RightElbow : Pose::LeftElbow] * Vector3(side, 1, 1));
        // Limits how close the hand can get to its own shoulder.
        if (const float lack = 0.21F - (target - from).Length(); lack > 0)
            target = from + (target - from + chest * Vector3(0, -0.5F, 1) * lack).Normalized() * 0.21F;
        const Vector3 elbow = Joint(from, target, Length(arm), Length(fore), pole);
        // The forearm bends to the front of the upper arm.
        const Vector3 front = target - elbow;
        // In an arm that is bent by less than about 6 degrees, the forearm gives no reliable
        // front, so the side opposite the elbow's direction is used.
        world[std::size_t(arm)] =
            Frame(elbow - from, Dot(front.Normalized(), (elbow - from).Normalized()) > 0.995F ? -pole : front);
        // Both arm bones share this axis, so the elbow bends like a hinge without twisting.
        const Vector3 hinge = world[std::size_t(arm)] * Vector3(1, 0, 0);
        places[std::size_t(fore)] = elbow;
        const Vector3 along = (target - elbow).Normalized();
        const Quaternion straight = Quaternion::Looking(Cross(hinge, along), along);
        const Vector3 fist = pose[right ? Pose::RightFist : Pose::LeftFist];
        // The forearm takes half of the fist's twist, which spreads it over the arm: 80 degrees at
        // the hand are 40 here.
        world[std::size_t(fore)] = straight * Quaternion::FromAxis({0, 1, 0}, side * fist.x * 0.5F);
        places[std::size_t(hand)] = target;
        world[std::size_t(hand)] = straight * Quaternion::FromAxis({0, 1, 0}, side * fist.x) *
                                   Quaternion::FromEuler({fist.y, 0, side * fist.z});
    }

    // The angle in degrees by which a knee turns around the line from hip to ankle until it touches the floor. Prefers
    // small angles, and outwards to `inwards`.
    static float Kneeling(Vector3 from, Vector3 ankle, std::array<float, 2> lengths, Vector3 pole, Vector3 inwards) {
        constexpr float floor = 0.06F;
        constexpr int most = 120;
        // `ankle` is a copy, so a change by `Joint` doesn't reach the caller.
        const Vector3 knee = Joint(from, ankle, lengths[0], lengths[1], pole);
        const Vector3 line = (ankle - from).Normalized();
        const Vector3 middle = from + line * Dot(knee - from, line);
        const Vector3 out = knee - middle;
        // Perpendicular to `out` and of the same length, so the sum below moves the knee on a
        // circle around the line.
        const Vector3 beside = Cross(line, out);
        float best = 1e9F, turn = 0;
        for (int degrees = -most; degrees <= most; degrees += 2) {
            const float angle = float(degrees) * Pi / 180;
            const Vector3 at = middle + out * std::cos(angle) + beside * std::sin(angle);
            // Height matters most: 5 mm off costs 0.05, while 10 degrees of turn cost 0.04 and 1
            // cm inwards costs 0.01.
            const float bad = std::abs(at.y - floor) * 10 + std::abs(float(degrees)) * 0.004F + Dot(at - from, inwards);
            if (bad < best) best = bad, turn = float(degrees);
        }
        return turn;
    }

    void BendLeg(bool right, Quaternion pelvis) {
        const float side = right ? 1 : -1;
        const auto& [thigh, shin, foot, toes] = bones.legs[right];
        const Vector3 step = pose[right ? Pose::RightStep : Pose::LeftStep]; // heel up, yaw, roll
        const auto& rest = anatomy.bones[std::size_t(foot)];
        const Quaternion flat = Quaternion::FromEuler({0, step.y, step.z});
        const Quaternion turned = flat * Quaternion::FromAxis({1, 0, 0}, step.x);
        // The ball of the foot stays in place when the heel rises.
        const Vector3 offset = pose[right ? Pose::RightFoot : Pose::LeftFoot];
        const Vector3 ball = rest.tail + offset;
        const float limp = right ? pose[Pose::Limp].y : pose[Pose::Limp].x;
        const float kneel = right ? pose[Pose::Kneel].y : pose[Pose::Kneel].x;
        // Calculated back from the ball of the foot, so raising the heel lifts the ankle around
        // it. A limp foot has no such support, and its ankle just moves by the offset.
        Vector3 ankle = Lerp(ball - turned * (rest.tail - rest.head), rest.head + offset, limp);

        Follow(thigh, pelvis);
        const Vector3 from = places[std::size_t(thigh)];
        // Limits how close the heel can get to the hip; it passes outside.
        if (const float lack = 0.24F - (ankle - from).Length(); lack > 0)
            ankle = from + (ankle - from + pelvis * Vector3(side, -0.3F, 0.3F) * lack).Normalized() * 0.24F;
        const float out = side * (right ? pose[Pose::Knees].y : pose[Pose::Knees].x);
        // The knee points between the front of the pelvis and that of the foot. A limp foot loses
        // its influence on this.
        const Vector3 ahead = (pelvis * Vector3(0, 0, 1) + flat * Vector3(0, 0, 1) * (1 - limp)).Normalized();
        Vector3 pole = Quaternion::FromAxis(pelvis * Vector3(0, 1, 0), out) * ahead;
        // The search runs only for a kneeling leg, and `kneel` scales the angle found, so values
        // between 0 and 1 lead smoothly to the floor.
        if (kneel > 0)
            pole = Quaternion::FromAxis((ankle - from).Normalized(),
                                        kneel * Kneeling(from, ankle, {Length(thigh), Length(shin)}, pole,
                                                         pelvis * Vector3(-side, 0, 0))) *
                   pole;
        const Vector3 knee = Joint(from, ankle, Length(thigh), Length(shin), pole);
        // The kneecap points away from the line between hip and ankle, even if the thigh points forward.
        const Vector3 line = (ankle - from).Normalized();
        world[std::size_t(thigh)] = Frame(knee - from, pole - line * Dot(pole, line));
        const Vector3 hinge = world[std::size_t(thigh)] * Vector3(1, 0, 0);
        const Vector3 along = (ankle - knee).Normalized();
        places[std::size_t(shin)] = knee;
        world[std::size_t(shin)] = Quaternion::Looking(Cross(hinge, along), along);
        // Without the rest rotation, this is a turn as `Place` and `Follow` expect it.
        const Quaternion shinTurn = world[std::size_t(shin)] * anatomy.bones[std::size_t(shin)].turn.Inverse();
        const Quaternion hanging = shinTurn * Quaternion::FromEuler({step.x, step.y * 0.3F, 0});
        Place(foot, ankle, limp > 0 ? Slerp(turned, hanging, limp) : turned);
        // With a raised heel the toes stay flat on the floor; otherwise they tilt with the foot.
        const Quaternion firm = step.x > 0 ? flat : turned;
        Follow(toes, limp > 0 ? Slerp(firm, hanging, limp) : firm);
    }

    const Anatomy& anatomy;
    const Bones& bones;
    const Pose& pose;
    std::vector<Quaternion> world;
    std::vector<Vector3> places;
};

}

// An unknown name gives no value, which lets the reader of poses tell parts from other keys.
std::optional<Pose::Part> Pose::Find(std::string_view name) {
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? std::nullopt : std::optional(static_cast<Part>(found - names.begin()));
}

std::string_view Pose::NameOf(Part part) {
    return names[part];
}

// Places change the sign of x, and turns that of y and z. Elbows and fists are just swapped,
// because `BendArm` already applies the side to them. A left hand at -0.1 1.3 0.4 becomes a right
// hand at 0.1 1.3 0.4.
Pose Pose::Mirrored() const {
    Pose other = *this;
    for (const auto& [left, right] : {std::pair(LeftHand, RightHand),
                                      {LeftElbow, RightElbow},
                                      {LeftFist, RightFist},
                                      {LeftFoot, RightFoot},
                                      {LeftStep, RightStep}})
        std::swap(other[left], other[right]);
    for (const Part place : {Hips, LeftHand, RightHand, LeftFoot, RightFoot})
        other[place].x = -other[place].x;
    for (const Part turn : {Turn, Spine, Back, Head, LeftStep, RightStep})
        other[turn] = {other[turn].x, -other[turn].y, -other[turn].z};
    // These parts hold the left side in x and the right side in y.
    for (const Part pair : {Knees, Limp, Kneel, Shoulders})
        std::swap(other[pair].x, other[pair].y);
    return other;
}

Stand Bend(const Anatomy& anatomy, const Pose& pose) {
    return Bender(anatomy, pose).Run();
}

}
