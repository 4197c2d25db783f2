#include "client/device/assets/EngineAssetsConverter.h"

#include "base/core/Log.h"

namespace tolvex {

std::shared_ptr<Texture> EngineAssetsConverter<Texture>::Convert(const std::string& bytes) {
    if (bytes.empty()) return nullptr;
    try {
        return std::make_shared<Texture>(std::vector<std::uint8_t>(bytes.begin(), bytes.end()));
    } catch (const std::exception& error) {
        Log::e(std::string("A downloaded file is not a picture: ") + error.what(), LogGroup::Assets);
        return nullptr;
    }
}

}
