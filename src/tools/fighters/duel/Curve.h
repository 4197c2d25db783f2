#pragma once

#include "tools/fighters/Pose.h"

#include <algorithm>
#include <functional>
#include <string>

namespace tolvex {

// A smooth transition from 0 to 1.
inline float Ease(float t) {
    t = std::clamp(t, 0.F, 1.F);
    return t * t * (3 - 2 * t);
}

// The value of a pose's part: numbers, or a spot on the opponent that a weapon touches (`fist chin`).
struct Value {
    Vector3 numbers;
    std::string weapon, place;
    Vector3 beside; // distance from the spot, in metres

    static Value Of(Vector3 numbers) { return {numbers, "", "", {}}; }
    bool Touches() const { return !place.empty(); }
    bool Holds() const { return weapon == "palm" || weapon == "arm"; }
    // Strikes with the joint, so the limb is folded.
    bool Folds() const { return weapon == "elbow" || weapon == "knee"; }
};
using ValuePose = std::array<Value, Pose::PartCount>;

// One part of a pose over time.
class Curve {
public:
    struct Key {
        float time = 0;
        Value value;
        float speed = 0;  // speed on arrival, relative to the average: 2 for a blow, 0 to stop
        float leaves = 0; // speed afterwards
    };
    using Look = std::function<Vector3(const Value&)>;

    std::vector<Key> keys;

    void Set(float time, const Value& value);
    Key* Find(float time);
    // Removes all keys between these times.
    void Clear(float after, float before);
    Vector3 At(float time, const Look& look) const;
    Vector3 Plain(float time) const {
        return At(time, [](const Value& v) { return v.numbers; });
    }
    // How firmly it touches the opponent: 1 between two keys that do.
    float Held(float time) const;
    // The value nearest in time at which it touches the opponent, or null.
    const Value* Touched(float time) const;

private:
    std::size_t After(float time) const;
};
using Curves = std::array<Curve, Pose::PartCount>;

void SetAll(Curves& curves, float time, const ValuePose& pose);

// Turns changes of a foot's position into steps, one foot after the other. Otherwise, feet stand still.
void MakeSteps(Curves& curves, float hit);

}
