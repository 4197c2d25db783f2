/*
 * Computes all frames of an exercise when a session is constructed. Lunge first finds how far the
 * hips must shift for strikes; then Solve fits the pose for each frame by repeated correction,
 * using Bringing for aims that touch something and Put to place the bones. Each solution is the
 * starting point for the next frame. Check measures the worst errors, and only then do held parts
 * and ropes follow the finished poses. Poses and spots are in the fighter's coordinates, and
 * `root` leads from there to the machine's.
 */
#include "tools/training/Session.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace tolvex {

namespace {

constexpr float fullTurn = 2 * Pi;

// Higher points are seats, where the fighter's feet are on the floor.
constexpr float highestFloor = 0.3F;

// The parts whose strikes may shift the hips.
constexpr std::array limbs{Pose::LeftHand, Pose::RightHand, Pose::LeftFoot, Pose::RightFoot};

bool IsHand(Pose::Part part) {
    return part == Pose::LeftHand || part == Pose::RightHand;
}

// Translates a part of the pose to the prefix of the body's spots.
std::string SideOf(Pose::Part part) {
    return part == Pose::RightHand || part == Pose::RightFoot ? "r" : part == Pose::Hips ? "" : "l";
}

}

Session::Session(const Body& body, const Machine& machine, const Exercise& exercise)
    : body(body), machine(machine), exercise(exercise) {
    // A machine without any points is accepted and leaves the root at its default; if it has
    // points, the name must be among them.
    if (const auto point = machine.points.find(exercise.at); point != machine.points.end())
        root = point->second;
    else if (!machine.points.empty())
        throw std::runtime_error("the machine has no point " + exercise.at);
    if (root.position.y > highestFloor) root.position.y = 0;
    // Long enough for a breath, and for slightly different repetitions.
    const int rounds = std::max(1, int(std::lround(3.2F / exercise.round)));
    // A loop of 2 s is played twice (3.2 / 2 = 1.6, rounded to 2), which makes 4 s and 120 frames;
    // a loop of 5 s is played once.
    length = exercise.round * float(rounds);
    const int count = std::max(2, int(std::lround(length * rate)));
    Lunge();
    Reached now;
    // The first solution starts from a neutral pose, so it is repeated to settle before frames are
    // kept.
    for (int i = 0; i < 3; ++i)
        Solve(now, 0);
    for (int i = 0; i < count; ++i) {
        Solve(now, length * float(i) / float(count));
        frames.push_back(now.frame);
    }
    // Closes the loop. Elsewhere `frames.size() - 1` is therefore the number of different frames.
    frames.push_back(frames.front());
    // Comes before the held parts move, so that targets are where Solve saw them. Ropes come last
    // because they may hang from a held part.
    Check();
    for (std::size_t i = 0; i < frames.size(); ++i)
        Move(frames[i], length * float(i) / float(count), true);
    for (const Exercise::Mover& mover : exercise.movers)
        if (machine.ropes.contains(mover.part)) MoveRope(mover);
}

void Session::Put(Reached& now) const {
    Frame& frame = now.frame;
    frame.stand = Bend(body.anatomy, now.pose);
    const auto& bones = body.anatomy.bones;
    frame.turns.resize(bones.size());
    frame.places.resize(bones.size());
    // Parents must precede their children in `bones`, because a child builds on the turn and place
    // its parent got in this pass.
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const auto& bone = bones[i];
        if (bone.parent < 0) {
            frame.turns[i] = frame.stand.turns[i];
            frame.places[i] = bone.head;
            continue;
        }
        const auto parent = std::size_t(bone.parent);
        frame.turns[i] = frame.turns[parent] * frame.stand.turns[i];
        // The offset from the parent at rest is first expressed in the parent's own axes, then
        // turned with it. The pelvis is placed by the pose instead.
        frame.places[i] = int(i) == body.pelvis
                              ? frame.stand.pelvis
                              : frame.places[parent] + frame.turns[parent] * (bones[parent].turn.Inverse() *
                                                                              (bone.head - bones[parent].head));
    }
}

Vector3 Session::SpotOn(const Frame& frame, const std::string& name) const {
    // The seat is derived from the pelvis, a little below and behind it, and doesn't tilt with it.
    if (name == "seat") return frame.places[std::size_t(body.pelvis)] + Vector3(0, -0.115F, -0.02F);
    const Spot& spot = body.SpotOf(name);
    return frame.places[std::size_t(spot.bone)] + frame.turns[std::size_t(spot.bone)] * spot.local;
}

// The result is in the fighter's coordinates. A joint wins over a machine's point of the same
// name, and a point over a spot of the body. For joints and points the numbers are an offset that
// turns with them; for spots it is added unturned.
Vector3 Session::Target(const Frame& frame, const Aim& aim) const {
    const auto own = [&](Vector3 place) { return root.turn.Inverse() * (place - root.position); };
    if (aim.place == "here") return aim.numbers;
    if (const auto joint = frame.joints.find(aim.place); joint != frame.joints.end())
        return own(joint->second * aim.numbers);
    if (const auto point = machine.points.find(aim.place); point != machine.points.end())
        return own(point->second * aim.numbers);
    return SpotOn(frame, aim.place) + aim.numbers;
}

// Finds the value the pose needs for a part to touch its target, judged by how far the current
// pose misses. It is an estimate that Solve repeats, since the whole body moves with it.
Vector3 Session::Bringing(const Reached& now, Pose::Part part, const Aim& aim) const {
    const Vector3 target = Target(now.frame, aim);
    const Vector3 by = target - SpotOn(now.frame, SideOf(part) + aim.touching);
    if (part == Pose::Hips) return now.pose[part] + by;
    const bool right = part == Pose::RightHand || part == Pose::RightFoot;
    // Adding `right` relies on each right limb directly following the left one in the enumeration.
    const auto& chain = body.limbs[std::size_t((IsHand(part) ? LeftArm : LeftLeg) + right)];
    const auto& rest = body.anatomy.bones[std::size_t(chain.end)];
    const bool folds = aim.touching == "elbow" || aim.touching == "knee";
    const Vector3 end = folds ? Folded(now.frame, chain, target) : now.frame.places[std::size_t(chain.end)] + by;
    if (!IsHand(part)) return folds ? end - rest.head : now.pose[part] + by;
    const auto trunk = std::size_t(body.chest);
    const auto& chest = body.anatomy.bones[trunk];
    // Undoes the bend of the chest, to find where the hand would be if the chest were at rest.
    const Quaternion bent = now.frame.turns[trunk] * chest.turn.Inverse();
    const Vector3 carried = chest.head + bent.Inverse() * (end - now.frame.places[trunk]);
    // A hand's value leaves out the shift of the hips unless it is planted, and is relative to the
    // bent chest as far as it is carried.
    return Lerp(end - now.pose[Pose::Hips] * (1 - now.pose[Pose::Planted].x), carried, now.pose[Pose::Carried].x);
}

// The position of a hand or foot when the elbow or knee strikes: the hand near the neck, or the heel below the seat.
Vector3 Session::Folded(const Frame& frame, const Body::Chain& chain, Vector3 target) const {
    const auto lengthOf = [&](int bone) {
        const auto& own = body.anatomy.bones[std::size_t(bone)];
        return (own.tail - own.head).Length();
    };
    const Vector3 from = frame.places[std::size_t(chain.upper)];
    // The upper bone points straight at the target, so the joint meets it only at the right
    // distance. For blows, Lunge moves the hips to make up the rest.
    const Vector3 joint = from + (target - from).Normalized() * lengthOf(chain.upper);
    const bool arm = chain.upper == body.limbs[LeftArm].upper || chain.upper == body.limbs[RightArm].upper;
    const Vector3 to = arm ? SpotOn(frame, "throat") + Vector3(0, 0.02F, 0.06F) - joint
                           : Vector3(0, -1, 0) + (from - joint).Normalized() * 0.5F;
    return joint + to.Normalized() * lengthOf(chain.lower);
}

void Session::Solve(Reached& now, float time) const {
    // Only on the first use of `now`: joints at rest and a neutral pose give the first pass
    // something to measure.
    if (now.frame.places.empty()) {
        for (const auto& [joint, rest] : machine.joints)
            now.frame.joints[joint] = {rest, {}};
        Put(now);
    }
    Move(now.frame, time, false);
    float sunk = 0;
    // Each pass corrects the misses of the last one. The pose is built anew from the courses each
    // time, so `sunk` has to add up: 0.03 and then 0.01 lower the hips by 0.04.
    for (int i = 0; i < 12; ++i) {
        Pose pose;
        for (std::size_t part = 0; part < pose.parts.size(); ++part)
            pose.parts[part] = exercise.courses[part].At(time, exercise.round, [&](const Aim& aim) {
                return aim.Touches() ? Bringing(now, Pose::Part(part), aim) : aim.numbers;
            });
        for (const Pose::Part part : limbs)
            pose[Pose::Hips] += exercise.courses[part].At(time, exercise.round, [&](const Aim& aim) {
                // Shifts are found by the address of the aim, so the exercise's keys must stay in
                // place while the session is built. Blending them like the keys lets the hips move
                // in and out with the strike.
                const auto lunge = lunges.find(&aim);
                return lunge == lunges.end() ? Vector3() : lunge->second;
            });
        Breathe(pose, time);
        pose[Pose::Hips].y -= sunk;
        now.pose = pose;
        Put(now);
        sunk += Floats(now);
    }
}

// A standing fighter can't be higher than the length of the leg.
float Session::Floats(const Reached& now) const {
    float height = 0;
    for (const bool right : {false, true}) {
        const float limp = right ? now.pose[Pose::Limp].y : now.pose[Pose::Limp].x;
        const float wanted = now.pose[right ? Pose::RightFoot : Pose::LeftFoot].y;
        // Only feet meant to be on the floor count, and not limp ones. If toes that rest at 0.02
        // are found at 0.05 with 0 wanted, the hips must sink by 0.03. The result is never
        // negative, so the hips are not raised.
        if (limp > 0.3F || std::abs(wanted) > 0.012F) continue;
        const auto toes = std::size_t(body.anatomy.Find(right ? "RightToes" : "LeftToes"));
        height = std::max(height, now.frame.places[toes].y - body.anatomy.bones[toes].head.y - wanted);
    }
    return height;
}

// Moves the hips when an arm or leg would miss the target or go through it.
void Session::Lunge() {
    for (const Pose::Part part : limbs)
        for (const Course::Key& key : exercise.courses[part].Keys()) {
            if (!key.blow) continue;
            Reached now;
            for (int i = 0; i < 8; ++i) {
                Solve(now, key.time);
                const Vector3 missing = Target(now.frame, key.aim) - SpotOn(now.frame, SideOf(part) + key.aim.touching);
                // Only the horizontal miss is closed. Taking 0.7 of it avoids overshooting, as the
                // limb is fitted again too; the hips alone would reduce 0.1 to 0.03 and then
                // 0.009.
                lunges[&key.aim] += Vector3(missing.x, 0, missing.z) * 0.7F;
            }
        }
}

// Breathing lifts the chest and shoulders, and the weight always shifts a little.
void Session::Breathe(Pose& pose, float time) const {
    // Breaths are a whole number, and the phase is only multiplied by whole numbers, so the
    // session ends as it began. At effort 0.3 and 4 s, 0.4 breaths per second make 1.6, rounded to
    // 2.
    const int breaths = std::max(1, int(std::lround(length * Lerp(0.25F, 0.75F, exercise.effort))));
    const float phase = fullTurn * time / length;
    const float breath = std::sin(phase * float(breaths));
    pose[Pose::Back].x -= breath * Lerp(1.2F, 2.6F, exercise.effort);
    pose[Pose::Shoulders] += Vector3(1, 1, 0) * (breath * Lerp(0.8F, 3.5F, exercise.effort));
    pose[Pose::Head].x -= breath * 1.2F;
    pose[Pose::Spine] +=
        Vector3(std::sin(phase + 1), std::sin(phase * 2 + 2), std::sin(phase)) * Lerp(0.5F, 1.6F, exercise.effort);
    pose[Pose::Head] += Vector3(std::sin(phase + 3), 2 * std::sin(phase + 4), std::sin(phase * 2));
}

void Session::Check() {
    const auto count = frames.size() - 1;
    for (const Pose::Part part : {Pose::Hips, Pose::LeftHand, Pose::RightHand, Pose::LeftFoot, Pose::RightFoot})
        for (const Course::Key& key : exercise.courses[part].Keys()) {
            if (!key.aim.Touches()) continue;
            // The frame nearest to the key; the remainder takes a key at the very end back to
            // frame 0.
            const Frame& frame = frames[std::size_t(std::lround(key.time * rate)) % count];
            const float missed = (Target(frame, key.aim) - SpotOn(frame, SideOf(part) + key.aim.touching)).Length();
            if (missed <= worst.missed) continue;
            worst.missed = missed;
            std::ostringstream what;
            what << Pose::NameOf(part) << " at " << key.time;
            worst.what = what.str();
        }
    for (std::size_t i = 0; i < count; ++i) {
        for (const Vector3 place : frames[i].places) {
            const Vector3 there = root * place;
            worst.outside = std::max(
                {worst.outside, std::abs(there.x) - machine.size.x / 2, std::abs(there.z) - machine.size.y / 2});
        }
        for (const Limb leg : {LeftLeg, RightLeg}) {
            const auto toes = std::size_t(body.anatomy.Find(leg == RightLeg ? "RightToes" : "LeftToes"));
            const Vector3 here = frames[i].places[toes];
            const Vector3 there = frames[i + 1].places[toes];
            // Toes this low in both frames count as standing, and their horizontal movement per
            // frame times the rate is the sliding speed.
            if (std::max(here.y, there.y) > 0.035F) continue;
            worst.slid = std::max(worst.slid, std::hypot(there.x - here.x, there.z - here.z) * rate);
        }
        for (const auto& chain : body.limbs) {
            // Wraps around, so that the seam of the loop is checked as well.
            const auto at = [&](std::size_t frame) { return frames[frame % count].places[std::size_t(chain.end)]; };
            // The change between two successive steps, as a speed. Steady movement gives 0; places
            // 0, 0.1 and 0.1 give 0.1 * 30 = 3.
            worst.jump = std::max(worst.jump, (at(i) + at(i + 2) - at(i + 1) * 2).Length() * rate);
        }
    }
}

}
