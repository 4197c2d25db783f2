#pragma once

#include "tools/fighters/Pose.h"

#include <algorithm>
#include <functional>
#include <string>

namespace tolvex {

// From 0 to 1, gently at both ends.
inline float Ease(float t) {
    t = std::clamp(t, 0.F, 1.F);
    return t * t * (3 - 2 * t);
}

// What a part of a pose is set to: numbers, or a place on the other's flesh that a weapon touches (`fist chin`).
struct Value {
    Vector3 numbers;
    std::string weapon, place;
    Vector3 beside; // the place, in metres

    static Value Of(Vector3 numbers) { return {numbers, "", "", {}}; }
    bool Touches() const { return !place.empty(); }
    bool Holds() const { return weapon == "palm" || weapon == "arm"; }
    bool Folds() const { return weapon == "elbow" || weapon == "knee"; } // the limb, to strike with its joint
};
using ValuePose = std::array<Value, Pose::PartCount>;

// One part of a pose over time.
class Curve {
public:
    struct Key {
        float time = 0;
        Value value;
        float speed = 0;  // with which it arrives, as a multiple of the mean: 2 is a blow, 0 comes to rest
        float leaves = 0; // and with which it goes on
    };
    using Look = std::function<Vector3(const Value&)>;

    std::vector<Key> keys;

    void Set(float time, const Value& value);
    Key* Find(float time);
    // Keeps what is told for these times only.
    void Clear(float after, float before);
    Vector3 At(float time, const Look& look) const;
    Vector3 Plain(float time) const {
        return At(time, [](const Value& v) { return v.numbers; });
    }
    // How firmly it touches the other: 1 between two keys that do.
    float Held(float time) const;
    // What it touches then, or is about to.
    const Value* Touched(float time) const;

private:
    std::size_t After(float time) const;
};
using Curves = std::array<Curve, Pose::PartCount>;

void SetAll(Curves& curves, float time, const ValuePose& pose);

// Feet that change their place on the ground step there, one after the other, and stand still at all other times.
void MakeSteps(Curves& curves, float hit);

}
