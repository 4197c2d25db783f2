// How the parts of a machine move with the training fighter.
#include "tools/training/Session.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace tolvex {

namespace {

// Word 0 is the verb, so parameters start at 1. A word that doesn't begin with a number makes
// `std::stof` throw.
float Number(const Exercise::Mover& mover, std::size_t word) {
    if (word >= mover.words.size()) throw std::runtime_error(mover.part + " needs a number");
    return std::stof(mover.words[word]);
}

// The rotation from one direction to another.
Quaternion Between(Vector3 from, Vector3 to) {
    // The length of the cross product is the sine of the angle and the dot product its cosine.
    // With almost no sine there is no usable axis to divide by.
    const Vector3 axis = Cross(from.Normalized(), to.Normalized());
    const float sine = axis.Length();
    if (sine < 1e-5F) return {};
    return Quaternion::FromAxis(axis * (1 / sine),
                                std::atan2(sine, Dot(from.Normalized(), to.Normalized())) * 180 / Pi);
}

// The fraction of the loop that has passed. `floor` also wraps negative times: -0.5 s in a loop of
// 2 s gives 0.75.
float Share(float time, float round) {
    return time / round - std::floor(time / round);
}

}

// The empty name serves movers that have rotations by time instead of a verb. The flag marks rules
// that read the finished pose, such as the place of the palms, and so have to wait until the
// fighter is solved.
const std::array<Session::Verb, 11> Session::verbs{{{"", &Session::Rocks, false},
                                                    {"swings", &Session::Swings, false},
                                                    {"rebounds", &Session::Rebounds, false},
                                                    {"turns", &Session::Turns, false},
                                                    {"rides", &Session::Rides, false},
                                                    {"runs", &Session::Runs, false},
                                                    {"follows", &Session::Follows, true},
                                                    {"slides", &Session::Slides, true},
                                                    {"gripped", &Session::Gripped, true},
                                                    {"swung", &Session::Swung, true},
                                                    {"spins", &Session::Spins, true}}};

// Runs twice for each frame: Solve calls it with `held` false before fitting the pose, so that
// hands can aim at moving parts, and the constructor with `held` true afterwards. Ropes are left
// to MoveRope, which needs all frames. Movers run in the order of the exercise, and a later one
// can read the joints set by earlier ones.
void Session::Move(Frame& frame, float time, bool held) const {
    for (const Exercise::Mover& mover : exercise.movers) {
        if (machine.ropes.contains(mover.part)) continue;
        if (!machine.joints.contains(mover.part)) throw std::runtime_error("the machine has no joint " + mover.part);
        const auto verb = std::ranges::find(verbs, mover.words.empty() ? "" : mover.words[0], &Verb::name);
        if (verb == verbs.end())
            throw std::runtime_error("unknown verb " + mover.words[0] + " for the part " + mover.part);
        if (verb->held == held) frame.joints[mover.part] = (this->*verb->rule)(mover, frame, time);
    }
}

Place Session::Rocks(const Exercise::Mover& mover, const Frame&, float time) const {
    const Vector3 angles = mover.turns.At(time, exercise.round, [](const Aim& aim) { return aim.numbers; });
    return {machine.joints.at(mover.part), Quaternion::FromEuler(angles)};
}

// A hanging object swings after each hit, and the swings of earlier hits are added.
Place Session::Swings(const Exercise::Mover& mover, const Frame&, float time) const {
    // Word 1 is the period in seconds, word 2 scales the angles. After one period the swing has
    // faded to exp(-0.9), about 0.41.
    const float period = Number(mover, 1);
    Vector3 angles;
    for (const Exercise::Blow& blow : exercise.blows) {
        if (blow.place != mover.part) continue;
        // Goes back through earlier loops, so that the end of the loop flows into its start. With
        // a loop of 2 s, a blow at 1.5 and the time 0.5, the hits were 1, 3, 5 and so on up to 23
        // s ago. Both sines are zero at the hit, so a new one causes no jump.
        for (int before = 0; before < 12; ++before) {
            const float since = exercise.round * (Share(time - blow.time, exercise.round) + float(before));
            const float swing = std::exp(-since / period * 0.9F) * std::sin(2 * Pi * since / period);
            // The impact also shakes it for a moment.
            const float shake = 0.22F * std::exp(-since * 11) * std::sin(2 * Pi * since * 7);
            angles += Vector3(-blow.push.z, -blow.push.y, blow.push.x) * (Number(mover, 2) * (swing + shake));
        }
    }
    // The push is given in the fighter's directions; turning by the root and back expresses the
    // rotation in the machine's axes.
    return {machine.joints.at(mover.part), root.turn * Quaternion::FromEuler(angles) * root.turn.Inverse()};
}

// The ball hits the board three times between two strikes: back, front and back again.
Place Session::Rebounds(const Exercise::Mover& mover, const Frame&, float time) const {
    if (exercise.blows.empty()) throw std::runtime_error("nothing hits " + mover.part);
    const float now = exercise.round * Share(time, exercise.round);
    // This search needs the blows sorted by time. Before the first blow or after the last, the
    // neighbor comes from the adjacent loop: with blows at 0.5 and 1.5 in a loop of 2 s, the time
    // 0.2 lies between -0.5 and 0.5.
    const auto next = std::ranges::upper_bound(exercise.blows, now, {}, &Exercise::Blow::time);
    const float to = next == exercise.blows.end() ? exercise.blows.front().time + exercise.round : next->time;
    const float from =
        next == exercise.blows.begin() ? exercise.blows.back().time - exercise.round : std::prev(next)->time;
    // Three half waves fit between two strikes. The factor 1.25 with the clamp holds the ball at
    // its farthest angle for a moment, as it rests against the board.
    const float swing = std::clamp(1.25F * std::sin(3 * Pi * (now - from) / (to - from)), -1.F, 1.F);
    return {machine.joints.at(mover.part), Quaternion::FromAxis({1, 0, 0}, -Number(mover, 1) * swing)};
}

Place Session::Turns(const Exercise::Mover& mover, const Frame&, float time) const {
    // Word 1 is the number of turns in one loop. It has to be whole, or the part jumps when the
    // loop starts again.
    return {machine.joints.at(mover.part),
            Quaternion::FromAxis({1, 0, 0}, 360 * Share(time, exercise.round) * Number(mover, 1))};
}

Place Session::Rides(const Exercise::Mover& mover, const Frame& frame, float) const {
    // The carrier must come earlier in the list of movers, or its joint still has the place from
    // before this pass. The rider keeps its distance at rest, turned along with the carrier, but
    // doesn't turn itself.
    const std::string& carrier = mover.words.at(1);
    return {frame.joints.at(carrier) * (machine.joints.at(mover.part) - machine.joints.at(carrier)), {}};
}

// The marks on a belt: each one moves to the place of the next, so that the loop has no visible jump.
Place Session::Runs(const Exercise::Mover& mover, const Frame&, float time) const {
    const float apart = Number(mover, 2);
    // Word 1 is the speed, word 2 the distance between marks. Rounding lets a whole number of
    // marks pass in the session: 2.1 m/s for 4 s with marks 0.5 m apart gives 16.8, so 17 pass and
    // the belt really runs at 2.125 m/s.
    const float marks = std::round(Number(mover, 1) * length / apart);
    return {machine.joints.at(mover.part) - Vector3(0, 0, apart * Share(time * marks, length)), {}};
}

// Spots are in the fighter's coordinates, and the root takes them to the machine's, where joints
// are placed.
Vector3 Session::Held(const Frame& frame, const std::string& by) const {
    if (by == "hands") return root * ((SpotOn(frame, "lpalm") + SpotOn(frame, "rpalm")) * 0.5F);
    return root * SpotOn(frame, by == "hips" ? "seat" : by);
}

Place Session::Follows(const Exercise::Mover& mover, const Frame& frame, float) const {
    // A bar held in both hands tilts with the line from the left palm to the right; level hands
    // leave it unturned relative to the fighter.
    const Vector3 across = SpotOn(frame, "rpalm") - SpotOn(frame, "lpalm");
    return {Held(frame, mover.words.at(1)), Between(root.turn * Vector3(1, 0, 0), root.turn * across)};
}

Place Session::Slides(const Exercise::Mover& mover, const Frame& frame, float) const {
    // Only z follows the hand, as on a rail; x and y stay at rest.
    const Vector3 rest = machine.joints.at(mover.part);
    return {{rest.x, rest.y, Held(frame, mover.words.at(1)).z}, {}};
}

// Gripped objects lie across the palm.
Place Session::Gripped(const Exercise::Mover& mover, const Frame& frame, float) const {
    const std::string& by = mover.words.at(1);
    const std::string& axis = mover.words.at(2);
    // Word 2 names the object's own axis that is laid along the z axis of the hand's bone.
    const Vector3 rod(axis == "x" ? 1.F : 0.F, axis == "y" ? 1.F : 0.F, axis == "z" ? 1.F : 0.F);
    const Quaternion hand = frame.turns[std::size_t(body.SpotOf(by).bone)];
    return {Held(frame, by), Between(rod, root.turn * (hand * Vector3(0, 0, 1)))};
}

// In line with the arms, or hanging down during slow movements.
Place Session::Swung(const Exercise::Mover& mover, const Frame& frame, float) const {
    const Vector3 held = Held(frame, mover.words.at(1));
    const Vector3 shoulders = root * ((SpotOn(frame, "lshoulder") + SpotOn(frame, "rshoulder")) * 0.5F);
    // Word 2 blends from hanging straight down at 0 to the line from the shoulders through the
    // hands at 1. With the arms level, 0.5 gives 45 degrees.
    return {held, Slerp({}, Between({0, -1, 0}, held - shoulders), Number(mover, 2))};
}

Place Session::Spins(const Exercise::Mover& mover, const Frame& frame, float time) const {
    return {Held(frame, mover.words.at(1)), Quaternion::FromAxis({1, 0, 0}, 360 * Share(time, exercise.round))};
}

// A cord is straight. A rope hangs between the hand and its other end, and the hand sends waves along it that fade out.
void Session::MoveRope(const Exercise::Mover& mover) {
    // Runs last, since a wave needs the hand's places in earlier frames and the hand may be a
    // joint that another mover has set. Word 1 names that joint or a spot of the body.
    const bool waves = !mover.words.empty() && mover.words[0] == "waves";
    if (!waves && (mover.words.empty() || mover.words[0] != "hangs"))
        throw std::runtime_error("a rope only waves or hangs, as " + mover.part + " should");
    const std::vector<std::string>& rope = machine.ropes.at(mover.part);
    const float takes = waves ? Number(mover, 2) : 0; // seconds for a wave to reach the end
    // The last frame repeats the first, so it is left out of the mean and of the wrapping.
    const auto count = frames.size() - 1;
    std::vector<Vector3> hand;
    Vector3 mean;
    for (std::size_t i = 0; i < count; ++i) {
        const auto joint = frames[i].joints.find(mover.words.at(1));
        hand.push_back(joint == frames[i].joints.end() ? Held(frames[i], mover.words[1]) : joint->second.position);
        mean += hand.back() * (1 / float(count));
    }
    const Vector3 end = machine.joints.at(rope.back());
    for (std::size_t i = 0; i <= count; ++i) {
        std::vector<Vector3> places;
        for (std::size_t k = 0; k < rope.size(); ++k) {
            // 0 at the hand and 1 at the fixed end, so a rope needs at least two joints.
            const float along = float(k) / float(rope.size() - 1);
            // The frame in which the hand sent what arrives here now. Halfway along a rope that
            // takes 0.4 s, the delay is 6 frames: frame 10 shows frame 4, and in a loop of 60,
            // frame 2 shows frame 56.
            const float then = float(count) * Share(float(i) - along * takes * rate, float(count));
            const auto before = std::size_t(then) % count;
            const Vector3 sent = Lerp(hand[before], hand[(before + 1) % count], then - std::floor(then)) - mean;
            // Is 1 at the hand, which the rope therefore meets exactly, and 0 at the fixed end,
            // which stays still. Waves keep more of their height on the way: 0.66 in the middle
            // instead of 0.5.
            const float left = waves ? (1 - along) * (1 + 0.85F * along - 0.42F * along * along) : 1 - along;
            Vector3 place = Lerp(mean, end, along) + sent * left;
            // The rope sags most in the middle, by 0.225 of the hand's mean height, but stays
            // above the floor.
            if (waves) place.y = std::max(place.y - 0.9F * along * (1 - along) * mean.y, 0.045F);
            places.push_back(place);
        }
        // A second pass, because each joint is turned by the line between its two neighbors, and
        // the next one must be placed already. The ends use their single neighbor.
        for (std::size_t k = 0; k < rope.size(); ++k) {
            const std::size_t from = k == 0 ? 0 : k - 1;
            const std::size_t to = std::min(k + 1, rope.size() - 1);
            const Vector3 rest = machine.joints.at(rope[to]) - machine.joints.at(rope[from]);
            frames[i].joints[rope[k]] = {places[k], Between(rest, places[to] - places[from])};
        }
    }
}

}
