/*
 * Draws exercises as strips of images on one sheet and saves it. The caller's words become
 * settings, the choice of body, or parts of names that filter the exercises. For each exercise
 * left, a session computes the frames, its worst values are printed, and the columns show frames
 * picked by time. The machine's mesh and the fighter's suits meet in one cell because both are
 * drawn in the machine's space.
 */
#include "tools/training/Strips.h"

#include "tools/training/Exercise.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace tolvex {

namespace fs = std::filesystem;

namespace {

// Evenly distributed, but always shows the strikes.
float TimeOf(int column, int columns, const Exercise& exercise) {
    const float each = exercise.round / float(columns);
    const float time = each * float(column);
    // The column nearest to a strike moves to its exact time. With 8 columns and a round of 2 s, a
    // column is 0.25 s; a strike at 0.6 s is 2.4 columns in, so column 2 shows 0.6 s instead of
    // 0.5 s.
    for (const Exercise::Blow& blow : exercise.blows)
        if (std::lround(blow.time / each) == column) return blow.time;
    return time;
}

std::vector<Rows> BonesOf(const Mesh& mesh, const Session::Frame& frame) {
    std::vector<Rows> bones;
    for (std::size_t i = 0; i < mesh.bones.size(); ++i) {
        const Rows& into = mesh.intoBones[i];
        // Negating the translation gives the bone's rest position as long as the matrix does not
        // rotate.
        const Vector3 rest(-into[3], -into[7], -into[11]);
        const auto joint = frame.joints.find(mesh.bones[i]);
        const Place place = joint == frame.joints.end() ? Place{rest, {}} : joint->second;
        const Vector3 x = place.turn * Vector3(1, 0, 0);
        const Vector3 y = place.turn * Vector3(0, 1, 0);
        const Vector3 z = place.turn * Vector3(0, 0, 1);
        // Chosen so that the rest position lands on the joint: turn * rest + to = position.
        const Vector3 to = place.position - place.turn * rest;
        // The turned axes are the columns, but the matrix is stored row by row, with the
        // translation fourth in each row, as at 3, 7 and 11 above.
        bones.push_back({x.x, y.x, z.x, to.x, x.y, y.y, z.y, to.y, x.z, y.z, z.z, to.z});
    }
    return bones;
}

// Takes the bones from the fighter's space to the machine's. Rotations need just the root's turn,
// positions the whole root.
Placed InTheRoom(const Session& session, const Session::Frame& frame) {
    Placed placed;
    for (std::size_t i = 0; i < frame.turns.size(); ++i) {
        placed.turns.push_back(session.root.turn * frame.turns[i]);
        placed.places.push_back(session.root * frame.places[i]);
    }
    return placed;
}

void Report(const Exercise& exercise, const Session& session) {
    std::printf("%-32s %4.1f s, misses by %4.1f cm (%s), slides %4.2f m/s, jumps %4.2f m/s\n",
                exercise.ClipName().c_str(), double(session.length), double(session.worst.missed * 100),
                session.worst.what.c_str(), double(session.worst.slid), double(session.worst.jump));
}

}

Strips::Strips(const std::vector<std::string>& words) {
    // A word with "=" replaces a default or adds a number; std::stof throws if no number follows.
    for (const std::string& word : words)
        if (const auto equals = word.find('='); equals != std::string::npos)
            numbers[word.substr(0, equals)] = std::stof(word.substr(equals + 1));
        else if (word == "women")
            women = true;
        else
            wanted.push_back(word);
}

std::vector<Exercise> Strips::Wanted(const fs::path& training) const {
    std::vector<Exercise> exercises = ReadExercises(training);
    // Without wanted names everything stays; otherwise one matching part of the name is enough.
    std::erase_if(exercises, [&](const Exercise& exercise) {
        return !wanted.empty() && std::ranges::none_of(wanted, [&](const std::string& name) {
            return exercise.ClipName().find(name) != std::string::npos;
        });
    });
    if (exercises.empty()) throw std::runtime_error("No training has such a name.");
    return exercises;
}

void Strips::Draw(const fs::path& items, const fs::path& training, const fs::path& share,
                  const fs::path& picture) const {
    const std::vector<Exercise> exercises = Wanted(training);
    const Body body({women, 0});
    const std::vector<Suit> suits = Dress(share);
    const int columns = Number("columns");
    const int across = Number("across");
    // Rounds up: 5 exercises with 2 across need (5 + 1) / 2 = 3 rows.
    const int rows = (int(exercises.size()) + across - 1) / across;
    Sheet sheet(columns * across, rows, Number("size"), Number("size"));
    for (int strip = 0; strip < int(exercises.size()); ++strip) {
        const Exercise& exercise = exercises[std::size_t(strip)];
        // The session keeps references to the body, machine and exercise, so they must outlive it.
        const Machine machine = ReadMachine(items, exercise.machine);
        const Session session(body, machine, exercise);
        Report(exercise, session);
        const fs::path file = share / "items/Items" / (exercise.machine + std::to_string(Number("tier")) + ".mesh");
        // Without a mesh file for this tier, the fighter is drawn alone.
        const auto thing = fs::exists(file) ? Mesh::Load({"", file}) : nullptr;
        for (int column = 0; column < columns; ++column) {
            const float time = TimeOf(column, columns, exercise);
            // The remainder keeps the index valid when the time rounds past the last frame.
            const Session::Frame& frame = session.frames[std::size_t(std::lround(time * rate)) % session.frames.size()];
            const Vector3 hips = session.root * frame.places[std::size_t(body.pelvis)];
            // Strips fill a block of columns downward before the next block begins: with 3 rows
            // and 8 columns, strip 4 starts at column 8 in row 1. The view turns with the fighter
            // and follows his hips sideways, but its height stays fixed, so that rising and
            // sinking remain visible.
            sheet.Begin(strip / rows * columns + column, strip % rows,
                        {session.root.turn.ToEuler().y + numbers.at("turned"), 9,
                         Vector3(hips.x, 0.95F, hips.z) * 0.6F + Vector3(0, 0.38F, 0), numbers.at("high")});
            if (thing) sheet.Draw(*thing, BonesOf(*thing, frame));
            for (const Suit& suit : suits)
                sheet.Draw(suit, body.anatomy, InTheRoom(session, frame));
            sheet.Bar(time / exercise.round, Color(0.1F, 0.1F, 0.1F, 1));
        }
    }
    sheet.Save(picture.string());
}

std::vector<Suit> Strips::Dress(const fs::path& share) const {
    const std::string body = women ? "Woman" : "Man";
    const auto load = [&](const std::string& what) {
        // The body's name comes first, as in "WomanShorts.mesh"; an empty part loads the body
        // itself.
        return Mesh::Load({what, share / "models/Models" / (body + what + ".mesh")});
    };
    const Color white(0.92F, 0.92F, 0.92F, 1);
    const Color cloth = Color::FromBytes(36, 74, 170);
    std::vector<Suit> suits{{load(""), {Color::FromBytes(214, 160, 126), white}},
                            {load("Shorts"), {cloth, white}},
                            {load("Gloves"), {cloth, white}},
                            {load(women ? "HairPonytail" : "HairShort"), {Color(0.15F, 0.1F, 0.08F, 1)}}};
    if (women) suits.push_back({load("Top"), {cloth}});
    return suits;
}

}
