#pragma once

#include "tools/furniture/Machine.h"
#include "tools/training/Course.h"

#include <array>
#include <map>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Frames per second of the clips. Keys between two frames are moved to the nearest one, so that the impact of a strike
// is visible.
inline constexpr float rate = 30;

using Aims = std::array<Aim, Pose::PartCount>;

// An exercise on a machine, or an activity without one.
struct Exercise {
    std::string name;
    std::string machine;
    std::string at = "stand"; // the fighter's point at the machine
    float round = 2;          // duration of the loop in seconds
    float effort = 0.3F;      // from rest to full effort; affects breathing and swaying
    Vector3 travel;           // distance moved in one loop
    std::array<Course, Pose::PartCount> courses;

    struct Blow {
        float time;
        std::string place;
        Vector3 push; // direction and strength
    };
    std::vector<Blow> blows;

    // The movement of a machine part: a verb with its parameters, or rotations in degrees by time.
    struct Mover {
        std::string part;
        std::vector<std::string> words;
        Course turns;
    };
    std::vector<Mover> movers;

    std::string ClipName() const { return machine + "_" + name; }
    void Slow(float times);
};

// Reads the descriptions of exercises; see docs/training.md for their format.
class ExerciseReader {
public:
    // All machines share `poses.yaml` and `acts.yaml` in the folder.
    explicit ExerciseReader(const std::filesystem::path& folder);

    std::vector<Exercise> Read(const std::filesystem::path& file);

private:
    [[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) const;
    std::vector<float> ReadNumbers(const YAML::Node& node) const;
    Aim ReadAim(const YAML::Node& node, const Aim& target) const;
    // Calls `set` for each part of the entry; `hands`, `feet` and similar keys set two parts.
    void ReadPart(const YAML::Node& key, const YAML::Node& value, const Aim& target,
                  const std::function<void(Pose::Part, const Aim&)>& set) const;
    Aims ReadPose(const YAML::Node& node, const Aim& target);
    YAML::Node Whole(const YAML::Node& node, const std::filesystem::path& path) const;
    Exercise ReadExercise(const std::string& name, const YAML::Node& node);
    Exercise::Mover ReadMover(const std::string& part, const YAML::Node& node) const;
    void AddKeys(Exercise& exercise, const YAML::Node& node, const Aims& stance, const Aim& target);
    void AddAct(Exercise& exercise, float time, const YAML::Node& wish, const Aims& stance, const Aim& target);
    void AddGait(Exercise& exercise, const YAML::Node& gait);
    void AddDrill(Exercise& exercise, const YAML::Node& drill);

    std::string file;
    YAML::Node poses, acts;
    std::array<float, Pose::PartCount> busyUntil{}; // when the last act releases a part
};

// All exercises in the folder's `machines`.
std::vector<Exercise> ReadExercises(const std::filesystem::path& training);
Machine ReadMachine(const std::filesystem::path& items, const std::string& name);

}
