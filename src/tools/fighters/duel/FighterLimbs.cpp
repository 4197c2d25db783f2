/*
 * Corrects the arms and legs of an already placed skeleton by rewriting single bones in
 * now.placed. Bring puts a hand or foot at a point by solving the limb's triangle, and Swing turns
 * the middle joint around the line between the limb's two ends. Surface applies both against the
 * floor. Nothing here recomputes places from turns, so whoever changes one has to update the
 * other. Toes are taken to be the bone right after the foot.
 */
#include "tools/fighters/duel/Fighter.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

// Rotates the elbow or knee around the line from shoulder to hand, or from hip to foot, whose ends don't move.
void Fighter::Swing(Limb limb, Vector3 by) {
    const auto& chain = body->limbs[limb];
    const Vector3 from = Place(chain.upper);
    const Vector3 joint = Place(chain.lower) - from;
    const Vector3 line = (Place(chain.end) - from).Normalized();
    const Vector3 out = joint - line * Dot(joint, line);
    // Within 4 mm of the line, the joint has no clear direction to turn from.
    if (out.Length() < 0.004F) return;
    const Vector3 to = out + by - line * Dot(by, line);
    // The sign is seen along the line. With the joint 0.1 m out and a push of 0.1 m at right
    // angles, the swing is 45 degrees.
    Swing(limb, std::atan2(Dot(line, Cross(out, to)), Dot(out, to)) * degrees);
}

void Fighter::PointJoint(Limb limb) {
    // A zero direction means no wish. The factor 9 outweighs the present offset: a wish of length
    // 1 at right angles to an offset of 0.1 m gives about 89.4 degrees, so the joint almost
    // reaches it.
    if (now.outs[limb] != Vector3()) Swing(limb, Facing() * now.outs[limb] * 9);
}

void Fighter::Swing(Limb limb, float angle) {
    const auto& chain = body->limbs[limb];
    auto& [turns, places] = now.placed;
    const Vector3 from = Place(chain.upper);
    const Quaternion swing = Quaternion::FromAxis((Place(chain.end) - from).Normalized(), angle);
    // Has to be read before the joint moves, since the wrist's correction compares the old
    // direction with the new one.
    const Vector3 was = (Place(chain.end) - Place(chain.lower)).Normalized();
    places[std::size_t(chain.lower)] = from + swing * (Place(chain.lower) - from);
    for (const int bone : {chain.upper, chain.lower})
        turns[std::size_t(bone)] = swing * turns[std::size_t(bone)];
    if (limb < LeftLeg) { // keeps the wrist's angle
        const Vector3 is = (Place(chain.end) - Place(chain.lower)).Normalized();
        if (const Vector3 axis = Cross(was, is); axis.Length() > 1e-4F) {
            Quaternion& hand = turns[std::size_t(chain.end)];
            hand = Quaternion::FromAxis(axis.Normalized(), std::atan2(axis.Length(), Dot(was, is)) * degrees) * hand;
        }
        return;
    }
    // A hanging foot follows the shin.
    const float limp = Limp(limb);
    const auto foot = std::size_t(chain.end);
    // At 0 the foot keeps its turn, at 1 it turns fully with the shin.
    const Quaternion hangs = Slerp({}, swing, limp);
    places[foot + 1] = places[foot] + hangs * (places[foot + 1] - places[foot]);
    for (const std::size_t bone : {foot, foot + 1})
        turns[bone] = hangs * turns[bone]; // including the toes
}

// Keeps elbows and knees above the floor.
void Fighter::Raise(Limb limb) {
    constexpr float lowest = 0.05F;
    const auto& chain = body->limbs[limb];
    const Vector3 joint = Place(chain.lower);
    if (joint.y >= lowest) return;
    const Vector3 from = Place(chain.upper);
    const Vector3 line = (Place(chain.end) - from).Normalized();
    const Vector3 middle = from + line * Dot(joint - from, line);
    const Vector3 out = joint - middle;
    const Vector3 up = (Vector3(0, 1, 0) - line * line.y).Normalized();
    // If the limb is nearly upright, swinging hardly changes the joint's height.
    if (out.Length() < 0.01F || up.y < 0.1F) return;
    const float angle = std::atan2(Dot(line, Cross(up, out)), Dot(up, out)) * degrees;
    // The joint's height is middle.y plus out.Length() * up.y times the cosine of its angle from
    // the top. With the middle at 0.05, a radius of 0.1 and up.y at 1, 90 degrees are allowed, so
    // a joint at 120 swings back by 30. If even the top is too low, the clamp gives 0 and the
    // joint goes there.
    const float most = std::acos(std::clamp((lowest - middle.y) / (out.Length() * up.y), -1.F, 1.F)) * degrees;
    Swing(limb, std::clamp(angle, -most, most) - angle);
}

// Keeps toes above the floor.
void Fighter::Level(Limb leg, float allowed) {
    const auto foot = std::size_t(body->limbs[leg].end);
    auto& [turns, places] = now.placed;
    const auto& toes = body->anatomy.bones[foot + 1];
    const Vector3 tip =
        places[foot + 1] + turns[foot + 1] * Vector3(0, (toes.tail - toes.head).Length(), 0) - places[foot];
    const float lowest = 0.02F - allowed - places[foot].y;
    // Turning can't help a foot whose ankle is itself under the limit.
    if (tip.y >= lowest || lowest > 0) return;
    // The foot is laid flat in its own direction, or away from the knee if it stands on its tip.
    const Vector3 shin = places[foot] - Place(body->limbs[leg].lower);
    const Vector3 flat =
        (Vector3(tip.x, 0, tip.z) + Vector3(shin.x, 0, shin.z) * (0.25F * Limp(leg) * Limp(leg) * Limp(leg)))
            .Normalized();
    // With the ankle at 0.08 m, nothing allowed and 0.2 m to the tip, the sine is -0.06 / 0.2 =
    // -0.3, which puts the tip at 0.02 m.
    const float sine = std::max(lowest / tip.Length(), -1.F);
    const Vector3 lies = flat * std::sqrt(1 - sine * sine) + Vector3(0, sine, 0);
    const Vector3 axis = Cross(tip, lies);
    if (axis.Length() < 1e-5F) return;
    const Quaternion up = Quaternion::FromAxis(axis.Normalized(), std::atan2(axis.Length(), Dot(tip, lies)) * degrees);
    places[foot + 1] = places[foot] + up * (places[foot + 1] - places[foot]);
    for (const std::size_t bone : {foot, foot + 1})
        turns[bone] = up * turns[bone];
}

void Fighter::Bring(Limb limb, Vector3 target) {
    const auto& chain = body->limbs[limb];
    auto& [turns, places] = now.placed;
    const Vector3 from = Place(chain.upper);
    const Vector3 joint = Place(chain.lower);
    const Vector3 end = Place(chain.end);
    const float upper = (joint - from).Length();
    const float lower = (end - joint).Length();
    // A target out of reach is replaced by the nearest possible distance in its direction, just
    // short of fully stretched or folded, so that the triangle can be solved.
    const float far = std::clamp((target - from).Length(), std::abs(upper - lower) + 0.01F, (upper + lower) * 0.999F);
    const Vector3 line = (target - from).Normalized();
    const Vector3 out = joint - from - line * Dot(joint - from, line);
    // Law of cosines: with both bones 0.3 m long and the target 0.4 m away, the joint is 0.2 m
    // along the line and about 0.22 m beside it, on the side where it already bends.
    const float along = (upper * upper - lower * lower + far * far) / (2 * far);
    const Vector3 there =
        from + line * along + out.Normalized() * std::sqrt(std::max(upper * upper - along * along, 0.F));
    const auto between = [](Vector3 a, Vector3 b) {
        const Vector3 axis = Cross(a, b);
        return axis.Length() < 1e-6F
                   ? Quaternion()
                   : Quaternion::FromAxis(axis.Normalized(), std::atan2(axis.Length(), Dot(a, b)) * degrees);
    };
    const Vector3 tip = from + line * far;
    turns[std::size_t(chain.upper)] = between(joint - from, there - from) * turns[std::size_t(chain.upper)];
    turns[std::size_t(chain.lower)] = between(end - joint, tip - there) * turns[std::size_t(chain.lower)];
    places[std::size_t(chain.lower)] = there;
    places[std::size_t(chain.end)] = tip;
    if (limb >= LeftLeg) places[std::size_t(chain.end) + 1] += tip - end; // move the toes, too
}

// Keeps fingers above the floor.
void Fighter::Flatten(Limb arm) {
    const auto hand = std::size_t(body->limbs[arm].end);
    Quaternion& turn = now.placed.turns[hand];
    const Vector3 tip = turn * Vector3(0, 0.115F, 0);
    const float lowest = 0.045F - now.placed.places[hand].y;
    if (tip.y >= lowest || lowest > 0) return;
    const Vector3 flat = Vector3(tip.x, 0, tip.z).Normalized();
    const float sine = std::max(lowest / tip.Length(), -1.F);
    const Vector3 lies = flat * std::sqrt(1 - sine * sine) + Vector3(0, sine, 0);
    const Vector3 axis = Cross(tip, lies);
    if (axis.Length() < 1e-5F) return;
    turn = Quaternion::FromAxis(axis.Normalized(), std::atan2(axis.Length(), Dot(tip, lies)) * degrees) * turn;
}

// The end is lifted first, then the joint, and hand or foot turn last, because lifting the joint
// turns them again. What is allowed only delays the lift: at 0.02, a hand at 0.05 m stays, but one
// at 0.03 m goes up to the full 0.06 m.
void Fighter::Surface(float allowed) {
    for (std::size_t i = 0; i < LimbCount; ++i) {
        const Limb limb = Limb(i);
        const Vector3 end = Place(body->limbs[i].end);
        const float lowest = limb < LeftLeg ? 0.06F : Lerp(0.07F, 0.05F, Limp(limb));
        if (end.y < lowest - allowed) Bring(limb, {end.x, lowest, end.z});
        Raise(limb);
        if (limb >= LeftLeg)
            Level(limb, allowed);
        else
            Flatten(limb);
    }
}

}
