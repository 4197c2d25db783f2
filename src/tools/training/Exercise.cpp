/*
 * Reads exercises from YAML and turns their poses, acts and times into one curve for each part of
 * a pose. `ReadExercises` goes through the files of the machines; for each exercise, `Whole` first
 * merges what `like` refers to, and `ReadExercise` then fills the courses, blows and movers. The
 * reader keeps two things between these steps: `file`, the name of the YAML file being read, which
 * serves messages and gives the default machine, and `busyUntil`, the time at which each part ends
 * its latest act. A nested read that changes `file` has to restore it.
 */
#include "tools/training/Exercise.h"
#include "tools/Yaml.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <set>
#include <sstream>
#include <utility>

namespace tolvex {

namespace {

constexpr std::array<std::tuple<std::string_view, Pose::Part, Pose::Part>, 5> pairs{
    {{"hands", Pose::LeftHand, Pose::RightHand},
     {"elbows", Pose::LeftElbow, Pose::RightElbow},
     {"fists", Pose::LeftFist, Pose::RightFist},
     {"feet", Pose::LeftFoot, Pose::RightFoot},
     {"steps", Pose::LeftStep, Pose::RightStep}}};

// Mirrors a key of the right side for the left side.
Aim Mirrored(Aim aim, Pose::Part part) {
    // `feet: 0.2 0 0.1` puts the right foot at x 0.2 and the left one at -0.2. Elbows and fists
    // match neither condition, so both sides get the same numbers.
    if (part == Pose::LeftHand || part == Pose::LeftFoot) aim.numbers.x = -aim.numbers.x;
    if (part == Pose::LeftStep) aim.numbers = {aim.numbers.x, -aim.numbers.y, -aim.numbers.z};
    return aim;
}

// `*Hand` means the left hand's point for the left side, and the right hand's for the right side.
Aim Sided(Aim aim, bool right) {
    if (aim.place.starts_with('*')) aim.place = (right ? "right" : "left") + aim.place.substr(1);
    return aim;
}

// Rounds to a whole multiple of 1 / `rate`: if `rate` were 30, 0.51 would become 0.5.
float AtPicture(float time) {
    return std::round(time * rate) / rate;
}

// Tells times from names such as `round`. A minus is accepted because acts have offsets before
// their own time. `.5` isn't recognised and has to be written `0.5`.
bool IsTime(const std::string& key) {
    return !key.empty() && (std::isdigit(static_cast<unsigned char>(key[0])) || key[0] == '-');
}

}

// Everything with a time has to be scaled together, or blows and machine would no longer match the
// body. A factor of 2 moves a key from 0.5 to 1 and doubles the round.
void Exercise::Slow(float times) {
    round *= times;
    for (Course& course : courses)
        course.Slow(times);
    for (Blow& blow : blows)
        blow.time *= times;
    for (Mover& mover : movers)
        mover.turns.Slow(times);
}

ExerciseReader::ExerciseReader(const std::filesystem::path& folder)
    : poses(LoadYaml(folder / "poses.yaml")), acts(LoadYaml(folder / "acts.yaml")) {}

// Always throws, so callers need no return after it. The line of a mark counts from 0.
void ExerciseReader::Refuse(const YAML::Node& node, const std::string& problem) const {
    throw std::runtime_error(file + ":" + std::to_string(node.Mark().line + 1) + ": " + problem);
}

std::vector<float> ExerciseReader::ReadNumbers(const YAML::Node& node) const {
    std::istringstream words(node.Scalar());
    std::vector<float> numbers;
    for (float number = 0; words >> number;)
        numbers.push_back(number);
    if (numbers.empty()) Refuse(node, "these are not numbers: " + node.Scalar());
    return numbers;
}

// Reads `0 1.2 0.3`, `fist` for the current target, or `palm bar 0.3 0 0`.
Aim ExerciseReader::ReadAim(const YAML::Node& node, const Aim& target) const {
    std::istringstream words(node.Scalar());
    Aim aim;
    std::string word;
    // Words come before the numbers: first the spot that touches, then the place. A digit or a
    // minus starts the offset, which counts only with all three numbers.
    while (words >> std::ws && !words.eof() && !std::isdigit(words.peek()) && words.peek() != '-') {
        words >> word;
        (aim.touching.empty() ? aim.touching : aim.place) = word;
    }
    if (!(words >> aim.numbers.x >> aim.numbers.y >> aim.numbers.z)) {
        if (!aim.Touches()) Refuse(node, "this cannot be read: " + node.Scalar());
        aim.numbers = {};
    }
    // With the target `fist bag 0 0.1 0`, the aim `fist 0.05 0 0` becomes a fist on `bag` with the
    // offset 0.05 0.1 0.
    if (aim.Touches() && aim.place.empty()) {
        if (target.place.empty()) Refuse(node, "there is no target");
        aim.place = target.place;
        aim.numbers += target.numbers;
    }
    return aim;
}

void ExerciseReader::ReadPart(const YAML::Node& key, const YAML::Node& value, const Aim& target,
                              const std::function<void(Pose::Part, const Aim&)>& set) const {
    const std::string name = key.Scalar();
    const Aim aim = ReadAim(value, target);
    // A single part takes its aim as written; only the names of pairs are mirrored and get `*`
    // replaced.
    if (const auto part = Pose::Find(name)) return set(*part, aim);
    const auto pair = std::ranges::find(pairs, name, [](const auto& known) { return std::get<0>(known); });
    if (pair == pairs.end()) Refuse(key, "a pose has no " + name);
    const auto [_, left, right] = *pair;
    set(left, Sided(Mirrored(aim, left), false));
    set(right, Sided(aim, true));
}

Aims ExerciseReader::ReadPose(const YAML::Node& node, const Aim& target) {
    if (node.IsScalar()) {
        if (!poses[node.Scalar()]) Refuse(node, "there is no pose " + node.Scalar());
        const std::string here = std::exchange(file, "poses.yaml");
        const Aims pose = ReadPose(poses[node.Scalar()], target);
        // `ReadExercise` derives the default machine from `file` after reading the stance, so the
        // name must be back by then.
        file = here;
        return pose;
    }
    // The base is read first wherever `like` stands in the map, so that the pose's own parts
    // overwrite it.
    Aims pose = node["like"] ? ReadPose(node["like"], target) : Aims();
    for (const auto& entry : node)
        if (entry.first.Scalar() != "like")
            ReadPart(entry.first, entry.second, target, [&](Pose::Part part, const Aim& aim) { pose[part] = aim; });
    return pose;
}

std::vector<Exercise> ExerciseReader::Read(const std::filesystem::path& path) {
    file = path.filename().string();
    std::vector<Exercise> exercises;
    const YAML::Node all = LoadYaml(path);
    for (const auto& entry : all)
        exercises.push_back(ReadExercise(entry.first.Scalar(), Whole(entry.second, path)));
    return exercises;
}

// `like: Boxing` copies the settings of another exercise, `like: HeavyBag/Boxing` those from another machine.
YAML::Node ExerciseReader::Whole(const YAML::Node& node, const std::filesystem::path& path) const {
    if (!node["like"]) return node;
    const std::filesystem::path wish = node["like"].Scalar();
    const auto from = wish.has_parent_path() ? path.parent_path() / (wish.parent_path().string() + ".yaml") : path;
    const YAML::Node other = LoadYaml(from)[wish.filename().string()];
    if (!other) Refuse(node["like"], "there is no exercise " + wish.string());
    // A YAML node is a handle to shared data, so without the copy the assignments below would
    // change the other exercise. They replace whole entries: an exercise with its own `moves`
    // takes over none of the other's.
    YAML::Node whole = YAML::Clone(Whole(other, from));
    for (const auto& entry : node)
        if (entry.first.Scalar() != "like") whole[entry.first.Scalar()] = entry.second;
    return whole;
}

Exercise ExerciseReader::ReadExercise(const std::string& name, const YAML::Node& node) {
    Exercise exercise;
    exercise.name = name;
    // There is no other target to fall back on, so a target in words needs both of them, such as
    // `fist bag`; a single word is refused.
    const Aim target = node["target"] ? ReadAim(node["target"], {}) : Aim();
    const Aims stance = ReadPose(node["stance"] ? node["stance"] : YAML::Node("stand"), target);
    exercise.round = AtPicture(node["round"].as<float>(exercise.round));
    exercise.effort = node["effort"].as<float>(exercise.effort);
    exercise.at = node["at"].as<std::string>(exercise.at);
    exercise.machine = node["on"].as<std::string>(std::filesystem::path(file).stem().string());
    if (node["gait"]) AddGait(exercise, node["gait"]);
    if (node["drill"]) AddDrill(exercise, node["drill"]);
    AddKeys(exercise, node, stance, target);
    // A part without keys holds the stance for the whole round, as a single key makes a course
    // constant.
    for (std::size_t part = 0; part < stance.size(); ++part)
        if (exercise.courses[part].Empty()) exercise.courses[part].Set({0, stance[part]});
    for (const auto& entry : node["moves"])
        exercise.movers.push_back(ReadMover(entry.first.Scalar(), entry.second));
    // Comes last, since it scales only what has been added by then.
    if (node["slower"]) exercise.Slow(node["slower"].as<float>());
    return exercise;
}

// Reads the entries by time: an act, the stance, or parts of a pose.
void ExerciseReader::AddKeys(Exercise& exercise, const YAML::Node& node, const Aims& stance, const Aim& target) {
    // Starts at 0 for all parts. An act that would begin before 0 therefore sets no stance at its
    // start, and the curve arrives from the preceding key of the loop instead.
    busyUntil = {};
    for (const auto& entry : node) {
        const std::string key = entry.first.Scalar();
        if (!IsTime(key)) continue;
        const float time = AtPicture(entry.first.as<float>());
        if (entry.second.IsScalar() && entry.second.Scalar() != "stance") {
            AddAct(exercise, time, entry.second, stance, target);
        } else if (entry.second.IsScalar()) {
            for (std::size_t part = 0; part < stance.size(); ++part)
                exercise.courses[part].Set({time, stance[part]});
        } else {
            for (const auto& change : entry.second)
                ReadPart(change.first, change.second, target, [&](Pose::Part part, const Aim& aim) {
                    // Here only a fist strikes; in an act, whatever touches something at offset 0
                    // does.
                    const bool strikes = aim.touching == "fist";
                    exercise.courses[part].Set({time, aim, strikes});
                    if (strikes) exercise.blows.push_back({time, aim.place, {0, 0, 0.4F}});
                });
        }
    }
}

Exercise::Mover ExerciseReader::ReadMover(const std::string& part, const YAML::Node& node) const {
    // Only one of the two gets filled: a map gives turns by time, a scalar gives words.
    Exercise::Mover mover{part, {}, {}};
    if (node.IsMap()) {
        for (const auto& turn : node)
            mover.turns.Set({turn.first.as<float>(), ReadAim(turn.second, {})});
        return mover;
    }
    std::istringstream words(node.Scalar());
    for (std::string word; words >> word;)
        mover.words.push_back(word);
    return mover;
}

// An act moves its parts out of the stance and back, unless the next act needs them earlier. An offset from the target
// may follow its name.
void ExerciseReader::AddAct(Exercise& exercise, float time, const YAML::Node& wish, const Aims& stance,
                            const Aim& target) {
    std::istringstream words(wish.Scalar());
    std::string name;
    words >> name;
    const YAML::Node act = acts[name];
    if (!act) Refuse(wish, "there is no act " + name);
    Aim aimed = target;
    if (Vector3 beside; words >> beside.x >> beside.y >> beside.z) aimed.numbers += beside;
    const std::string here = std::exchange(file, "acts.yaml");
    std::array<std::vector<Course::Key>, Pose::PartCount> keys;
    float first = 0;
    float last = 0;
    for (const auto& entry : act) {
        if (!IsTime(entry.first.Scalar())) continue;
        const auto offset = entry.first.as<float>();
        first = std::min(first, offset);
        last = std::max(last, offset);
        for (const auto& change : entry.second)
            ReadPart(change.first, change.second, aimed, [&](Pose::Part part, const Aim& aim) {
                keys[part].push_back({time + offset, aim, offset == 0 && aim.Touches()});
            });
    }
    // With the default margins, an act at 1 with offsets from -0.1 to 0.1 lasts from 1 - 0.1 -
    // 0.14 = 0.76 to 1 + 0.1 + 0.24 = 1.34. All parts that it moves share this span.
    first += time - act["before"].as<float>(0.14F);
    last += time + act["after"].as<float>(0.24F);
    for (std::size_t part = 0; part < keys.size(); ++part) {
        if (keys[part].empty()) continue;
        // If the previous act ends at 1.34 and this one begins at 1.2, the stance key at 1.34 is
        // removed, and the part moves straight from one act into the next. This expects the acts
        // in order of time.
        if (busyUntil[part] > first) // continues from the previous act
            exercise.courses[part].Clear(busyUntil[part] - 1e-3F, busyUntil[part] + 1e-3F);
        else
            exercise.courses[part].Set({first, stance[part]});
        for (const Course::Key& key : keys[part])
            exercise.courses[part].Set(key);
        exercise.courses[part].Set({last, stance[part]});
        busyUntil[part] = last;
    }
    if (act["push"]) {
        const auto push = ReadNumbers(act["push"]);
        exercise.blows.push_back({time, aimed.place, {push.at(0), push.at(1), push.at(2)}});
    }
    file = here;
}

std::vector<Exercise> ReadExercises(const std::filesystem::path& training) {
    std::vector<Exercise> exercises;
    ExerciseReader reader(training);
    const std::filesystem::directory_iterator folder(training / "machines");
    // A directory is listed in no fixed order; the set sorts the paths, so that the exercises come
    // in the same order on each run.
    for (const std::filesystem::path& file : std::set<std::filesystem::path>(begin(folder), end(folder)))
        std::ranges::move(reader.Read(file), std::back_inserter(exercises));
    return exercises;
}

Machine ReadMachine(const std::filesystem::path& items, const std::string& name) {
    const std::filesystem::path file = items / "things" / (name + ".yaml");
    // An item without a file gives a default machine rather than an error, so a misspelt name
    // isn't reported here.
    return std::filesystem::exists(file) ? Machine(LoadYaml(file)) : Machine();
}

}
