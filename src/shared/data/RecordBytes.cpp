/*
 * Moves fields in and out of a byte string: the reader cuts what it takes from the front of its
 * view, the writer appends, and a text follows its length.
 */
#include "shared/data/RecordBytes.h"

namespace tolvex {

bool RecordReader::Take(std::size_t count, std::string_view& taken) {
    const bool enough = count <= bytes.size();
    if (enough) taken = bytes.substr(0, count);
    bytes.remove_prefix(enough ? count : bytes.size());
    return enough;
}

bool RecordReader::ReadLength(std::uint32_t& length) {
    std::uint64_t read = 0;
    // Five groups of seven bits at most. The bytes AC 02 give 0x2C + (2 << 7) = 300.
    for (int shift = 0; shift < 35; shift += 7) {
        std::uint8_t group;
        if (!Read(group)) return false;
        read |= std::uint64_t{group & 0x7FU} << shift;
        if (group < 0x80) {
            length = static_cast<std::uint32_t>(read);
            // A length above INT32_MAX is refused, but its bytes are already consumed.
            return read <= INT32_MAX;
        }
    }
    return false;
}

bool RecordReader::ReadText(std::string_view& text) {
    std::uint32_t length;
    return ReadLength(length) && Take(length, text);
}

void RecordWriter::WriteLength(std::uint32_t length) {
    for (; length >= 0x80; length >>= 7)
        bytes += static_cast<char>(length | 0x80);
    bytes += static_cast<char>(length);
}

void RecordWriter::WriteText(std::string_view text) {
    WriteLength(static_cast<std::uint32_t>(text.size()));
    bytes += text;
}

}
