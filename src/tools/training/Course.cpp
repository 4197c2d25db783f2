/*
 * Evaluates a looped curve from a few keys that `Set` keeps sorted by time. `At` relies on that
 * order to find the keys around a time, while `KeyAt` and `TimeOf` let it step past either end
 * into the neighbouring rounds. `look` turns the aim of a key into numbers only during evaluation.
 */
#include "tools/training/Course.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

void Course::Set(const Key& key) {
    // Times less than 1e-4 apart count as the same moment, so a key at 0.50005 replaces one at
    // 0.5.
    const auto place = std::ranges::lower_bound(keys, key.time - 1e-4F, {}, &Key::time);
    if (place != keys.end() && place->time < key.time + 1e-4F)
        *place = key;
    else
        keys.insert(place, key);
}

void Course::Clear(float after, float before) {
    std::erase_if(keys, [&](const Key& key) { return key.time > after + 1e-4F && key.time < before - 1e-4F; });
}

const Course::Key& Course::KeyAt(int index) const {
    const int count = static_cast<int>(keys.size());
    return keys[static_cast<std::size_t>((index % count + count) % count)];
}

float Course::TimeOf(int index, float round) const {
    const int count = static_cast<int>(keys.size());
    // With 3 keys and a round of 2, index 3 is the first key 2 later, and index -1 the last key 2
    // earlier.
    return KeyAt(index).time + round * std::floor(static_cast<float>(index) / static_cast<float>(count));
}

Vector3 Course::At(float time, float round, const Look& look) const {
    if (keys.empty()) return {};
    if (keys.size() == 1) return look(keys[0].aim);
    time -= round * std::floor(time / round);
    // May equal the number of keys. With keys at 0, 0.5 and 1.5 in a round of 2, time 1.7 lies
    // between index 2 at 1.5 and index 3, the first key again, at 2; `t` is then 0.4.
    const int next = static_cast<int>(std::ranges::upper_bound(keys, time, {}, &Key::time) - keys.begin());
    std::array<Vector3, 4> values;
    std::array<float, 4> times{};
    for (int i = 0; i < 4; ++i) {
        values[std::size_t(i)] = look(KeyAt(next - 2 + i).aim);
        times[std::size_t(i)] = TimeOf(next - 2 + i, round);
    }
    const float span = times[2] - times[1];
    const float t = (time - times[1]) / span;
    if (KeyAt(next - 1).even) return Lerp(values[1], values[2], t);

    // The speed at key `i` of the four; the harmonic mean prevents overshooting.
    const auto slope = [&](std::size_t i) -> Vector3 {
        const Vector3 in = (values[i] - values[i - 1]) * (1 / (times[i] - times[i - 1]));
        const Vector3 out = (values[i + 1] - values[i]) * (1 / (times[i + 1] - times[i]));
        if (KeyAt(next - 2 + int(i)).blow) return i == 2 ? in * 1.9F : out * 1.2F;
        // Speeds of 1 and 3 give 1.5; opposite signs or a zero stop this axis at the key.
        const auto gentle = [](float a, float b) { return a * b <= 0 ? 0 : 2 * a * b / (a + b); };
        return {gentle(in.x, out.x), gentle(in.y, out.y), gentle(in.z, out.z)};
    };
    // A cubic Hermite curve. The slopes are speeds per unit of time, so `span` converts them to
    // speeds per `t`.
    const float t2 = t * t;
    const float t3 = t2 * t;
    return values[1] * (2 * t3 - 3 * t2 + 1) + slope(1) * (span * (t3 - 2 * t2 + t)) + values[2] * (3 * t2 - 2 * t3) +
           slope(2) * (span * (t3 - t2));
}

}
