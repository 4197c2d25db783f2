#pragma once

#include "client/device/assets/AssetFile.h"

namespace tolvex {

struct AssetEntry;

// Another file of an asset with its own name, such as the long form of a beard.
struct AssetVariant : AssetFile {
    std::int32_t Id = 0; // of the asset
    std::string AssetName;
    const AssetEntry* Asset = nullptr;
};

}
