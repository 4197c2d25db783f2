#pragma once

#include "tools/fighters/Pose.h"

#include <functional>
#include <string>
#include <vector>

namespace tolvex {

// What a part of a pose is set to: numbers, or a place that a spot of the body touches, and so far beside it.
struct Aim {
    Vector3 numbers;
    std::string touching; // "palm", "fist", "sole" …
    std::string place;    // a point or joint of the machine, or a spot of his own body

    bool Touches() const { return !touching.empty(); }
};

// One part of a pose during a round that begins anew where it ends. It flows from key to key, rests where it turns round,
// and meets a blow at full speed.
class Course {
public:
    struct Key {
        float time = 0;
        Aim aim;
        bool blow = false;
        bool even = false; // goes on to the next key with the same speed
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
