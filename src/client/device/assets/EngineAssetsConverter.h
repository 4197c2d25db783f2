#pragma once

#include "base/engine/Texture.h"

namespace tolvex {

// What a downloaded file becomes, and which ending it has on the disk. Only pictures are downloaded so far.
template<class T>
struct EngineAssetsConverter {
    static constexpr std::string_view FileExtention = "";
    static std::shared_ptr<T> Convert(const std::string&) { return nullptr; }
};

template<>
struct EngineAssetsConverter<Texture> {
    static constexpr std::string_view FileExtention = "png";
    // Null for what is no picture.
    static std::shared_ptr<Texture> Convert(const std::string& bytes);
};

}
