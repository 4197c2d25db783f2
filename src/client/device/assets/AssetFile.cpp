/*
 * Builds download URLs from the current deployment's content host and a file id; without an id,
 * the folder's URL remains.
 */
#include "client/device/assets/AssetFile.h"

#include "client/link/VekServerSetupFactory.h"

namespace tolvex {

std::string AssetFile::DatabaseAssetDownloadBaseUrl() {
    return DeploymentSettings::Current().liveContent + "/File/Download/";
}

std::string AssetFile::DownloadURLOf(std::optional<std::int32_t> fileId) {
    return DatabaseAssetDownloadBaseUrl() + (fileId ? std::to_string(*fileId) : "");
}

}
