/*
 * Computes each exercise for a man and for a woman, and saves the movement of the fighter and of
 * the machine as looping clips. `MakeClips` lets `Session` work out the frames, checks its largest
 * errors, and only then hands the frames to `SaveMotion` and `SaveIts`. Too large an error ends
 * the run with an exception, while clips saved before it stay in the folder. Distances are in
 * metres, as the messages multiply them by 100 to get centimetres.
 */
#include "tools/training/Clips.h"

#include "base/engine/animation/AnimationClip.h"
#include "tools/training/Exercise.h"
#include "tools/training/Session.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace fs = std::filesystem;

namespace {

// A larger error means that the described movement is impossible.
constexpr float farthest = 0.07F;

// Fighters who reach further out of the machine's cells touch those who walk by.
constexpr float farthestOutside = 0.2F;

// Clips identify bones by name; a constant track needs only one value.
void AddTrack(AnimationClip& clip, const std::string& bone, AnimationClip::Property property,
              std::vector<AnimationClip::Value> values, AnimationClip::Curve curve = AnimationClip::Curve::Linear) {
    // Compares exactly, so a tiny difference in a single frame keeps the whole track.
    if (std::ranges::all_of(values, [&](const auto& value) { return value == values[0]; })) values.resize(1);
    clip.tracks.push_back({bone, property, "", curve, {}, std::move(values)});
}

void SaveMotion(const Session& session, const Body& body, const Exercise& exercise, const fs::path& file) {
    AnimationClip clip;
    clip.length = session.length;
    clip.loops = true;
    // `travel` belongs to one round and is scaled to the whole clip: a length of 6 and a round of
    // 1.5 multiply it by 4.
    clip.travel = exercise.travel * (session.length / exercise.round);
    for (std::size_t i = 0; i < body.anatomy.bones.size(); ++i) {
        // A bone without a parent gets no rotation track, so its turn doesn't reach the clip. The
        // place of the body comes from the track of `Pelvis` below.
        if (body.anatomy.bones[i].parent < 0) continue;
        std::vector<AnimationClip::Value> values;
        for (const Session::Frame& frame : session.frames) {
            const Quaternion& q = frame.stand.turns[i];
            values.push_back({q.w, q.x, q.y, q.z});
        }
        AddTrack(clip, body.anatomy.bones[i].name, AnimationClip::Property::Rotation, std::move(values));
    }
    std::vector<AnimationClip::Value> values;
    for (const Session::Frame& frame : session.frames)
        values.push_back({frame.stand.pelvis.x, frame.stand.pelvis.y, frame.stand.pelvis.z});
    AddTrack(clip, "Pelvis", AnimationClip::Property::Position, std::move(values));
    clip.Save(file);
}

void SaveIts(const Session& session, const Machine& machine, const Exercise& exercise, const fs::path& file) {
    AnimationClip clip;
    clip.length = session.length;
    clip.loops = true;
    for (const auto& [joint, rest] : machine.joints) {
        std::vector<AnimationClip::Value> places;
        std::vector<AnimationClip::Value> turns;
        for (const Session::Frame& frame : session.frames) {
            // Each frame must hold every joint of the machine, even one that doesn't move.
            const auto& [place, turn] = frame.joints.at(joint);
            places.push_back({place.x, place.y, place.z});
            turns.push_back({turn.w, turn.x, turn.y, turn.z});
        }
        // The marks of a belt jump back without interpolation.
        const bool jumps = std::ranges::any_of(exercise.movers, [&](const Exercise::Mover& mover) {
            // `words` is empty for a mover that is described by times, as `ReadMover` then fills
            // `turns` instead.
            return mover.part == joint && !mover.words.empty() && mover.words[0] == "runs";
        });
        AddTrack(clip, joint, AnimationClip::Property::Position, std::move(places),
                 jumps ? AnimationClip::Curve::Step : AnimationClip::Curve::Linear);
        AddTrack(clip, joint, AnimationClip::Property::Rotation, std::move(turns));
    }
    clip.Save(file);
}

}

void MakeClips(const fs::path& items, const fs::path& training, const fs::path& folder) {
    // These names must match the folders used for saving below.
    for (const char* who : {"Man", "Woman", "Machine"})
        fs::create_directories(folder / who);
    const std::array bodies{Body({false, 0}), Body({true, 0})};
    for (const Exercise& exercise : ReadExercises(training)) {
        const Machine machine = ReadMachine(items, exercise.machine);
        for (const Body& body : bodies) {
            const Session session(body, machine, exercise);
            const bool woman = body.anatomy.build.woman;
            // Checked before anything of this session is saved. A miss of 0.084, for example, is
            // above the limit and is reported as 8 cm.
            if (session.worst.missed > farthest)
                throw std::runtime_error(exercise.ClipName() + ": " + session.worst.what + " is " +
                                         std::to_string(std::lround(session.worst.missed * 100)) +
                                         " cm from what it touches");
            if (session.worst.outside > farthestOutside)
                throw std::runtime_error(exercise.ClipName() + ": the fighter reaches " +
                                         std::to_string(std::lround(session.worst.outside * 100)) +
                                         " cm out of the machine's cells");
            SaveMotion(session, body, exercise, folder / (woman ? "Woman" : "Man") / (exercise.ClipName() + ".motion"));
            // Women hold things in slightly different places, so the machine needs its own clip.
            const std::string its = exercise.ClipName() + (woman ? "_Woman" : "") + ".motion";
            if (!machine.joints.empty()) SaveIts(session, machine, exercise, folder / "Machine" / its);
        }
    }
}

}
