#pragma once

#include "client/device/assets/AssetURI.h"

#include <filesystem>
#include <optional>
#include <string>

namespace tolvex {

// The device's copies of downloaded files. The id of an upload names its content, so a copy is never out of date.
namespace AssetsLocalHandler {

std::filesystem::path Folder();
std::optional<std::string> GetPersistentAsset(const AssetURI& uri);
// One that turned out to be damaged makes room for a new one.
void RemovePersistentAsset(const AssetURI& uri);
// A file that is there already stays as it is.
void WriteAssetToPersistantStorage(const AssetURI& uri, const std::string& bytes);
void CleanAllLocalPersistantData();

}

}
