#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

namespace tolvex {

// Writes big-endian numbers.
class BigEndianBinaryWriter {
public:
    void WriteByte(std::uint8_t value) { bytes.push_back(value); }
    void WriteBoolean(bool value) { bytes.push_back(value ? 1 : 0); }
    void WriteInt16(std::int16_t value) { WriteNumber(value); }
    void WriteInt32(std::int32_t value) { WriteNumber(value); }
    void WriteInt64(std::int64_t value) { WriteNumber(value); }
    void WriteSingle(float value) { WriteNumber(std::bit_cast<std::uint32_t>(value)); }
    void WriteDouble(double value) { WriteNumber(std::bit_cast<std::uint64_t>(value)); }
    void WriteBytes(std::span<const std::uint8_t> values) { bytes.insert(bytes.end(), values.begin(), values.end()); }

    // Writes the length in two bytes, or as FF FF and four bytes if it does not fit.
    void WriteUTF(std::string_view text) {
        if (text.size() < 0x8000) {
            WriteInt16(static_cast<std::int16_t>(text.size()));
        } else {
            WriteInt16(-1);
            WriteInt32(static_cast<std::int32_t>(text.size()));
        }
        bytes.insert(bytes.end(), text.begin(), text.end());
    }

    std::vector<std::uint8_t> Take() { return std::move(bytes); }

private:
    template<std::integral T>
    void WriteNumber(T value) {
        const auto number = static_cast<std::make_unsigned_t<T>>(value);
        std::uint8_t part[sizeof(T)];
        for (std::size_t i = 0; i < sizeof(T); ++i)
            part[i] = static_cast<std::uint8_t>(number >> (8 * (sizeof(T) - 1 - i)));
        bytes.insert(bytes.end(), part, part + sizeof(T));
    }

    std::vector<std::uint8_t> bytes;
};

}
