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

// A motion: where objects are and what values their components have over time, and whom it calls meanwhile.
// docs/animation.md tells how such a file is written.
class AnimationClip {
public:
    // A .clip file is written by hand, a .motion file by the tool that makes the fighters.
    static constexpr std::string_view FileEndings = ".clip .motion";
    static std::shared_ptr<AnimationClip> Load(const ResourceFile& file);
    // Throws a text that says file and line.
    static std::shared_ptr<AnimationClip> Parse(const std::string& file, const YAML::Node& clip);
    static std::shared_ptr<AnimationClip> Get(std::string_view path) {
        return Resources::Get().Load<AnimationClip>(path);
    }

    // Angles are turns round x, y and z in degrees, so that a clip can turn something more than half round.
    enum class Property : std::uint8_t { Position, Rotation, Angles, Scale, Active, Field };
    enum class Curve : std::uint8_t { Smooth, Linear, Step };
    // Numbers, colours, places and rotations (w x y z) alike.
    using Value = std::array<float, 4>;

    struct Track {
        std::string target; // a path below the animator's object, or a name at any depth; empty: the object itself
        Property property = Property::Position;
        std::string field; // of one of the target's components, when that is the property
        Curve curve = Curve::Smooth;
        std::vector<float> times; // none: the values stand evenly from the beginning to the end
        std::vector<Value> values;

        Value At(float time, float length) const;
    };
    // Calls a method that a component of the animator's object, or of one above it, describes as a handler.
    struct Call {
        float time = 0;
        std::string method;
        std::string argument;
    };

    std::string name;
    float length = 0; // in seconds
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Call> calls; // in the order of their times
    // How far the whole body goes in one run, for objects that follow their clips.
    Vector3 travel;

    void Save(const std::filesystem::path& file) const;
};

}
