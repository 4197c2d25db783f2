#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

namespace tolvex {

// A hash that tells whether any of the added values has changed.
class Fingerprint {
public:
    // The type must not have padding, whose bytes are undefined.
    template<class T>
    void Add(const T& value) {
        static_assert(std::is_trivially_copyable_v<T>);
        const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof(T));
        sum = (sum ^ std::hash<std::string_view>()(bytes)) * 0x9E3779B97F4A7C15U + 1;
    }
    friend bool operator==(const Fingerprint&, const Fingerprint&) = default;

private:
    std::uint64_t sum = 0;
};

// A state and the number of frames since it changed.
class Settling {
public:
    void Follow(const Fingerprint& now) {
        frames = state == now ? frames + 1 : 0;
        state = now;
    }
    static constexpr int framesOfRest = 3;
    bool IsAtRest() const { return frames >= framesOfRest; }
    int Frames() const { return frames; }
    const Fingerprint& State() const { return state; }

private:
    Fingerprint state;
    int frames = 0;
};

}
