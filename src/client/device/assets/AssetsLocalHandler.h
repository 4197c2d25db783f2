#pragma once

#include "client/device/assets/AssetURI.h"

#include <filesystem>
#include <optional>
#include <string>

namespace tolvex {

// The device's copies of downloaded files. The content of an upload never changes, so a copy is never out of date.
namespace AssetsLocalHandler {

std::filesystem::path Folder();
std::optional<std::string> GetPersistentAsset(const AssetURI& uri);
// Removes a damaged copy, so that the file is downloaded again.
void RemovePersistentAsset(const AssetURI& uri);
// Keeps a file that exists already.
void WriteAssetToPersistantStorage(const AssetURI& uri, const std::string& bytes);
void CleanAllLocalPersistantData();

}

}
