#pragma once

#include "tools/fighters/Pose.h"

#include <functional>
#include <string>
#include <vector>

namespace tolvex {

// The target of a part of a pose: numbers, or a place that a spot of the body touches, with an offset.
struct Aim {
    Vector3 numbers;
    std::string touching; // "palm", "fist", "sole" …
    std::string place;    // a point or joint of the machine, or a spot of the fighter's own body

    bool Touches() const { return !touching.empty(); }
};

// The curve of one part of a pose during a looped motion. It moves smoothly between keys, stops where the direction
// changes, and reaches a strike at full speed.
class Course {
public:
    struct Key {
        float time = 0;
        Aim aim;
        bool blow = false;
        bool even = false; // constant speed until the next key
    };
    using Look = std::function<Vector3(const Aim&)>;

    void Set(const Key& key);
    void Clear(float after, float before);
    void Slow(float times) {
        for (Key& key : keys)
            key.time *= times;
    }
    bool Empty() const { return keys.empty(); }
    const std::vector<Key>& Keys() const { return keys; }
    Vector3 At(float time, float round, const Look& look) const;

private:
    const Key& KeyAt(int index) const;
    float TimeOf(int index, float round) const;

    std::vector<Key> keys;
};

}
