#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

namespace tolvex {

// Reads little-endian values from a record. Reading more than is left returns nothing, and moves to the end of the
// record.
class RecordReader {
public:
    explicit RecordReader(std::string_view bytes) : bytes(bytes) {}

    std::size_t Left() const { return bytes.size(); }
    bool AtEnd() const { return bytes.empty(); }

    bool Take(std::size_t count, std::string_view& taken);

    template<class T>
    bool Read(T& value) {
        static_assert(std::endian::native == std::endian::little && std::is_trivially_copyable_v<T>);
        std::string_view taken;
        if (!Take(sizeof(T), taken)) return false;
        std::memcpy(&value, taken.data(), sizeof(T));
        return true;
    }

    // A length in groups of seven bits, the lowest first.
    bool ReadLength(std::uint32_t& length);
    // A length, followed by the UTF-8 bytes.
    bool ReadText(std::string_view& text);

private:
    std::string_view bytes;
};

class RecordWriter {
public:
    const std::string& Bytes() const { return bytes; }
    std::string Take() { return std::move(bytes); }

    template<class T>
    void Write(const T& value) {
        static_assert(std::endian::native == std::endian::little && std::is_trivially_copyable_v<T>);
        bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
    }
    void WriteBytes(std::string_view raw) { bytes += raw; }
    void WriteLength(std::uint32_t length);
    void WriteText(std::string_view text);

private:
    std::string bytes;
};

}
