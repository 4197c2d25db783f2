#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

namespace tolvex {

// Another number for other values: tells whether anything among them changed.
class Fingerprint {
public:
    // Without gaps between its members, whose bytes may be anything.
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

}
