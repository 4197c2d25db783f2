/*
 * Turns a blow into impulses on parts of the struck fighter, and for strong ones into new foot
 * keys. Run chooses by the bone that was hit, and each kind of reaction calls Add with amounts
 * that grow with the blow, delays after its time, and peaks. Directions are in the fighter's own
 * frame, so the same numbers serve whichever way he faces. Impulses are appended to the fighter,
 * while Step rewrites the middle of his foot curves.
 */
#include "tools/fighters/duel/Reaction.h"

#include <algorithm>

namespace tolvex {

namespace {

class Reaction {
public:
    Reaction(Fighter& f, const Spot& spot, Vector3 force, float time)
        : f(f),
          spot(spot),
          own(f.Facing().Inverse() * force),
          flat(own.x, 0, own.z),
          strength(own.Length()),
          time(time),
          lies(f.Lies()) {}

    void Run() {
        const std::string& bone = f.body->anatomy.bones[std::size_t(spot.bone)].name;
        if (spot.bone == f.body->head || spot.bone == f.body->neck)
            Head();
        else if (bone.starts_with("Spine") || spot.bone == f.body->pelvis)
            Trunk();
        else if (bone.ends_with("Thigh") || bone.ends_with("Shin") || bone.ends_with("Foot"))
            Leg(bone.starts_with("Right"));
        else
            Arm();
    }

private:
    Vector3 Torque(int hinge) const {
        const Vector3 arm = f.Facing().Inverse() * (f.At(spot) - f.Place(hinge));
        // The distance to the hinge is normalized away, so only strength and angle count: a blow
        // of 0.5 at right angles gives a torque of 0.5, and one straight through the hinge gives
        // none.
        return Cross(arm.Normalized(), own);
    }

    void Add(Pose::Part part, Vector3 amount, float delay, float peak) {
        if (lies && part == Pose::Hips) amount = amount * Vector3(0.25F, 0, 0.25F); // the floor limits the movement
        if (lies && part == Pose::Spine) amount = amount * 0.5F;
        f.impulses.push_back({part, amount, time + delay, peak});
    }

    // The head moves first, then the back, the guard opens, and the knees react last.
    void Head() {
        const Vector3 turn = Torque(f.body->neck);
        Add(Pose::Head, turn * 66, 0, 0.05F);
        // The smaller opposite impulse lets the head swing back after the first one.
        Add(Pose::Head, turn * -14, 0.16F, 0.1F);
        Add(Pose::Spine, turn * 24, 0.03F, 0.11F);
        Add(Pose::Turn, Vector3(turn.x * 8, turn.y * 22, 0), 0.05F, 0.15F);
        Add(Pose::Hips, flat * 0.1F + Vector3(0, -0.05F * strength, 0), 0.05F, 0.17F);
        Add(Pose::LeftHand, Vector3(-0.06F, -0.15F, -0.03F) * strength, 0.04F, 0.14F);
        Add(Pose::RightHand, Vector3(0.08F, -0.19F, 0.02F) * strength, 0.06F, 0.17F);
        if (strength > 0.6F) { // the legs give way for a moment
            // Counts from the threshold, so that the effect starts at zero instead of jumping. At
            // strength 1, weak is 0.4 and the hips sink by a further 0.12.
            const float weak = strength - 0.6F;
            Add(Pose::Hips, Vector3(0.05F * (flat.x > 0 ? 1 : -1), -0.3F * weak, 0), 0.14F, 0.2F);
            Add(Pose::Knees, Vector3(-30, 24, 0) * weak, 0.12F, 0.2F);
            Add(Pose::Head, Vector3(30, 0, 16) * weak, 0.24F, 0.18F);
        }
        if (strength > 0.42F) Step(0.34F * strength);
    }

    // Bends around the blow and covers the spot.
    void Trunk() {
        const Vector3 turn = Torque(f.body->pelvis);
        // The side is judged from the loin in the fighter's own frame. It decides which way the
        // back tilts and which hand goes down to cover, about three times as far as the other.
        const bool right = (f.Facing().Inverse() * (f.At(spot) - f.Place(f.body->loin))).x > 0;
        Add(Pose::Spine, Vector3(36 * strength, turn.y * 26, (right ? -16.F : 16.F) * strength), 0.01F, 0.13F);
        Add(Pose::Back, Vector3(16 * strength, 0, 0), 0, 0.1F);
        Add(Pose::Head, Vector3(26 * strength, 0, 0), 0.06F, 0.16F);
        Add(Pose::Hips, flat * 0.17F + Vector3(0, -0.07F * strength, 0), 0, 0.12F);
        Add(right ? Pose::RightHand : Pose::LeftHand, Vector3(0, -0.32F, -0.04F) * strength, 0.06F, 0.22F);
        Add(right ? Pose::LeftHand : Pose::RightHand, Vector3(0, -0.1F, -0.05F) * strength, 0.03F, 0.16F);
        if (strength > 0.55F) Step(0.26F * strength);
    }

    // The leg is pushed away, the fighter dips and pulls it back.
    void Leg(bool right) {
        const float side = right ? 1.F : -1.F;
        Add(right ? Pose::RightFoot : Pose::LeftFoot, flat * 0.18F + Vector3(0, 0.08F * strength, 0), 0, 0.1F);
        Add(Pose::Knees, right ? Vector3(0, -34 * strength, 0) : Vector3(-34 * strength, 0, 0), 0, 0.09F);
        Add(Pose::Hips, flat * 0.08F + Vector3(-0.03F * side * strength, -0.1F * strength, 0), 0.03F, 0.16F);
        Add(Pose::Turn, Vector3(0, flat.x * 16, 0), 0.02F, 0.14F);
        Add(Pose::Spine, Vector3(14, 0, side * -16) * strength, 0.04F, 0.17F);
        Add(Pose::LeftHand, Vector3(-0.08F, -0.12F, 0) * strength, 0.04F, 0.17F);
        Add(Pose::RightHand, Vector3(0.1F, -0.12F, 0) * strength, 0.05F, 0.17F);
    }

    // The guard gives way.
    void Arm() {
        // Both hands get the same push wherever the arm was hit, the right one a moment later.
        Add(Pose::LeftHand, own * 0.09F, 0, 0.06F);
        Add(Pose::RightHand, own * 0.09F, 0.01F, 0.06F);
        Add(Pose::Spine, Torque(f.body->pelvis) * 15, 0.02F, 0.1F);
        Add(Pose::Head, Torque(f.body->pelvis) * 12, 0.05F, 0.12F);
        Add(Pose::Hips, flat * 0.1F, 0.03F, 0.14F);
    }

    // Steps back with the back foot first, then the front one, and returns at the end.
    void Step(float far) {
        if (lies || flat.Length() < 1e-3F) return;
        const Vector3 way = flat.Normalized() * far;
        for (const auto foot : {Pose::RightFoot, Pose::LeftFoot}) {
            Curve& curve = f.curves[foot];
            // A foot whose last key touches something keeps its curve, as its numbers aren't a
            // plain position.
            if (curve.keys.back().value.Touches()) continue;
            const bool first = foot == Pose::RightFoot;
            const Value from = curve.keys.front().value;
            Value there = curve.keys.back().value;
            const float ends = curve.keys.back().time;
            const float begins = time + (first ? 0.07F : 0.25F);
            // Without half a second left there is no time to step out and back.
            if (begins + 0.5F > ends) continue;
            there.numbers += way;
            // Stops just before the last key, which has to survive as the place to return to.
            curve.Clear(time, ends - 0.001F);
            curve.Set(begins, from);
            curve.Set(begins + 0.2F, there);
            // With the blow at 0.5 s and the end at 1.6 s, the right foot steps from 0.57 to 0.77
            // and returns from 1.38 to 1.6; the left one steps from 0.75 to 0.95 and returns from
            // 1.18 to 1.4. When time is short, the maximum keeps the return of the left foot from
            // starting before it has landed.
            curve.Set(std::max(begins + 0.21F, ends - (first ? 0.22F : 0.42F)), there);
            if (!first) curve.Set(ends - 0.2F, curve.keys.back().value);
        }
        // The hips follow by most of the step, so that the body stays over the feet.
        f.impulses.push_back({Pose::Hips, way * 0.85F, time + 0.05F, 0.3F});
    }

    Fighter& f;
    const Spot& spot;
    // These are initialized in the order of declaration, and flat and strength are computed from
    // own, so own has to stay first.
    Vector3 own, flat;
    float strength, time;
    bool lies;
};

}

void React(Fighter& struck, const Spot& spot, Vector3 force, float time) {
    Reaction(struck, spot, force, time).Run();
}

}
