/*
 * Takes abrupt changes of speed out of a finished Duel, in four separate passes over its frames.
 * Trail only needs the poses and stores offsets beside them. CalmHeads and SteadyJoints start from
 * the placed bones, so the frames must have been placed before, and they change the inputs `yield`
 * and `outs` but not the placement. CalmLimbs works on the turns of the bones and puts the result
 * back into the frames. Most of the smoothing compares a frame with the average of its neighbours
 * and leaves the first and last frame alone, so that the ends of an animation keep their poses.
 */
#include "tools/fighters/duel/Smoothing.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float frameTime = 1 / Duel::Rate;

// A part of the pose that follows its target like a spring.
struct Soft {
    // `arm` is the index of the arm that a hand belongs to, or -1 for other parts. A `firm` below
    // 1 lets the part swing slightly past its target.
    Pose::Part part;
    float quick, firm; // speed of following, and damping
    int arm = -1;
};

// The spring starts at rest on the first pose, so the first frame needs no trail. The pose itself
// stays unchanged; only the distance between spring and target is stored.
void Follow(Duel& duel, std::size_t who, const Soft& soft) {
    constexpr int parts = 6; // substeps per frame, for accuracy
    auto& frames = duel.frames;
    Vector3 at = frames[0][who].pose[soft.part];
    Vector3 speed;
    for (std::size_t i = 1; i < frames.size(); ++i) {
        const Vector3 from = frames[i - 1][who].pose[soft.part];
        const Vector3 to = frames[i][who].pose[soft.part];
        for (int k = 1; k <= parts; ++k) {
            // The target also moves within the frame, otherwise the spring would be jolted once
            // per frame.
            const Vector3 target = Lerp(from, to, float(k) / parts);
            speed += ((target - at) * (soft.quick * soft.quick) - speed * (2 * soft.firm * soft.quick)) *
                     (frameTime / parts);
            at += speed * (frameTime / parts);
        }
        const float time = duel.length * float(i) / float(frames.size() - 1);
        // The trail fades out over the last 0.16 seconds, so that the animation ends exactly in
        // its pose: 0.08 seconds before the end, Ease gets 0.5. A fully held arm has no trail,
        // because its hand must stay where it is held.
        float much = Ease((duel.length - time) / 0.16F);
        if (soft.arm >= 0) much *= 1 - frames[i][who].held[std::size_t(soft.arm)];
        frames[i][who].trail[soft.part] = (at - to) * much;
    }
}

// Rounds off a path where its speed changes by more than `most` per frame.
template<class Free>
void RoundOff(std::vector<Vector3>& path, float most, Free isFree) {
    // Each round reads from a copy, so the result doesn't depend on the direction of the loop.
    // Adding a quarter of the jerk is the same as averaging with weights 1, 2, 1: a point at 0.1
    // between two at 0 has a jerk of -0.2 and moves to 0.05. The rounds are limited, so some
    // roughness can remain.
    for (int round = 0; round < 40; ++round) {
        const std::vector<Vector3> were = path;
        for (std::size_t i = 1; i + 1 < path.size(); ++i) {
            const Vector3 jerk = were[i - 1] - were[i] * 2 + were[i + 1];
            if (jerk.Length() > most && isFree(i)) path[i] += jerk * 0.25F;
        }
    }
}

void Heave(Duel& duel, std::size_t who) {
    constexpr float most = 0.035F; // maximum change of the hips' speed per frame, in metres
    constexpr float lying = -0.78F;
    std::vector<Vector3> path;
    for (const Duel::Frame& frame : duel.frames)
        path.push_back(frame[who].pose[Pose::Hips]);
    const std::vector<Vector3> told = path;
    // Hips at or below `lying` keep their height and place. The test uses the original path, so a
    // frame can't change sides while the path is being smoothed.
    RoundOff(path, most, [&](std::size_t i) { return told[i].y > lying; });
    for (std::size_t i = 0; i < path.size(); ++i)
        duel.frames[i][who].trail[Pose::Hips] = path[i] - told[i];
}

// The angle in degrees between two directions around a line.
float Between(Vector3 line, Vector3 from, Vector3 to) {
    // Both directions must be perpendicular to the line, and the line must have length 1. The
    // lengths of the two directions cancel out. From z to x around y gives +90.
    return std::atan2(Dot(line, Cross(from, to)), Dot(from, to)) * 180 / Pi;
}

// The part of `way` that is perpendicular to `line`, which must have length 1.
Vector3 Across(Vector3 line, Vector3 way) {
    return way - line * Dot(way, line);
}

// The angle of an elbow or knee around the line from shoulder to hand, or from hip to foot, in all frames.
class JointPath {
public:
    // All frames are measured before anything is changed, since each angle builds on the frame
    // before.
    JointPath(Duel& duel, std::size_t who, std::size_t limb) : duel(duel), who(who), limb(limb) {
        for (const Duel::Frame& frame : duel.frames)
            Add(frame[who].placed.places);
    }

    void Smooth() {
        // `before` keeps the old angle of the previous frame, as the list is changed in place: 10,
        // 40, 10 becomes 10, 25, 10. Plain averages work because Add lets angles run beyond 180
        // degrees instead of jumping.
        for (int pass = 0; pass < 10; ++pass) {
            float before = turned[0].angle;
            for (std::size_t i = 1; i + 1 < turned.size(); ++i) {
                const float here = turned[i].angle;
                turned[i].angle = (before + here * 2 + turned[i + 1].angle) / 4;
                before = here;
            }
        }
    }

    void Apply() const {
        for (std::size_t i = 0; i < turned.size(); ++i) {
            Moment& now = duel.frames[i][who];
            const auto& [line, beside, angle] = turned[i];
            // Rotating the reference by the smoothed angle gives the direction of the joint, which
            // is stored relative to the fighter's facing. It takes the place of the joint's yield,
            // which is therefore reset.
            now.outs[limb] = duel.pair[who].Facing().Inverse() * (Quaternion::FromAxis(line, angle) * beside);
            now.yield[Yield::Joints + limb] = {};
        }
    }

private:
    struct Turned {
        Vector3 line;
        Vector3 beside; // a reference direction that moves with the line but doesn't rotate around it
        float angle;
    };

    void Add(const std::vector<Vector3>& places) {
        const auto& chain = duel.pair[who].body->limbs[limb];
        const Vector3 from = places[std::size_t(chain.upper)];
        const Vector3 line = (places[std::size_t(chain.end)] - from).Normalized();
        const Vector3 joint = places[std::size_t(chain.lower)] - from;
        const Vector3 out = Across(line, joint).Normalized();
        // The previous reference is carried over to the new line, so a change of the angle means
        // that the joint itself moved around the limb. The first frame uses its own joint
        // direction and starts at 0.
        const Vector3 beside = turned.empty() ? out : Across(line, turned.back().beside).Normalized();
        float angle = Between(line, beside, out);
        // Takes the shorter way around; near the floor, the way above it.
        const Vector3 up = Across(line, {0, 1, 0}).Normalized();
        const float steep = Between(line, up, out);
        // The joint circles around the line. The limb counts as low if the lowest point of that
        // circle could come near the floor and the line isn't close to vertical, where `up` would
        // mean little.
        const bool low = up.y > 0.3F && (from + line * Dot(joint, line)).y < Across(line, joint).Length() + 0.05F;
        const float turns = low && wasLow ? steep - wasSteep : 0;
        // Adds the full turns that bring the angle closest to the expected one: after 170, a
        // measured -170 becomes 190. Near the floor the expectation follows the angle from `up`,
        // which passes over the top. If `beside` equals `up`, going from 100 to -100 stays -100
        // there, while the shorter way to 260 would lead through the floor.
        if (!turned.empty()) angle += 360 * std::round((turned.back().angle + turns - angle) / 360);
        turned.push_back({line, beside, angle});
        wasSteep = steep;
        wasLow = low;
    }

    Duel& duel;
    std::size_t who, limb;
    std::vector<Turned> turned;
    float wasSteep = 0;
    bool wasLow = false;
};

Quaternion Mix(Quaternion a, Quaternion b, Quaternion c) {
    const Quaternion m{a.w + 2 * b.w + c.w, a.x + 2 * b.x + c.x, a.y + 2 * b.y + c.y, a.z + 2 * b.z + c.z};
    const float length = std::sqrt(m.w * m.w + m.x * m.x + m.y * m.y + m.z * m.z);
    // Opposite rotations can cancel out and leave nothing to normalize; the middle one is kept
    // then.
    return length < 0.01F ? b : Quaternion{m.w / length, m.x / length, m.y / length, m.z / length};
}

// A rotation has two quaternions with opposite signs; use the same sign as the previous frame.
void Align(const Stand& before, Stand& stand) {
    // Without this, averaging two nearly equal rotations of opposite sign would cancel them.
    // Frames are aligned in order, so each is compared with one that is already aligned.
    for (std::size_t i = 0; i < stand.turns.size(); ++i) {
        const Quaternion& p = before.turns[i];
        Quaternion& q = stand.turns[i];
        if (p.w * q.w + p.x * q.x + p.y * q.y + p.z * q.z < 0) q = {-q.w, -q.x, -q.y, -q.z};
    }
}

// Averages neighbouring frames of a fighter's limbs until no speed changes too abruptly.
class SpeedSmoother {
public:
    // `fighter` is the duel's own fighter, whose `now` serves as a workspace here and in the
    // methods below. It doesn't keep its earlier value.
    SpeedSmoother(Duel& duel, std::size_t who) : duel(duel), who(who), fighter(duel.pair[who]) {
        for (const Duel::Frame& frame : duel.frames) {
            fighter.now = frame[who];
            stands.push_back(fighter.Turned());
            if (stands.size() > 1) Align(stands[stands.size() - 2], stands.back());
        }
    }

    // Smooths a whole limb, or only the foot.
    void Run(Limb limb, bool footAlone) {
        const auto& chain = fighter.body->limbs[limb];
        const std::vector<int> moved =
            footAlone ? std::vector{chain.end} : std::vector{chain.upper, chain.lower, chain.end};
        // Determined once from the frames, which don't change until Apply, so all rounds agree on
        // which frames may move.
        const std::vector<char> free = FreeFrames(limb);
        constexpr int rounds = 30;
        // Stops early once no free frame is too rough. The limit matters for the foot alone,
        // because turning it can't calm the knee or ankle, whose jerk counts as well.
        for (int round = 0; round < rounds && Mix(chain, moved, free); ++round) {
        }
    }

    // Writes the smoothed turns of all limbs at once, so it has to follow the last Run.
    void Apply(float allowedInFloor) {
        for (std::size_t i = 1; i + 1 < duel.frames.size(); ++i) {
            fighter.now = duel.frames[i][who];
            fighter.Put(stands[i]);
            fighter.Surface(allowedInFloor);
            duel.frames[i][who] = fighter.now;
        }
    }

private:
    // Frames in which the limb neither strikes nor carries weight.
    std::vector<char> FreeFrames(Limb limb) {
        const auto& frames = duel.frames;
        const auto bears = [&](std::size_t i) {
            fighter.now = frames[i][who];
            // Only legs can bear weight, and they come after the arms in the order of limbs. A
            // foot counts as standing if the bone after it is less than 4 cm above the floor.
            return limb >= LeftLeg && !fighter.Lies() && fighter.Limp(limb) < 0.3F &&
                   fighter.Place(fighter.body->limbs[limb].end + 1).y < 0.04F;
        };
        std::vector<char> free(frames.size());
        for (std::size_t i = 1; i + 1 < frames.size(); ++i) {
            const bool strikes =
                who == 0 && int(limb) == duel.blow.limb && std::abs(float(i) * frameTime - duel.hit) < 0.11F;
            // The neighbours are checked too, so a step's landing and lifting stay as they are.
            // The first and last frames are never free. A blow at 0.4 seconds protects the
            // attacker's striking limb from 0.29 to 0.51.
            free[i] = !strikes && !bears(i - 1) && !bears(i) && !bears(i + 1);
        }
        return free;
    }

    // True if any frame was changed.
    bool Mix(const Body::Chain& chain, const std::vector<int>& moved, const std::vector<char>& free) {
        constexpr float most = 0.055F; // maximum change of speed per frame, in metres
        // Each round starts from a copy, so a frame is averaged with the old turns of its
        // neighbours.
        const std::vector<Stand> were = stands;
        bool rough = false;
        for (std::size_t i = 1; i + 1 < stands.size(); ++i) {
            if (!free[i]) continue;
            const auto before = Along(chain, were[i - 1]);
            const auto here = Along(chain, were[i]);
            const auto after = Along(chain, were[i + 1]);
            float jerk = 0;
            // The roughest of the three points decides for the whole limb.
            for (std::size_t k = 0; k < here.size(); ++k)
                jerk = std::max(jerk, (before[k] - here[k] * 2 + after[k]).Length());
            if (jerk <= most) continue;
            rough = true;
            for (const int bone : moved) {
                const auto b = std::size_t(bone);
                // The namespace is needed because the method of the same name hides the function.
                stands[i].turns[b] = tolvex::Mix(were[i - 1].turns[b], were[i].turns[b], were[i + 1].turns[b]);
            }
        }
        return rough;
    }

    // Positions of elbow, wrist and knuckles, or knee, ankle and toes, relative to the trunk.
    std::array<Vector3, 3> Along(const Body::Chain& chain, const Stand& stand) const {
        // Bones extend along their own y axis. The turns build on each other from the upper bone
        // down, so movement of the trunk doesn't count as roughness of the limb.
        const auto bone = [&](int index) {
            const auto& own = fighter.body->anatomy.bones[std::size_t(index)];
            return Vector3(0, (own.tail - own.head).Length(), 0);
        };
        const Quaternion upper = stand.turns[std::size_t(chain.upper)];
        const Quaternion lower = upper * stand.turns[std::size_t(chain.lower)];
        const Vector3 joint = upper * bone(chain.upper);
        const Vector3 end = joint + lower * bone(chain.lower);
        return {joint, end, end + lower * (stand.turns[std::size_t(chain.end)] * bone(chain.end))};
    }

    Duel& duel;
    std::size_t who;
    Fighter& fighter;
    std::vector<Stand> stands;
};

}

void Trail(Duel& duel) {
    for (std::size_t who = 0; who < 2; ++who) {
        // The attacker's striking hand is left out, since a trail would take it away from its
        // target. The defender's hands always trail.
        for (const Soft& soft : {Soft{Pose::Spine, 26, 0.55F},
                                 {Pose::Head, 34, 0.6F},
                                 {Pose::LeftHand, 30, 0.6F, LeftArm},
                                 {Pose::RightHand, 30, 0.6F, RightArm}})
            if (who == 1 || soft.arm < 0 || soft.arm != duel.blow.limb) Follow(duel, who, soft);
        Heave(duel, who);
    }
}

void CalmHeads(Duel& duel) {
    constexpr float near = 0.27F; // metres between the necks of heads that push each other
    // One frame with the heads this close is enough to smooth the whole duel.
    const bool meet = std::ranges::any_of(duel.frames, [&](const Duel::Frame& frame) {
        const auto head = std::size_t(duel.pair[0].body->head);
        return (frame[0].placed.places[head] - frame[1].placed.places[head]).Length() < near;
    });
    if (!meet || duel.Strikes()) return; // a blow must land where it is aimed
    // Being pushed apart can set in abruptly, so hips and lean are smoothed over time, each with
    // its own limit. All frames except the first and last may change.
    for (std::size_t who = 0; who < 2; ++who)
        for (const auto& [part, most] : {std::pair{Yield::Hips, 0.01F}, {Yield::Lean, 1.F}}) {
            std::vector<Vector3> path;
            for (const Duel::Frame& frame : duel.frames)
                path.push_back(frame[who].yield[part]);
            RoundOff(path, most, [](std::size_t) { return true; });
            for (std::size_t i = 0; i < path.size(); ++i)
                duel.frames[i][who].yield[part] = path[i];
        }
}

void SteadyJoints(Duel& duel) {
    for (std::size_t who = 0; who < 2; ++who)
        for (std::size_t limb = 0; limb < LimbCount; ++limb) {
            // Limbs can be handled one after another, because Apply doesn't touch the placed bones
            // that the next path is measured from.
            JointPath path(duel, who, limb);
            path.Smooth();
            path.Apply();
        }
}

void CalmLimbs(Duel& duel) {
    // Whole limbs come first. The second pass builds new smoothers from the frames the first has
    // written, and only turns the feet, with a larger allowance for the floor.
    for (const bool footAlone : {false, true})
        for (std::size_t who = 0; who < 2; ++who) {
            SpeedSmoother smoother(duel, who);
            for (int limb = footAlone ? LeftLeg : LeftArm; limb < LimbCount; ++limb)
                smoother.Run(Limb(limb), footAlone);
            smoother.Apply(footAlone ? 0.035F : 0);
        }
}

}
