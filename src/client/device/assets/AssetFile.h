#pragma once

#include "shared/enums/AssetEntryLocation.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

// The location of an asset's file: a resource that ships with the game, or an upload on the content host.
struct AssetFile {
    AssetEntryLocation AssetLocationType{};
    std::string AssetLocation; // the path of a resource
    std::optional<std::int32_t> FileUploadId;

    bool HasFile() const { return FileUploadId.has_value(); }
    std::string AssetDataDownloadURLString() const { return DownloadURLOf(FileUploadId); }

    // The content host's folder of files; a file's URL is this and its id.
    static std::string DatabaseAssetDownloadBaseUrl();
    static std::string DownloadURLOf(std::optional<std::int32_t> fileId);
};

}
