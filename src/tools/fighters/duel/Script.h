#pragma once

#include "tools/fighters/duel/Curve.h"

#include <map>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// One of the pairs of motions that a move needs: how the other answers, and which of its versions this is.
struct Wish {
    std::string move, answer;
    int version = 0;
    std::string from = {}; // a situation other than the move's own

    std::string Name() const {
        return move + (from.empty() ? "" : "_" + from) + "_" + answer +
               (version ? "_" + std::to_string(version + 1) : "");
    }
};

// How keys are set.
struct Way {
    float later = 0; // than the keys say
    bool mirrored = false;
    std::function<float(float)> ahead; // how far hips and feet are ahead of what the keys say, by time
};

// The file with all poses and moves.
class Script {
public:
    explicit Script(const std::string& file);

    YAML::Node root;

    // Those that are named, as `Jab`, `Jab/block` or `Jab/block/2`; all without names.
    std::vector<Wish> Wishes(const std::vector<std::string>& names) const;
    ValuePose PoseOf(const YAML::Node& node) const;
    // Sets what the keys name; `~` takes a key away.
    void Set(Curves& curves, const YAML::Node& keys, const Way& way = {}) const;

private:
    static Value Read(const YAML::Node& node);
    static Pose::Part PartOf(const YAML::Node& name);
    static Pose::Part Other(Pose::Part part); // the same on the other side
    static Value Mirrored(Pose::Part part, Value value);

    std::map<std::string, ValuePose> poses;
};

}
