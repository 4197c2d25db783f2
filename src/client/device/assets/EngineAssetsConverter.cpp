/*
 * Turns downloaded bytes into a texture, or into null when they are empty, cut off or rejected by
 * Texture.
 */
#include "client/device/assets/EngineAssetsConverter.h"

#include "base/core/Log.h"

#include <stdexcept>

namespace tolvex {

namespace {

bool HasEnd(const std::string& picture) {
    // A PNG must contain IEND, other data the bytes FF D9; more bytes may follow them.
    return picture.rfind(picture.starts_with("\x89PNG") ? "IEND" : "\xFF\xD9") != std::string::npos;
}

}

std::shared_ptr<Texture> EngineAssetsConverter<Texture>::Convert(const std::string& bytes) {
    // Failed downloads arrive empty and are logged already, so there is no second message.
    if (bytes.empty()) return nullptr;
    try {
        if (!HasEnd(bytes)) throw std::runtime_error("It was cut off.");
        return std::make_shared<Texture>(std::vector<std::uint8_t>(bytes.begin(), bytes.end()));
    } catch (const std::exception& error) {
        Log::e(std::string("A downloaded picture is not used: ") + error.what(), LogGroup::Assets);
        return nullptr;
    }
}

}
