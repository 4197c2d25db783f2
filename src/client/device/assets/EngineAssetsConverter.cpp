#include "client/device/assets/EngineAssetsConverter.h"

#include "base/core/Log.h"
#include "shared/protocol/BigEndianBinaryReader.h"

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <zlib.h>

namespace tolvex {

namespace {

// Checks each part of a PNG file, and whether a JPEG file has its end. Reading all pixels would stop the game for a
// moment.
bool IsComplete(const std::string& file) {
    if (!file.starts_with("\x89PNG")) return file.find("\xFF\xD9") != std::string::npos;
    BigEndianBinaryReader reader({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()});
    reader.ReadBytes(8);
    for (;;) {
        const auto length = static_cast<std::uint32_t>(reader.ReadInt32());
        const auto part = reader.ReadBytes(length + std::size_t{4}); // with its name
        const auto checksum = static_cast<std::uint32_t>(reader.ReadInt32());
        if (reader.IsPastEnd() || crc32_z(0, part.data(), part.size()) != checksum) return false;
        if (std::ranges::equal(part, std::string_view("IEND"))) return true;
    }
}

}

std::shared_ptr<Texture> EngineAssetsConverter<Texture>::Convert(const std::string& bytes) {
    if (bytes.empty()) return nullptr;
    try {
        if (!IsComplete(bytes)) throw std::runtime_error("Its data is damaged.");
        return std::make_shared<Texture>(std::vector<std::uint8_t>(bytes.begin(), bytes.end()));
    } catch (const std::exception& error) {
        Log::e(std::string("A downloaded picture is not used: ") + error.what(), LogGroup::Assets);
        return nullptr;
    }
}

}
