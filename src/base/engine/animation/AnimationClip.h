#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace YAML {
class Node;
}

namespace tolvex {

// An animation: positions and component values over time, and method calls. See docs/animation.md for the format.
class AnimationClip {
public:
    // .clip files are written by hand, .motion files by the tool that builds the fighters.
    static constexpr std::string_view FileEndings = ".clip .motion";
    static std::shared_ptr<AnimationClip> Load(const ResourceFile& file);
    // Throws an error with file and line.
    static std::shared_ptr<AnimationClip> Parse(const std::string& file, const YAML::Node& clip);
    static std::shared_ptr<AnimationClip> Get(std::string_view path) {
        return Resources::Get().Load<AnimationClip>(path);
    }

    // Angles are rotations around x, y and z in degrees, and allow turns of more than 180 degrees.
    enum class Property : std::uint8_t { Position, Rotation, Angles, Scale, Active, Field };
    enum class Curve : std::uint8_t { Smooth, Linear, Step };
    // For numbers, colours, positions and rotations (w x y z).
    using Value = std::array<float, 4>;

    struct Track {
        std::string target; // path below the animator's object, or a name at any depth; empty: the object itself
        Property property = Property::Position;
        std::string field; // for Property::Field: a field of one of the target's components
        Curve curve = Curve::Smooth;
        std::vector<float> times; // empty: the values are evenly spaced over the clip
        std::vector<Value> values;

        Value At(float time, float length) const;
    };
    // Calls a handler method on the animator's object or one of its parents.
    struct Call {
        float time = 0;
        std::string method;
        std::string argument;
    };

    std::string name;
    float length = 0; // in seconds
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Call> calls; // sorted by time
    // The distance that the body moves in one cycle, for root motion.
    Vector3 travel;

    void Save(const std::filesystem::path& file) const;
};

}
