/*
 * Poses one fighter for one time, with hands and feet following spots on the opponent. Take reads
 * a pose from the curves, adds pushes, breathing, gaze, grip and displacement by contacts, turns
 * it into placed bones with Put, and then corrects floor contact and single limbs. Most steps
 * measure the bones placed by the previous call, so one call is only a step towards the solution
 * and repeated calls bring both fighters closer to it. Begin has to give both fighters placed
 * bones before the first Take. Real and Moved lead back from placed bones to values of the pose.
 */
#include "tools/fighters/duel/Fighter.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

Vector3 Fighter::At(const Spot& spot) const {
    const auto bone = std::size_t(spot.bone);
    return now.placed.places[bone] + now.placed.turns[bone] * spot.local;
}

Vector3 Fighter::Real(Limb limb) const {
    const Pose& pose = now.pose;
    const int bone = body->limbs[limb].end;
    const Vector3 here = Facing().Inverse() * (Place(bone) - Root());
    const auto& bones = body->anatomy.bones;
    if (limb < LeftLeg) {
        const auto trunk = std::size_t(body->chest);
        const Quaternion chest = now.placed.turns[trunk] * bones[trunk].turn.Inverse();
        // Unless the hand is planted, its value leaves out the movement of the hips. With hips
        // lowered by 0.4, a hand at a height of 0.9 has the value 1.3.
        const Vector3 free = here - pose[Pose::Hips] * (1 - pose[Pose::Planted].x);
        // A carried hand is measured from the chest as if the chest were in its rest pose, so it
        // follows when the trunk turns.
        const Vector3 carried = bones[trunk].head + chest.Inverse() * (Place(bone) - now.placed.places[trunk]);
        return Lerp(free, carried, pose[Pose::Carried].x);
    }
    const auto& rest = bones[std::size_t(bone)];
    const bool right = limb == RightLeg;
    const Vector3 step = pose[right ? Pose::RightStep : Pose::LeftStep];
    const float limp = right ? pose[Pose::Limp].y : pose[Pose::Limp].x;
    const Vector3 sole = rest.tail - rest.head;
    const Quaternion flat = Quaternion::FromEuler({0, step.y, step.z});
    // For a standing foot, this is the displacement of the foot bone's tail, so lifting the heel
    // about that point leaves the value unchanged. For a fully limp foot, it is that of the bone's
    // head.
    return here - rest.head - (sole - flat * Quaternion::FromAxis({1, 0, 0}, step.x) * sole) * (1 - limp);
}

float Fighter::Flesh(Vector3 point) const {
    float nearest = 1e3F;
    const auto& bones = body->anatomy.bones;
    // Kept between calls to save an allocation per point. It must be per thread, because duels are
    // solved in parallel.
    static thread_local std::vector<Vector3> rest;
    rest.resize(bones.size());
    for (std::size_t i = 0; i < rest.size(); ++i)
        rest[i] = bones[i].head + bones[i].turn * (now.placed.turns[i].Inverse() * (point - now.placed.places[i]));
    for (const Solid& s : body->anatomy.body.solids)
        if (s.way == Solid::Way::Add) nearest = std::min(nearest, s.Distance(rest[std::size_t(s.bone)]));
    return nearest;
}

float Fighter::Awake(float time) const {
    // Falls during the 0.15 s after the knockout. The default time of 1e9 s is never reached, so
    // other fighters stay awake.
    return 1 - Ease((time - out) / 0.15F);
}

Vector3 Fighter::Out(Limb limb) const {
    const auto& chain = body->limbs[limb];
    const Vector3 line = (Place(chain.end) - Place(chain.upper)).Normalized();
    const Vector3 joint = Place(chain.lower) - Place(chain.upper);
    // What remains of the joint's offset after removing its part along the limb. In a nearly
    // straight limb this is tiny, and its direction becomes unstable.
    return Facing().Inverse() * (joint - line * Dot(joint, line)).Normalized();
}

void Fighter::Begin() {
    Pose pose;
    // Takes only the plain numbers of the first keys, because touched spots can't be found before
    // the bones are placed. Each curve needs at least one key.
    for (std::size_t i = 0; i < curves.size(); ++i)
        pose.parts[i] = curves[i].keys.front().value.numbers;
    Put(pose);
}

// The order matters. Read sets how firmly limbs hold, which Push, Settle, Grip and Give use.
// Settle must remember the aims before Give displaces them, or the displacement would build up
// over the passes. Land needs the bones placed by Put, and the joints come last because they are
// corrected on the final position of hands and feet.
void Fighter::Take(float time, const Fighter& other) {
    Pose pose = Read(time, other);
    Push(pose, time);
    Breathe(pose, time);
    Look(pose, other, time);
    Grip(pose, other, time);
    Settle(pose);
    Give(pose);
    Put(pose);
    Land(pose);
    for (std::size_t i = 0; i < LimbCount; ++i) {
        const Limb limb = Limb(i);
        PointJoint(limb);
        Vector3 by = Facing() * now.yield[Yield::Joints + i];
        // A zero vector means that no elbow or knee strikes. Otherwise the joint moves towards its
        // striking position instead of yielding, the more firmly the limb is held.
        if (now.joints[i] != Vector3()) by = Lerp(by, now.joints[i] - Place(body->limbs[i].lower), now.held[i]);
        if (by.Length() > 1e-3F) Swing(limb, by);
        Raise(limb);
        if (limb >= LeftLeg) Level(limb);
    }
}

// Applies blows and the swing that follows. The upper back bends more, and later than the lower back.
void Fighter::Push(Pose& pose, float time) const {
    for (const Impulse& push : impulses) {
        const float x = (time - push.start) / push.peak;
        if (x <= 0) continue;
        const int arm = push.part == Pose::LeftHand ? LeftArm : push.part == Pose::RightHand ? RightArm : -1;
        const float loose = arm < 0 ? 1 : 1 - now.held[std::size_t(arm)] * 0.85F; // hands keep what they hold
        // x * exp(1 - x) rises to exactly 1 at x = 1, the peak, and then fades slowly: 0.74 at x =
        // 2 and 0.2 at x = 4. The last factor ends the push before the clip does, at 94% of its
        // length.
        pose[push.part] += push.amount * (x * std::exp(1 - x) * loose * Ease((length * 0.94F - time) / 0.25F));
    }
    for (std::size_t i = 0; i < now.trail.size(); ++i)
        pose.parts[i] += now.trail[i];
    // The spine already includes its trail here, so the trail counts 0.3 - 0.6 = -0.3 in the back,
    // which delays it. With 10 degrees from the curve and a trail of 2, the back gets 12 * 0.3 -
    // 1.2 = 2.4 degrees.
    pose[Pose::Back] += pose[Pose::Spine] * 0.3F - now.trail[Pose::Spine] * 0.6F;
    // The elbow of a hanging arm points backwards.
    const auto chest = std::size_t(body->chest);
    const Quaternion turn = now.placed.turns[chest] * body->anatomy.bones[chest].turn.Inverse();
    for (const Limb arm : {LeftArm, RightArm}) {
        const Vector3 way = turn.Inverse() * (Place(body->limbs[arm].end) - Place(body->limbs[arm].upper)).Normalized();
        pose[arm == LeftArm ? Pose::LeftElbow : Pose::RightElbow] +=
            Vector3(-0.05F, 0.9F, -0.75F) * Ease(-way.y * 1.6F - 0.3F);
    }
}

// Reduces jitter when both hold each other's arms, especially with folded arms, whose hands turn easily.
void Fighter::Settle(Pose& pose) {
    for (std::size_t limb = 0; limb < LimbCount; ++limb) {
        const float far = (Place(body->limbs[limb].end) - Place(body->limbs[limb].upper)).Length();
        // The share of the previous aim that is kept. If a firmly held aim jumps by 10 cm, a
        // folded arm shorter than 22 cm follows by 1.5 cm per call, one longer than 34 cm by 7 cm.
        // Free limbs aren't slowed.
        const float slow = now.held[limb] * Lerp(0.85F, 0.3F, Ease((far - 0.22F) / 0.12F));
        Vector3& aim = pose[PartOf(Limb(limb))];
        // A zero vector means that there is no previous aim yet.
        if (now.aims[limb] != Vector3()) aim = Lerp(aim, now.aims[limb], slow);
        now.aims[limb] = aim;
    }
}

// Applies the displacement by obstacles.
void Fighter::Give(Pose& pose) const {
    pose[Pose::Hips] += now.yield[Yield::Hips];
    const Vector3 lean = now.yield[Yield::Lean];
    // The length of the vector is the angle. Close to zero, it has no usable direction to
    // normalize as an axis.
    if (const float degrees = lean.Length(); degrees > 0.01F)
        pose[Pose::Turn] =
            (Quaternion::FromAxis(lean.Normalized(), degrees) * Quaternion::FromEuler(pose[Pose::Turn])).ToEuler();
    for (std::size_t limb = 0; limb < LimbCount; ++limb)
        pose[PartOf(Limb(limb))] += now.yield[Yield::Ends + limb] * (1 - now.held[limb]);
}

void Fighter::Land(Pose& pose) {
    // Keeps hands and hanging feet above the floor.
    bool lifted = false;
    for (std::size_t i = 0; i < LimbCount; ++i) {
        const Limb limb = Limb(i);
        // Measured at the wrist or ankle, so a few centimetres are left for the hand or foot
        // itself. A hand at 0.02 is raised by 0.04.
        const float in = (limb < LeftLeg ? 0.06F : 0.05F) - Place(body->limbs[i].end).y;
        if (in <= 0 || (limb >= LeftLeg && Limp(limb) < 0.3F)) continue;
        pose[PartOf(limb)] = Moved(limb, {0, in, 0});
        lifted = true;
    }
    // Placed once after the loop, so all limbs are measured in the same pose.
    if (lifted) Put(pose);
    // The hips can't be higher than the standing leg is long.
    float lack = 0;
    // Only for legs that stand: not limp, with the foot meant to be on the floor and hips not
    // lowered by 0.4 or more. If the foot ends up higher than its target, the leg was too short to
    // reach it.
    for (const Limb leg : {LeftLeg, RightLeg})
        if (Limp(leg) < 0.3F && pose[PartOf(leg)].y < 0.012F && pose[Pose::Hips].y > -0.4F)
            lack = std::max(lack, Real(leg).y - pose[PartOf(leg)].y);
    if (lack < 0.002F) return;
    // A foot that is 5 cm too high lowers the hips by 6.5 cm; one call never lowers them by more
    // than 20 cm.
    pose[Pose::Hips].y -= std::min(lack * 1.3F, 0.2F);
    Put(pose);
}

Pose Fighter::Read(float time, const Fighter& other) {
    Pose pose;
    for (std::size_t i = 0; i < curves.size(); ++i) {
        // All other parts fall through to the right leg. This does no harm as long as only curves
        // of hands and feet have values that touch.
        const auto limb = i == Pose::LeftHand    ? LeftArm
                          : i == Pose::RightHand ? RightArm
                          : i == Pose::LeftFoot  ? LeftLeg
                                                 : RightLeg;
        pose.parts[i] =
            curves[i].At(time, [&](const Value& v) { return v.Touches() ? Touching(limb, v, other) : v.numbers; });
    }
    for (std::size_t limb = 0; limb < LimbCount; ++limb) {
        const Curve& curve = curves[PartOf(Limb(limb))];
        now.held[limb] = curve.Held(time);
        if (limb >= LeftLeg && now.held[limb] <= 0) { // a moving foot is off the floor
            constexpr float moment = 0.017F;
            // The speed over the floor, from positions 17 ms before and after. The foot is lifted
            // from 0.2 m/s on, by up to 4.5 cm at 0.7 m/s, and the maximum keeps a higher curve as
            // it is.
            const Vector3 way = curve.Plain(time + moment) - curve.Plain(time - moment);
            const float speed = std::hypot(way.x, way.z) / (2 * moment);
            const float limp = limb == RightLeg ? pose[Pose::Limp].y : pose[Pose::Limp].x;
            float& height = pose[PartOf(Limb(limb))].y;
            height = std::max(height, 0.045F * Ease((speed - 0.2F) / 0.5F) * (1 - limp));
        }
        const Value* value = curve.Touched(time);
        now.missing[limb] = value ? other.Touched(*value) - At(Weapon(Limb(limb), value->weapon)) : Vector3();
        // Zero marks limbs without a striking joint, which Take and Settle's callers must be able
        // to tell apart.
        now.joints[limb] = value && value->Folds() ? Joint(Limb(limb), other.Touched(*value)) : Vector3();
    }
    return pose;
}

Vector3 Fighter::Touched(const Value& value) const {
    const Spot& spot = body->SpotOf(value.place);
    const auto bone = std::size_t(spot.bone);
    // The offset is given in the axes of the rest pose, so it is first taken into the bone's own
    // axes and then turned with the bone.
    return At(spot) + now.placed.turns[bone] * (body->anatomy.bones[bone].turn.Inverse() * value.beside);
}

Vector3 Fighter::Touching(Limb limb, const Value& value, const Fighter& other) const {
    const Vector3 to = other.Touched(value);
    // Shifts the limb by the gap between weapon and target. This assumes that the hand or foot
    // keeps its rotation; if it turns, the next pass corrects the rest.
    return Moved(limb,
                 value.Folds() ? Fold(limb, to) - Place(body->limbs[limb].end) : to - At(Weapon(limb, value.weapon)));
}

Vector3 Fighter::Moved(Limb limb, Vector3 by) const {
    const Vector3 own = Facing().Inverse() * by;
    if (limb >= LeftLeg) return Real(limb) + own;
    const auto trunk = std::size_t(body->chest);
    const Quaternion chest = now.placed.turns[trunk] * body->anatomy.bones[trunk].turn.Inverse();
    // Blends the shift between the fighter's and the chest's axes by the same share as Real, so
    // that both parts of the sum fit together.
    return Real(limb) + Lerp(own, chest.Inverse() * by, now.pose[Pose::Carried].x);
}

// The position of a striking elbow or knee.
Vector3 Fighter::Joint(Limb limb, Vector3 target) const {
    const auto& chain = body->limbs[limb];
    const auto& upper = body->anatomy.bones[std::size_t(chain.upper)];
    const Vector3 from = Place(chain.upper);
    // The joint lies on the line to the target, but only as far as the upper bone is long: with a
    // bone of 0.3 and a target 0.5 away, 0.2 remains.
    return from + (target - from).Normalized() * (upper.tail - upper.head).Length();
}

// The matching position of the hand or foot: the hand at the fighter's own neck, the heel below the seat.
Vector3 Fighter::Fold(Limb limb, Vector3 target) const {
    const auto& lower = body->anatomy.bones[std::size_t(body->limbs[limb].lower)];
    const Vector3 joint = Joint(limb, target);
    const Vector3 back = (Place(body->limbs[limb].upper) - joint).Normalized();
    // Close to the ground, there is no space below the knee.
    const float room = Ease((joint.y - 0.25F) / 0.3F);
    // The hand goes towards the opposite side of the neck. A knee at 0.55 or higher lets the heel
    // hang down and slightly back; at 0.25 or lower, the shin folds straight back along the thigh.
    const Vector3 way = limb < LeftLeg
                            ? At(body->SpotOf(limb == RightArm ? "lcollar" : "rcollar")) + Vector3(0, 0.06F, 0) - joint
                            : back * (1 - 0.7F * room) - Vector3(0, room, 0) - Facing() * Vector3(0, 0, 0.25F * room);
    return joint + way.Normalized() * (lower.tail - lower.head).Length();
}

// Adds breathing and small shifts of weight. Fades out at both ends, where other animations continue.
void Fighter::Breathe(Pose& pose, float time) const {
    const float ends = Ease(std::min(time, length - time) / 0.2F) * Awake(time);
    // Full movement with hips at standing height, half with hips lowered by 0.25, none from 0.5
    // on.
    const float stands = std::clamp(1 + pose[Pose::Hips].y * 2, 0.F, 1.F);
    const auto wave = [&](float seconds, float shift) {
        return std::sin(2 * Pi * (time / seconds + seed + shift)) * ends;
    };
    pose[Pose::Hips] +=
        Vector3(0.012F * wave(1.3F, 0), -0.009F * (ends + wave(0.62F, 0.2F)), 0.009F * wave(0.9F, 0.4F)) * stands;
    const float breath = wave(1.05F, 0.1F);
    pose[Pose::Spine] += Vector3(-1.6F * breath, 1.5F * wave(1.7F, 0.3F) * stands, 0);
    pose[Pose::Shoulders] += Vector3(2.5F, 2.5F, 1.5F) * breath;
    pose[Pose::LeftHand] += Vector3(0, 0.009F * wave(0.7F, 0.2F), 0.01F * wave(0.9F, 0)) * (1 - now.held[LeftArm]);
    pose[Pose::RightHand] +=
        Vector3(0, 0.009F * wave(0.8F, 0.6F), 0.008F * wave(0.9F, 0.5F)) * (1 - now.held[RightArm]);
}

// The head follows the opponent as far as the neck allows.
void Fighter::Look(Pose& pose, const Fighter& other, float time) const {
    const Vector3 to = Facing().Inverse() * (other.At(other.body->SpotOf("throat")) - Place(body->head));
    const float flat = std::hypot(to.x, to.z);
    const float stands = Ease((pose[Pose::Hips].y + 0.6F) / 0.3F);
    // With the throat almost straight above or below the head, the yaw would jump at small
    // movements.
    if (flat < 0.12F || stands <= 0) return;
    float yaw = std::atan2(to.x, to.z) * degrees;
    const float pitch = std::clamp(-std::atan2(to.y, flat) * degrees + 6, -20.F, 40.F);
    Vector3& head = pose[Pose::Head];
    // Brings the yaw within half a turn of the head's own: with the head at 170 and a yaw of -175,
    // it becomes 185, which is 15 degrees away instead of 345.
    while (yaw < head.y - 180)
        yaw += 360;
    while (yaw > head.y + 180)
        yaw -= 360;
    const float turns = std::abs(yaw - head.y);
    // The head follows fully up to a turn of 40 degrees and gives up at 80, instead of staying
    // twisted at a limit.
    const float firmly = 0.7F * stands * Awake(time) * Ease((80 - turns) / 40) * Ease((flat - 0.12F) / 0.2F);
    head.x = Lerp(head.x, pitch, firmly * 0.6F);
    head.y = Lerp(head.y, yaw, firmly);
}

// Turns palms towards what they hold.
void Fighter::Grip(Pose& pose, const Fighter& other, float time) {
    for (const Limb arm : {LeftArm, RightArm}) {
        if (now.held[arm] <= 0) continue;
        const Value* value = curves[PartOf(arm)].Touched(time);
        if (!value || value->weapon != "palm") continue;
        const auto hand = std::size_t(body->limbs[arm].end);
        const Vector3 along = now.placed.turns[hand] * Vector3(0, 1, 0);
        const Vector3 palm = Out(Weapon(arm, "palm"));
        const Vector3 to = -other.Out(other.body->SpotOf(value->place));
        // Only rotation about the hand's long axis is possible here, so both directions are
        // flattened into the plane across it before the angle between them is taken.
        const Vector3 from = palm - along * Dot(palm, along);
        const Vector3 flat = to - along * Dot(to, along);
        // The touched surface faces almost along the hand, so no rotation about this axis would
        // bring the palm closer to it.
        if (flat.Length() < 0.25F) continue;
        const float turn = std::atan2(Dot(along, Cross(from, flat)), Dot(from, flat)) * degrees;
        const Pose::Part fist = arm == RightArm ? Pose::RightFist : Pose::LeftFist;
        // Added to the placed pose and not to the new one, because the angle was measured on the
        // placed bones. The left hand is mirrored, hence the sign.
        const float wanted = std::clamp(now.pose[fist].x + (arm == RightArm ? turn : -turn), -100.F, 110.F);
        pose[fist].x = Lerp(pose[fist].x, wanted, now.held[arm]);
    }
}

void Fighter::Put(const Pose& pose) {
    // Stored together with the bones, since Real and Moved are only right if both belong to the
    // same pose.
    now.pose = pose;
    Put(Bend(body->anatomy, pose));
}

Stand Fighter::Turned() const {
    Stand stand;
    const auto& bones = body->anatomy.bones;
    for (std::size_t i = 0; i < bones.size(); ++i) {
        // The reverse of Put for a Stand: bones without a parent are relative to the fighter's
        // facing, so both fighters' clips use their own coordinates.
        const Quaternion above = bones[i].parent < 0 ? Facing() : now.placed.turns[std::size_t(bones[i].parent)];
        stand.turns.push_back(above.Inverse() * now.placed.turns[i]);
    }
    stand.pelvis = Facing().Inverse() * (Place(body->pelvis) - Root());
    return stand;
}

void Fighter::Put(const Stand& stand) {
    const auto& bones = body->anatomy.bones;
    auto& [turns, places] = now.placed;
    turns.resize(bones.size());
    places.resize(bones.size());
    // Parents must come before their children in the list, because a child reads the rotation and
    // place of its parent from this same pass.
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const auto& own = bones[i];
        if (own.parent < 0) {
            turns[i] = Facing() * stand.turns[i];
            places[i] = Root();
            continue;
        }
        const auto p = std::size_t(own.parent);
        turns[i] = turns[p] * stand.turns[i];
        // The pelvis has its own position, which moves the whole body. Other bones keep their rest
        // offset from the parent and only turn with it, so bone lengths never change.
        places[i] = int(i) == body->pelvis
                        ? Root() + Facing() * stand.pelvis
                        : places[p] + turns[p] * (bones[p].turn.Inverse() * (own.head - bones[p].head));
    }
}

}
