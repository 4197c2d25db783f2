/*
 * Keeps downloaded files in one folder under the names that AssetURI derives, and treats an
 * address without such a name as having no copy.
 */
#include "client/device/assets/AssetsLocalHandler.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"

namespace tolvex {

std::filesystem::path AssetsLocalHandler::Folder() {
    return Application::Get().dataFolder / "Assets";
}

std::optional<std::string> AssetsLocalHandler::GetPersistentAsset(const AssetURI& uri) {
    const std::string name = uri.GetPersistantAssetName();
    auto bytes = name.empty() ? std::nullopt : Files::Read(Folder() / name);
    // An empty file holds nothing usable; it is removed, since writing keeps an existing file and
    // would not replace it.
    if (!bytes || !bytes->empty()) return bytes;
    RemovePersistentAsset(uri);
    return std::nullopt;
}

void AssetsLocalHandler::RemovePersistentAsset(const AssetURI& uri) {
    // With an error_code, remove does not throw when the file system refuses.
    std::error_code ignored;
    std::filesystem::remove(Folder() / uri.GetPersistantAssetName(), ignored);
}

void AssetsLocalHandler::WriteAssetToPersistantStorage(const AssetURI& uri, const std::string& bytes) {
    const std::string name = uri.GetPersistantAssetName();
    if (name.empty() || bytes.empty() || std::filesystem::exists(Folder() / name)) return;
    try {
        Files::Write(Folder() / name, bytes);
    } catch (const std::exception& error) {
        // Only logged: the caller still has the bytes and can show the picture, which a thrown
        // error would prevent.
        Log::ex("Exception on writing to persistent storage.", error, LogGroup::Assets);
    }
}

void AssetsLocalHandler::CleanAllLocalPersistantData() {
    try {
        DirectoryExtension::DeleteDirectory(Folder());
    } catch (const std::exception& error) {
        Log::ex("Exception removing assets folder", error, LogGroup::Assets);
    }
}

}
