#pragma once

#include "base/engine/Texture.h"

namespace tolvex {

// The object that a downloaded file becomes, and its extension on the disk. Only pictures are downloaded so far.
template<class T>
struct EngineAssetsConverter {
    static constexpr std::string_view FileExtention = "";
    static std::shared_ptr<T> Convert(const std::string&) { return nullptr; }
};

template<>
struct EngineAssetsConverter<Texture> {
    static constexpr std::string_view FileExtention = "png";
    // Null when the bytes are no picture.
    static std::shared_ptr<Texture> Convert(const std::string& bytes);
};

}
