#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <span>

namespace tolvex {

// Reads big-endian numbers. Returns zeros past the end; check IsPastEnd.
class BigEndianBinaryReader {
public:
    explicit BigEndianBinaryReader(std::span<const std::uint8_t> bytes) : bytes(bytes) {}

    std::uint8_t ReadByte() { return ReadNumber<std::uint8_t>(); }
    bool ReadBoolean() { return ReadByte() != 0; }
    std::int16_t ReadInt16() { return ReadNumber<std::int16_t>(); }
    std::int32_t ReadInt32() { return ReadNumber<std::int32_t>(); }
    std::int64_t ReadInt64() { return ReadNumber<std::int64_t>(); }
    float ReadSingle() { return std::bit_cast<float>(ReadNumber<std::uint32_t>()); }
    double ReadDouble() { return std::bit_cast<double>(ReadNumber<std::uint64_t>()); }

    // A view of the next bytes, or nothing when fewer are left.
    std::span<const std::uint8_t> ReadBytes(std::size_t count) {
        if (count > Left()) {
            MarkPastEnd();
            return {};
        }
        const auto taken = bytes.subspan(place, count);
        place += count;
        return taken;
    }

    std::size_t Place() const { return place; }
    std::size_t Left() const { return bytes.size() - place; }
    bool IsPastEnd() const { return pastEnd; }
    std::span<const std::uint8_t> Since(std::size_t from) const { return bytes.subspan(from, place - from); }

private:
    template<std::integral T>
    T ReadNumber() {
        if (sizeof(T) > Left()) {
            MarkPastEnd();
            return 0;
        }
        std::make_unsigned_t<T> number = 0;
        for (std::size_t i = 0; i < sizeof(T); ++i)
            number = static_cast<std::make_unsigned_t<T>>((std::uint64_t{number} << 8) | bytes[place + i]);
        place += sizeof(T);
        return static_cast<T>(number);
    }

    void MarkPastEnd() {
        place = bytes.size();
        pastEnd = true;
    }

    std::span<const std::uint8_t> bytes;
    std::size_t place = 0;
    bool pastEnd = false;
};

}
