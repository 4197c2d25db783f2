/*
 * Stores the keys of a pose's parts over time and interpolates between them. Setting a key keeps
 * the list sorted by time, which the binary searches and the interpolation rely on. Reading a
 * curve finds the two keys around a time and blends their values, or the degree to which they
 * touch the opponent. Steps are made afterwards from finished foot curves, by adding keys that
 * lift and carry each foot within the gap between two existing ones.
 */
#include "tools/fighters/duel/Curve.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

// Replacing a value keeps the key's speeds. Inserting a key invalidates pointers from Find and
// Touched.
void Curve::Set(float time, const Value& value) {
    if (Key* key = Find(time)) {
        key->value = value;
        return;
    }
    keys.insert(std::ranges::lower_bound(keys, time, {}, &Key::time), {time, value});
}

Curve::Key* Curve::Find(float time) {
    const auto found = std::ranges::find_if(keys, [&](const Key& k) { return std::abs(k.time - time) < 1e-3F; });
    return found == keys.end() ? nullptr : &*found;
}

// Keys exactly at either limit stay.
void Curve::Clear(float after, float before) {
    std::erase_if(keys, [&](const Key& k) { return k.time > after && k.time < before; });
}

// Returns the index of the first key later than this time; a key exactly at this time counts as
// passed.
std::size_t Curve::After(float time) const {
    return std::size_t(std::ranges::upper_bound(keys, time, {}, &Key::time) - keys.begin());
}

// Before the first key and after the last one, the value stays constant; without keys it is zero.
Vector3 Curve::At(float time, const Look& look) const {
    if (keys.empty()) return {};
    const std::size_t after = After(time);
    if (after == 0) return look(keys.front().value);
    if (after == keys.size()) return look(keys.back().value);
    const auto at = [&](std::size_t i) { return look(keys[i].value); };
    // Flat at turning points, to prevent overshooting.
    const auto slope = [&](std::size_t i) -> Vector3 {
        if (i == 0 || i + 1 == keys.size()) return {};
        const Vector3 in = (at(i) - at(i - 1)) * (1 / (keys[i].time - keys[i - 1].time));
        const Vector3 out = (at(i + 1) - at(i)) * (1 / (keys[i + 1].time - keys[i].time));
        // The harmonic mean stays near the smaller slope: 1 and 3 give 1.5. Opposite or zero
        // slopes give 0, which also prevents a division by zero.
        const auto gentle = [](float a, float b) { return a * b <= 0 ? 0 : 2 * a * b / (a + b); };
        return {gentle(in.x, out.x), gentle(in.y, out.y), gentle(in.z, out.z)};
    };
    const Key& first = keys[after - 1];
    const Key& second = keys[after];
    const Vector3 from = at(after - 1);
    const Vector3 to = at(after);
    const float span = second.time - first.time;
    const float t = (time - first.time) / span;
    const float t2 = t * t;
    const float t3 = t2 * t;
    // Set speeds are multiples of the average, so 2 arrives twice as fast as a straight line
    // would. Slopes are per second and need the span, since t runs from 0 to 1.
    const Vector3 out = first.leaves > 0 ? (to - from) * first.leaves : slope(after - 1) * span;
    const Vector3 in = second.speed > 0 ? (to - from) * second.speed : slope(after) * span;
    return from * (2 * t3 - 3 * t2 + 1) + out * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + in * (t3 - t2);
}

float Curve::Held(float time) const {
    const std::size_t after = After(time);
    if (after == 0 || after == keys.size())
        return !keys.empty() && keys[after ? after - 1 : 0].value.Touches() ? 1.F : 0.F;
    // Two contacts at the same place hold with 1 throughout. At different places the grip drops to
    // 0 halfway, and a quarter of the way it is 0.5 to the power of 1.5, or 0.35.
    const Key& a = keys[after - 1];
    const Key& b = keys[after];
    const float t = (time - a.time) / (b.time - a.time);
    // Releases the grip and takes a new one.
    if (a.value.Touches() && b.value.Touches() && a.value.place != b.value.place)
        return std::pow(std::abs(2 * t - 1), 1.5F);
    return Lerp(a.value.Touches() ? 1.F : 0.F, b.value.Touches() ? 1.F : 0.F, t * t * (3 - 2 * t));
}

const Value* Curve::Touched(float time) const {
    const Value* nearest = nullptr;
    float best = 1e9F;
    const std::size_t after = After(time);
    // Looks only at the keys on either side of the time. If both are equally near, the earlier one
    // wins.
    for (std::size_t i = after ? after - 1 : 0; i <= after && i < keys.size(); ++i)
        if (const float far = std::abs(keys[i].time - time); keys[i].value.Touches() && far < best)
            best = far, nearest = &keys[i].value;
    return nearest;
}

void SetAll(Curves& curves, float time, const ValuePose& pose) {
    for (std::size_t i = 0; i < curves.size(); ++i)
        curves[i].Set(time, pose[i]);
}

void MakeSteps(Curves& curves, float hit) {
    constexpr float longest = 0.34F;
    constexpr float ground = 0.012F;
    struct Step {
        Pose::Part foot;
        float begin, end, begins, ends;
        Value from, to;
        float far, ahead;
    };
    // Steps are collected with copies of their values first, because adding keys during the search
    // would move the ones being read.
    std::vector<Step> steps;
    for (const Pose::Part foot : {Pose::LeftFoot, Pose::RightFoot}) {
        const auto& keys = curves[foot].keys;
        for (std::size_t i = 0; i + 1 < keys.size(); ++i) {
            const Curve::Key& a = keys[i];
            const Curve::Key& b = keys[i + 1];
            if (a.value.Touches() || b.value.Touches()) continue;
            const Vector3 way = b.value.numbers - a.value.numbers;
            const float far = std::hypot(way.x, way.z);
            // Only changes between two positions on the floor become steps; kicks and tiny shifts
            // keep their keys.
            if (a.value.numbers.y > ground || b.value.numbers.y > ground || far < 0.015F) continue;
            // A fighter who kneels down drags their feet.
            const Vector3 limp = curves[Pose::Limp].Plain(b.time);
            if ((foot == Pose::LeftFoot ? limp.x : limp.y) > 0.5F) continue;
            // A distance of 0.3 takes 0.29 s, unless the keys are closer together.
            const float takes = std::min({longest, 0.2F + far * 0.3F, b.time - a.time});
            // A step towards a blow ends with it; other steps start at once.
            const float begins = std::abs(b.time - hit) < 0.02F ? b.time - takes : a.time;
            steps.push_back({foot, a.time, b.time, begins, begins + takes, a.value, b.value, far, way.z});
        }
    }
    // Never moves both feet at once: when moving forward, the front foot goes first.
    for (Step& a : steps)
        for (Step& b : steps) {
            // Looks at each pair once, with the left foot as a.
            if (a.foot != Pose::LeftFoot || b.foot != Pose::RightFoot) continue;
            if (a.ends <= b.begins || b.ends <= a.begins) continue;
            Step& first = a.ahead + b.ahead >= 0 ? a : b;
            Step& second = &first == &a ? b : a;
            // Divides the shared time: if both steps may use 0 to 0.5, the first gets 0 to 0.25
            // and the second 0.23 to 0.5.
            const float from = std::min(a.begins, b.begins);
            const float until = std::min(std::max(a.end, b.end), from + 2 * longest);
            first.begins = std::max(first.begin, from);
            first.ends = std::min(first.end, (from + until) / 2);
            second.begins = std::max(second.begin, first.ends - 0.02F);
            second.ends = std::min(second.end, std::max(until, second.begins + 0.16F));
        }
    for (Step& step : steps) {
        // Each step still has a minimum duration, even if both feet are briefly off the floor.
        const float takes = std::min(0.18F + step.far * 0.3F, step.end - step.begin);
        // Extends the end first and then moves the beginning back, both within the original keys.
        // In the example above, a first step of 0.3 needs 0.27 s and so ends at 0.27.
        step.ends = std::min(step.end, std::max(step.ends, step.begins + takes));
        step.begins = std::max(step.begin, std::min(step.begins, step.ends - takes));
        Curve& curve = curves[step.foot];
        // Keeps the foot in place until its step begins; without this key it would start to slide
        // at the previous one.
        if (step.begins > step.begin + 0.01F) curve.Set(step.begins, step.from);
        if (step.ends < step.end - 0.01F) curve.Set(step.ends, step.to);
        // Up first, then across, and down again.
        const auto between = [&](float part, float way, float high) {
            Value v = step.from;
            v.numbers = Lerp(step.from.numbers, step.to.numbers, way);
            // Longer steps rise higher, up to 0.07: a distance of 0.3 gives 0.062.
            v.numbers.y = std::min(0.02F + step.far * 0.14F, 0.07F) * high;
            curve.Set(Lerp(step.begins, step.ends, part), v);
        };
        between(0.2F, 0.04F, 0.6F);
        between(0.5F, 0.52F, 1);
        between(0.82F, 0.97F, 0.45F);
    }
}

}
