#pragma once

#include "tools/training/Course.h"

#include <array>
#include <map>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Clips have so many pictures a second; what is told for a moment between two is moved to one of them, or a blow would not
// be seen to land.
inline constexpr float rate = 30;

using Aims = std::array<Aim, Pose::PartCount>;

// One way to train on a machine, or to spend time without one.
struct Way {
    std::string name;
    std::string on;           // what he trains on, if not the machine after which the file is named
    std::string at = "stand"; // the point there where he is
    float round = 2;          // seconds until it begins anew
    float effort = 0.3F;      // from rest to all he has: how he breathes and sways
    Vector3 travel;           // how far a round takes him
    std::array<Course, Pose::PartCount> courses;

    struct Blow {
        float time;
        std::string place;
        Vector3 push; // where to, and how hard
    };
    std::vector<Blow> blows;

    // How a part of the machine moves: a verb with its words, or turns in degrees by time.
    struct Mover {
        std::string part;
        std::vector<std::string> words;
        Course turns;
    };
    std::vector<Mover> movers;

    void Slow(float times);
};

// Reads ways from their descriptions; docs/training.md tells how they are written.
class Trainer {
public:
    // The folder's `poses.yaml` and `acts.yaml` are known to all machines.
    explicit Trainer(const std::filesystem::path& folder);

    std::vector<Way> Read(const std::filesystem::path& file);

private:
    [[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) const;
    std::vector<float> ReadNumbers(const YAML::Node& node) const;
    Aim ReadAim(const YAML::Node& node, const Aim& target) const;
    // Calls for each part that the entry sets; `hands`, `feet` and the like set two.
    void ReadPart(const YAML::Node& key, const YAML::Node& value, const Aim& target,
                  const std::function<void(Pose::Part, const Aim&)>& set) const;
    Aims ReadPose(const YAML::Node& node, const Aim& target);
    YAML::Node Whole(const YAML::Node& node, const std::filesystem::path& path) const;
    Way ReadWay(const std::string& name, const YAML::Node& node);
    Way::Mover ReadMover(const std::string& part, const YAML::Node& node) const;
    void AddKeys(Way& way, const YAML::Node& node, const Aims& stance, const Aim& target);
    void AddAct(Way& way, float time, const YAML::Node& wish, const Aims& stance, const Aim& target);
    void AddGait(Way& way, const YAML::Node& gait);
    void AddDrill(Way& way, const YAML::Node& drill);

    std::string file;
    YAML::Node poses, acts;
    std::array<float, Pose::PartCount> busyUntil{}; // when the last act lets go of a part
};

}
