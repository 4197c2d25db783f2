#pragma once

#include "client/device/assets/AssetFile.h"

namespace tolvex {

struct AssetEntry;

// Another file of an asset, by a name: the long form of a beard, say.
struct AssetVariant : AssetFile {
    std::int32_t Id = 0; // of the asset
    std::string AssetName;
    const AssetEntry* Asset = nullptr;
};

}
