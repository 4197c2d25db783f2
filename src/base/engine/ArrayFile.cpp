/*
 * Stores arrays one after another, each as a fixed header followed by its raw bytes, and reads
 * them back as views into the same content.
 */
#include "base/engine/ArrayFile.h"

#include "base/core/Files.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <stdexcept>

namespace tolvex {

namespace {

// Written to the file as it lies in memory, 16 bytes: three floats take 16 + 12 = 28 bytes.
struct Header {
    std::array<char, 12> name;
    std::uint32_t size; // in bytes
};

}

std::vector<ArrayFile::Entry> ArrayFile::Read(std::string_view content) {
    std::vector<Entry> entries;
    // A rest shorter than a header ends the loop without an error.
    while (content.size() >= sizeof(Header)) {
        Header header;
        std::memcpy(&header, content.data(), sizeof(header));
        content.remove_prefix(sizeof(header));
        if (header.size > content.size()) throw std::runtime_error("The file ends too early.");
        header.name.back() = 0;
        entries.push_back({header.name.data(), content.substr(0, header.size)});
        content.remove_prefix(header.size);
    }
    return entries;
}

void ArrayFile::AddBytes(std::string_view name, std::string_view bytes) {
    Header header{{}, static_cast<std::uint32_t>(bytes.size())};
    // At most 11 characters, because Read ends the name at the twelfth.
    if (name.size() >= header.name.size()) throw std::invalid_argument("The name of an array is too long.");
    std::ranges::copy(name, header.name.begin());
    content.append(reinterpret_cast<const char*>(&header), sizeof(header));
    content.append(bytes);
}

void ArrayFile::Save(const std::filesystem::path& file) const {
    Files::Write(file, content);
}

}
