/*
 * Turns the curves of a scene into its frames. Solve pins the first frame, and as a rule the last,
 * to rest poses, then goes over the others in rounds: Take poses the pair, Separate pushes them
 * apart, and the result is stored. Between rounds, Trail, Regrip, Steady and Soften change what
 * the next round starts from, so their order matters; Calm smooths the turns at the end. The
 * moments in pair are scratch space that nearly all of these overwrite, while frames holds the
 * lasting result.
 */
#include "tools/fighters/duel/Scene.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// A weighted mean with weights 1, 2, 1, brought back to length one. The signs have to be aligned
// first: with 1, -1, 1 for w the sum would be 0, and then b comes back unchanged.
Quaternion Mix(Quaternion a, Quaternion b, Quaternion c) {
    const Quaternion m{a.w + 2 * b.w + c.w, a.x + 2 * b.x + c.x, a.y + 2 * b.y + c.y, a.z + 2 * b.z + c.z};
    const float length = std::sqrt(m.w * m.w + m.x * m.x + m.y * m.y + m.z * m.z);
    return length < 0.01F ? b : Quaternion{m.w / length, m.x / length, m.y / length, m.z / length};
}

// The same turn has two signs; neighbours in time have the same.
void Align(const Stand& before, Stand& stand) {
    for (std::size_t i = 0; i < stand.turns.size(); ++i) {
        const Quaternion& p = before.turns[i];
        Quaternion& q = stand.turns[i];
        if (p.w * q.w + p.x * q.x + p.y * q.y + p.z * q.z < 0) q = {-q.w, -q.x, -q.y, -q.z};
    }
}

// Where elbow, wrist and knuckles are, or knee, ankle and toes, seen from the trunk.
std::array<Vector3, 3> Along(const Body& body, const Body::Chain& chain, const Stand& stand) {
    // A bone is taken to lie along its own y axis, so its turn alone says where its tail is.
    const auto length = [&](int bone) {
        const auto& own = body.anatomy.bones[std::size_t(bone)];
        return Vector3(0, (own.tail - own.head).Length(), 0);
    };
    const Quaternion upper = stand.turns[std::size_t(chain.upper)];
    // The turns of lower and end are relative to the bone before them, hence the products; the
    // upper one is relative to the trunk, so where the trunk is plays no part.
    const Quaternion lower = upper * stand.turns[std::size_t(chain.lower)];
    const Vector3 joint = upper * length(chain.upper);
    const Vector3 end = joint + lower * length(chain.lower);
    return {joint, end, end + lower * (stand.turns[std::size_t(chain.end)] * length(chain.end))};
}

// Whether his forearm would lie in the other's flesh, with the hand there.
bool Sinks(const Fighter& f, Limb arm, Vector3 hand, const Fighter& other) {
    // Two points are tested, at 35% and 70% of the way from elbow to hand. They may sink 0.02 and
    // 0.03 deep, so a forearm that merely rests on him does not count.
    const Vector3 elbow = f.Place(f.body->limbs[arm].lower);
    return other.Flesh(Lerp(elbow, hand, 0.35F)) < -0.02F || other.Flesh(Lerp(elbow, hand, 0.7F)) < -0.03F;
}

// His hand where it is, a little nearer to him.
Value Free(const Fighter& f, Limb arm) {
    const auto& chain = f.body->limbs[arm];
    return Value::Of(f.Moved(arm, (f.Place(chain.upper) - f.Place(chain.end)) * 0.25F));
}

// The place nearest to the one that he wants to hold, of those that his arm can reach.
Value Reachable(const Fighter& f, Limb arm, Value value, const Fighter& other) {
    // Built once, at the first call: four places in the middle and twelve on both sides, 28 in
    // all, with names such as "lwrist".
    static const std::vector<std::string> places = [] {
        std::vector<std::string> all{"chest", "belly", "back", "nape"};
        for (const char* name : {"wrist", "forearm", "upperarm", "shoulder", "ribs", "flank", "waist", "hip", "thigh",
                                 "knee", "calf", "shin"})
            for (const char* side : {"l", "r"})
                all.push_back(side + std::string(name));
        return all;
    }();
    const auto& chain = f.body->limbs[arm];
    const Vector3 shoulder = f.Place(chain.upper);
    // Worked out before the loop, because value is overwritten there with the best place so far.
    const Vector3 wanted = other.Touched(value);
    // Both the limit and the sign that nothing was found: a place half a metre or more away from
    // the wanted one is not taken, and if best is still 0.5 at the end the hand is set free.
    float best = 0.5F;
    for (const std::string& name : places) {
        const Spot& spot = other.body->SpotOf(name);
        const Vector3 way = other.At(spot) - shoulder;
        const float far = (other.At(spot) - wanted).Length();
        // The arm may be overstretched by 3%. The second test wants skin that faces the shoulder;
        // 0.3 still admits skin turned about 17 degrees past edge-on.
        const bool reaches = way.Length() < chain.length * 1.03F && Dot(way.Normalized(), other.Out(spot)) < 0.3F;
        if (far >= best || !reaches || Sinks(f, arm, other.At(spot), other)) continue;
        best = far;
        value.weapon = "palm";
        value.place = name;
        value.beside = {};
    }
    return best < 0.5F ? value : Free(f, arm);
}

}

Moment Scene::Resting(std::size_t who, const Rests& rests, const End& end) {
    Fighter& f = pair[who];
    // A swap of 1 exchanges the roles: the attacker, 0, takes rest 1 and the defender rest 0. The
    // fighter is left in that pose.
    const Rests::Rest& rest = rests.Of(end.situation, int(who) ^ end.swap);
    f.now = rest.moment;
    f.Put(rest.stand);
    return f.now;
}

// How both yield comes and goes gently.
void Scene::Soften(std::size_t who) {
    // Keeps the value from before smoothing, so that a change does not run on through later
    // frames. Yields of 0, 4, 0 give 2 in the middle; the first and last frames stay.
    Yield before = frames[0][who].yield;
    for (std::size_t i = 1; i + 1 < frames.size(); ++i) {
        const Yield here = frames[i][who].yield;
        frames[i][who].yield = Lerp(Lerp(before, frames[i + 1][who].yield, 0.5F), here, 0.5F);
        before = here;
    }
}

// All frames again and again: each time both take their places, and yield a little more to what is in their way.
void Scene::Solve(const Rests& rests, const End& from, const End& to) {
    constexpr int rounds = 16;
    // Both ends count: 2 seconds give 61 frames, 0 to 60.
    frames.resize(std::size_t(std::lround(length * Rate)) + 1);
    const std::size_t last = frames.size() - 1;
    const Frame begin{Resting(0, rests, from), Resting(1, rests, from)};
    const Frame end{Resting(0, rests, to), Resting(1, rests, to)};
    const bool open = wish.answer == "out"; // nothing follows it
    for (int round = 0; round <= rounds; ++round) {
        for (std::size_t i = 0; i <= last; ++i) {
            const float time = TimeOf(i);
            // The ends are copied from the rests and never solved, so that the next move can join
            // on. Without a follower the last frame is solved like the others.
            if (i == 0 || (i == last && !open)) {
                frames[i] = i ? end : begin;
                continue;
            }
            for (std::size_t who = 0; who < 2; ++who) {
                Moment& now = pair[who].now;
                // Later rounds go on from what this frame had reached, with its yield and trail.
                // The first has nothing stored yet and carries on from the frame before.
                if (round)
                    now = frames[i][who];
                else {
                    // Needed because the calls of Resting above left both in the pose of the end.
                    if (i == 1) now = begin[who];
                    if (time >= home && !open) now = end[who];
                    now.outs = {};
                    now.yield = Lerp(begin[who].yield, end[who].yield, Ease(time / home));
                }
            }
            // The first round starts far from the answer and gets most passes. The last gets 6 and
            // no Separate after it, so what Take places is what is stored.
            Take(Clock(time), round == 0 ? 8 : round == rounds ? 6 : 2);
            if (round < rounds) {
                Blow blow;
                // From 0.07 seconds before the hit to 0.16 after it, Separate is told which limb
                // strikes which bone.
                if (Strikes() && time > hit - 0.07F && time < hit + 0.16F)
                    blow = {limb, pair[1].body->SpotOf(place).bone};
                Separate(pair[0], pair[1], blow);
            }
            frames[i] = {pair[0].now, pair[1].now};
        }
        // Once is enough: the offsets are stored in the frames, and later rounds start from those.
        if (round == 0) Trail();
        // Grips change after rounds 2, 4, 6, 8 and 10, for good after 10, which leaves six rounds
        // to settle with the final keys.
        if (round > 0 && round <= 10 && round % 2 == 0) Regrip(round == 10);
        // After rounds 5 and 15; the second time is late enough that just the closing round
        // follows.
        if (round == rounds / 3 || round == rounds - 1) Steady();
        if (round < rounds)
            for (std::size_t who = 0; who < 2; ++who)
                Soften(who);
    }
    Calm(false);
    Calm(true);
}

// Who cannot reach what he wants to hold takes hold of what is nearest to it.
void Scene::Regrip(bool last) {
    for (std::size_t who = 0; who < 2; ++who)
        for (const Limb arm : {LeftArm, RightArm}) {
            // Changes the keys of the curve, not the frames; the next round brings the change into
            // the pose.
            Curve& curve = pair[who].curves[PartOf(arm)];
            // Also where he would lose it on the way from one key to the next.
            std::size_t worst = 0;
            // Looks for the frame in which a fully closed grip misses its place by most, and by
            // more than 0.05. A worst of 0 means there is none.
            for (std::size_t i = 3; i + 3 < frames.size() && float(i) / Rate < home; ++i)
                if (const Moment& now = frames[i][who];
                    now.held[arm] > 0.99F &&
                    now.missing[arm].Length() > std::max(0.05F, frames[worst][who].missing[arm].Length()))
                    worst = i;
            const float time = float(worst) / Rate;
            // No new key within 0.12 seconds of another, as that one is dealt with below anyway.
            const bool between = worst && std::ranges::none_of(curve.keys, [&](const Curve::Key& k) {
                                     return std::abs(k.time - time) < 0.12F;
                                 });
            // The new key repeats the hold that applies there, so that the loop below can move it
            // to a better place.
            if (const Value* value = curve.Touched(time); between && value && value->Holds())
                curve.Set(time, Value(*value));
            for (Curve::Key& key : curve.keys) {
                // Keys at the start and at home belong to the rest poses and must stay as they
                // are.
                if (!key.value.Holds() || key.time < 0.01F || key.time > home - 0.01F) continue;
                const Frame& frame = frames[std::min(std::size_t(std::lround(key.time * Rate)), frames.size() - 1)];
                // Both have to be set, since the tests below measure one body against the other.
                for (std::size_t i = 0; i < 2; ++i)
                    pair[i].now = frame[i];
                const Fighter& f = pair[who];
                // A miss of 0.07 leads to another place in the earlier calls but to a free hand in
                // the last; a miss of 0.05 still looks for a place in the last.
                if (last && f.now.missing[arm].Length() > 0.06F)
                    key.value = Free(f, arm); // he does not get hold of it
                else if (f.now.missing[arm].Length() > 0.04F ||
                         Sinks(f, arm, f.Place(f.body->limbs[arm].end), pair[1 - who]))
                    key.value = Reachable(f, arm, key.value, pair[1 - who]);
            }
        }
}

// Elbows and knees do not jump from one side to the other: their angle round the line from joint to end is smoothed.
void Scene::Steady() {
    const auto count = frames.size();
    for (std::size_t who = 0; who < 2; ++who)
        for (std::size_t limb = 0; limb < LimbCount; ++limb) {
            const auto& chain = pair[who].body->limbs[limb];
            std::vector<float> angles(count);
            std::vector<Vector3> besides(count);
            std::vector<Vector3> lines(count);
            float wasSteep = 0;
            bool wasLow = false;
            Vector3 beside; // a direction that goes along with the line without turning round it
            for (std::size_t i = 0; i < count; ++i) {
                const auto& places = frames[i][who].placed.places;
                const Vector3 from = places[std::size_t(chain.upper)];
                const Vector3 line = (places[std::size_t(chain.end)] - from).Normalized();
                const Vector3 joint = places[std::size_t(chain.lower)] - from;
                const Vector3 out = (joint - line * Dot(joint, line)).Normalized();
                // The direction of the frame before, with its part along the new line taken out.
                // Measured from it, an angle shows the joint's own swing and not the movement of
                // the limb.
                beside = i == 0 ? out : (beside - line * Dot(beside, line)).Normalized();
                besides[i] = beside;
                lines[i] = line;
                const auto between = [&](Vector3 a, Vector3 b) {
                    return std::atan2(Dot(line, Cross(a, b)), Dot(a, b)) * 180 / Pi;
                };
                const float angle = between(beside, out);
                // The short way round; near the floor, the way above it.
                const Vector3 up = (Vector3(0, 1, 0) - line * line.y).Normalized();
                const Vector3 middle = from + line * Dot(joint, line);
                const float steep = between(up, out);
                // Low means that the line lies flat enough and so near the floor that the joint
                // could not swing through beneath it.
                const bool low = up.y > 0.3F && middle.y < (joint - line * Dot(joint, line)).Length() + 0.05F;
                const float turns = low && wasLow ? steep - wasSteep : 0;
                // Adds whole circles so that angles run on. From 170 to -170 the short way gives
                // 190. Near the floor, with beside pointing up, turns is -340 and the angle stays
                // -170, so the joint passes over the top.
                angles[i] = i == 0 ? angle : angle + 360 * std::round((angles[i - 1] + turns - angle) / 360);
                wasSteep = steep;
                wasLow = low;
            }
            // Works because the angles run on: a plain mean of 170 and -170 would throw the joint
            // to the opposite side.
            for (int pass = 0; pass < 10; ++pass) {
                float before = angles[0];
                for (std::size_t i = 1; i + 1 < count; ++i) {
                    const float here = angles[i];
                    angles[i] = (before + here * 2 + angles[i + 1]) / 4;
                    before = here;
                }
            }
            for (std::size_t i = 0; i < count; ++i) {
                Moment& now = frames[i][who];
                // Kept relative to where he faces, hence the inverse. The yield of the joint
                // starts again from nothing with the new direction.
                now.outs[limb] =
                    pair[who].Facing().Inverse() * (Quaternion::FromAxis(lines[i], angles[i]) * besides[i]);
                now.yield[Yield::Joints + limb] = {};
            }
        }
}

// Where a limb still jerks, its neighbours in time are mixed into it; of feet alone when `feet` is true.
void Scene::Calm(bool feet) {
    constexpr float most = 0.055F; // metres by which its speed may change from frame to frame
    for (std::size_t who = 0; who < 2; ++who) {
        Fighter& f = pair[who];
        std::vector<Stand> stands;
        for (const Frame& frame : frames) {
            f.now = frame[who];
            stands.push_back(f.Turned());
            if (stands.size() > 1) Align(stands[stands.size() - 2], stands.back());
        }
        // Counts on the legs coming after the arms in Limb: from LeftLeg on there are just legs.
        for (int which = feet ? LeftLeg : LeftArm; which < LimbCount; ++which) {
            const auto& chain = f.body->limbs[std::size_t(which)];
            const std::vector<int> moved =
                feet ? std::vector{chain.end} : std::vector{chain.upper, chain.lower, chain.end};
            // Whether a foot stands on the floor. It overwrites f.now, which is why the moment is
            // loaded again before the write-back below.
            const auto firm = [&](std::size_t i) {
                f.now = frames[i][who];
                return which >= LeftLeg && !f.Lies() && f.Limp(Limb(which)) < 0.3F && f.Place(chain.end + 1).y < 0.04F;
            };
            std::vector<char> free(frames.size());
            for (std::size_t i = 1; i + 1 < frames.size(); ++i) {
                // The blow is meant to be abrupt, so the striking limb is left alone within 0.11
                // seconds of the hit.
                const bool strikes = who == 0 && which == limb && std::abs(float(i) / Rate - hit) < 0.11F;
                // A frame beside a standing foot is kept too. The first and last frames stay 0,
                // which is not free.
                free[i] = !strikes && !firm(i - 1) && !firm(i) && !firm(i + 1);
            }
            for (int round = 0; round < 30; ++round) {
                // All frames of a round read this copy, so the result does not depend on their
                // order.
                const std::vector<Stand> were = stands;
                bool rough = false;
                for (std::size_t i = 1; i + 1 < frames.size(); ++i) {
                    if (!free[i]) continue;
                    const auto before = Along(*f.body, chain, were[i - 1]);
                    const auto here = Along(*f.body, chain, were[i]);
                    const auto after = Along(*f.body, chain, were[i + 1]);
                    // The change of speed, taken from the worst of the three points: places 0,
                    // 0.1, 0.1 give 0.1, which is above the limit and gets mixed.
                    float jerk = 0;
                    for (std::size_t k = 0; k < here.size(); ++k)
                        jerk = std::max(jerk, (before[k] - here[k] * 2 + after[k]).Length());
                    if (jerk <= most) continue;
                    rough = true;
                    for (const int bone : moved) {
                        const auto b = std::size_t(bone);
                        stands[i].turns[b] = Mix(were[i - 1].turns[b], were[i].turns[b], were[i + 1].turns[b]);
                    }
                }
                if (!rough) break;
            }
        }
        // The first and last frames are not written, so the joins with other moves hold.
        for (std::size_t i = 1; i + 1 < frames.size(); ++i) {
            f.now = frames[i][who];
            f.Put(stands[i]);
            f.Surface(feet ? 0.035F : 0);
            frames[i][who] = f.now;
        }
    }
}

// What is soft comes a little late and swings on: first the hips, then the back, then free hands.
void Scene::Trail() {
    struct Soft {
        Pose::Part part;
        float quick, firm; // how fast it follows, and how soon it rests
        int arm;
    };
    // Each part hangs on a damped spring that follows its pose. A firm below 1 lets it swing past
    // the target before it rests.
    for (std::size_t who = 0; who < 2; ++who)
        for (const Soft& soft : {Soft{Pose::Spine, 26, 0.55F, -1},
                                 {Pose::Head, 34, 0.6F, -1},
                                 {Pose::LeftHand, 30, 0.6F, LeftArm},
                                 {Pose::RightHand, 30, 0.6F, RightArm}}) {
            // The striking arm must arrive on time.
            if (who == 0 && limb >= 0 && soft.arm == limb) continue;
            Vector3 at = frames[0][who].pose[soft.part];
            Vector3 speed;
            // Each frame is cut into six steps of 1/180 second, which keeps the stiff springs
            // stable.
            constexpr int parts = 6;
            for (std::size_t i = 1; i < frames.size(); ++i) {
                const Vector3 from = frames[i - 1][who].pose[soft.part];
                const Vector3 to = frames[i][who].pose[soft.part];
                for (int k = 1; k <= parts; ++k) {
                    const Vector3 target = Lerp(from, to, float(k) / parts);
                    speed += ((target - at) * (soft.quick * soft.quick) - speed * (2 * soft.firm * soft.quick)) *
                             (1 / Rate / parts);
                    at += speed * (1 / Rate / parts);
                }
                const float time = length * float(i) / float(frames.size() - 1);
                // Fades out over the last 0.16 seconds, so that the move ends exactly in its pose.
                float much = Ease((length - time) / 0.16F);
                // A hand that holds fully does not trail, or it would slide off its grip.
                if (soft.arm >= 0) much *= 1 - frames[i][who].held[std::size_t(soft.arm)];
                // Just the offset is stored; the pose itself stays as the curves gave it.
                frames[i][who].trail[soft.part] = (at - to) * much;
            }
        }
    Heave();
}

// Nobody's weight starts or stops within a frame, unless the floor stops him.
void Scene::Heave() {
    constexpr float most = 0.035F; // metres by which the speed of his hips may change from frame to frame
    for (std::size_t who = 0; who < 2; ++who) {
        std::vector<Vector3> path;
        for (const Frame& frame : frames)
            path.push_back(frame[who].pose[Pose::Hips]);
        // The path before smoothing, needed for the floor test and for the offsets at the end.
        const std::vector<Vector3> told = path;
        for (int round = 0; round < 40; ++round) {
            const std::vector<Vector3> were = path;
            for (std::size_t i = 1; i + 1 < path.size(); ++i) {
                const Vector3 jerk = were[i - 1] - were[i] * 2 + were[i + 1];
                // Heights of 0, 0, 0.1 give a jerk of 0.1, so the middle rises by 0.025. Hips told
                // to be at -0.78 or lower are not moved, so a landing stays hard.
                if (jerk.Length() > most && told[i].y > -0.78F) path[i] += jerk * 0.25F;
            }
        }
        // The ends of the path never move, so their offset is zero.
        for (std::size_t i = 0; i < path.size(); ++i)
            frames[i][who].trail[Pose::Hips] = path[i] - told[i];
    }
}

const Scene::Frame& Scene::At(float time) const {
    // Rounds to the nearest frame: 0.51 seconds is 15.3 and gives frame 15. Times past the end
    // give the last one. The frames must have been filled before.
    return frames[std::min(std::size_t(std::lround(time * Rate)), frames.size() - 1)];
}

}
