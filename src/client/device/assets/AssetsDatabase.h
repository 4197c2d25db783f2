#pragma once

#include "base/core/Event.h"
#include "base/engine/Template.h"
#include "client/device/assets/AssetCatalogue.h"
#include "client/device/assets/AssetGroupNameId.h"
#include "client/device/assets/AssetsDownloader.h"
#include "client/device/assets/AssetsLocalHandler.h"
#include "client/device/assets/EngineAssetsConverter.h"

#include <algorithm>
#include <set>

namespace tolvex {

// The VIP level that gives an asset; 0 if there is none.
HOOK(GetVIPLevelForAssetID, vip, std::int32_t(std::int32_t assetId));

// These pointers keep their catalogue alive.
using AssetEntryPointer = std::shared_ptr<const AssetEntry>;
using AssetGroupPointer = std::shared_ptr<const AssetGroup>;
template<class T>
using AssetCallback = Delegate<std::int32_t, std::shared_ptr<T>>; // the asset's id, and null when it has no such file

// The catalogue of everything that a fighter can wear and perform, and its files: shipped with the game, stored on the
// device, or downloaded. Main thread only.
//   AssetsDatabase::GetAsset<Texture>(5001, "", {this, &Shirt::HandleTexture});
class AssetsDatabase {
public:
    // Requests the catalogue from the server; without a server the last copy is used. Reports once whether there is a
    // catalogue now.
    static void UpdateDatabase(Delegate<bool> onComplete = {});
    static bool IsProcessed();
    static void SetCatalogue(std::shared_ptr<const AssetCatalogue> catalogue);
    // For developers: includes unpublished assets.
    static void SetShowAllAssets(bool value);
    // Raised with the asset whose download has succeeded.
    static Event<std::int32_t>& OnAssetDownloaded();

    // Null when there is none.
    static AssetEntryPointer GetAssetEntry(std::int32_t assetID);
    // Whether every player has it.
    static bool IsAutoUnlocked(std::int32_t assetID);
    static std::vector<AssetEntryPointer> GetAllAssetEntries(bool publishedOnly);
    static std::vector<AssetEntryPointer> GetAllAssetEntries(std::int32_t groupID, bool publishedOnly);
    static std::vector<AssetEntryPointer> GetAssetEntries(AssetEntryType type, bool isMale, bool publishedOnly);
    // Assets that the player has or gets by a VIP level count as published.
    static std::vector<AssetEntryPointer> GetAssetEntries(AssetEntryType type, const std::set<std::int32_t>& unlocked,
                                                          bool isMale, bool publishedOnly);
    static std::vector<AssetEntryPointer> GetAssetEntries(AssetEntryType type, bool isMale, AssetGroupNameId group);
    static std::vector<AssetEntryPointer> GetAssetEntries(AssetEntryLocation location, bool publishedOnly);
    static std::vector<AssetGroupPointer> GetAllGroupEntries();
    static std::vector<AssetGroupPointer> GetAllGroupEntries(std::int32_t assetID, bool publishedOnly);
    static AssetGroupPointer GetGroupEntry(std::int32_t groupID);

    // The file of an asset, or of its variant if it has one of this name. Calls back at once when the file is
    // available.
    template<class T>
    static void GetAsset(std::int32_t id, std::string_view variantKey, const AssetCallback<T>& callback) {
        const AssetEntryPointer entry = GetAssetEntry(id);
        const AssetFile* file = entry ? FileOf(*entry, variantKey) : nullptr;
        if (!file) return callback(id, nullptr);
        if (file->AssetLocationType == AssetEntryLocation::EngineResource)
            return callback(id, GetResourceAsset<T>(file->AssetLocation));
        if (!file->HasFile()) return callback(id, nullptr);
        RequestAsset<T>(id, file->AssetDataDownloadURLString(), callback, static_cast<int>(RequestPriority::High),
                        AssetDownloadType::CustomisationFullImage);
    }
    template<class T>
    static std::shared_ptr<T> GetResourceAsset(std::string_view path) {
        return Resources::Get().Load<T>(path);
    }

    template<class T>
    static void RequestThumbnail(const AssetEntry& entry, const AssetCallback<T>& callback, int priority) {
        if (!entry.HasThumbnail()) return callback(entry.Id, nullptr);
        RequestAsset<T>(entry.Id, entry.ThumbnailDownloadURLString(), callback, priority,
                        AssetDownloadType::CustomisationThumbnailImage);
    }
    // A file of the content host by its own id, such as a poster, portrait or banner.
    template<class T>
    static void RequestFile(std::int32_t fileID, const AssetCallback<T>& callback, int priority) {
        RequestAsset<T>(fileID, AssetFile::DownloadURLOf(fileID), callback, priority, AssetDownloadType::Other);
    }
    static void GetIAPGraphic(std::int32_t iapID, const std::string& foregroundImageString,
                              const AssetCallback<Texture>& callback);
    template<class T>
    static void RequestAsset(std::int32_t assetEntryID, const std::string& downloadURL,
                             const AssetCallback<T>& callback, int requestPriority, AssetDownloadType type) {
        const AssetURI uri = UriOf<T>(assetEntryID, downloadURL);
        if (!IsWebAddress(uri)) return callback(assetEntryID, nullptr);
        if (auto copy = ReadCopy<T>(uri)) return callback(assetEntryID, std::move(copy));
        AssetsDownloader::RequestAsset(uri, type,
                                       {Owner(),
                                        [uri, callback](std::int32_t id, const std::string& data) {
                                            auto made = Convert<T>(uri, data);
                                            if (made) AssetsLocalHandler::WriteAssetToPersistantStorage(uri, data);
                                            callback(id, made);
                                            if (made) OnAssetDownloaded().RaiseEach(id);
                                        }},
                                       requestPriority);
    }
    static void CancelDownloadsOfType(AssetDownloadType type) { AssetsDownloader::CancelDownloadsOfType(type); }

    // A small picture of an asset: one that ships with the game, or its thumbnail.
    static void GetAssetIcon(std::int32_t id, const AssetCallback<Texture>& callback);

    static void DeletePersistantAssets() { AssetsLocalHandler::CleanAllLocalPersistantData(); }

private:
    template<class T>
    static AssetURI UriOf(std::int32_t id, const std::string& address) {
        return {id, address, EngineAssetsConverter<T>::FileExtention};
    }
    template<class T>
    static std::shared_ptr<T> ReadCopy(const AssetURI& uri) {
        if (const auto held = Shown(uri).lock()) return std::static_pointer_cast<T>(held);
        const auto bytes = AssetsLocalHandler::GetPersistentAsset(uri);
        if (!bytes) return nullptr;
        auto made = Convert<T>(uri, *bytes);
        if (!made) AssetsLocalHandler::RemovePersistentAsset(uri);
        return made;
    }
    template<class T>
    static std::shared_ptr<T> Convert(const AssetURI& uri, const std::string& bytes) {
        auto made = EngineAssetsConverter<T>::Convert(bytes);
        Shown(uri) = made;
        return made;
    }
    // All users of a file share the same object.
    static std::weak_ptr<void>& Shown(const AssetURI& uri);
    static const AssetFile* FileOf(const AssetEntry& entry, std::string_view variantKey);
    static bool IsWebAddress(const AssetURI& uri);
    static Trackable* Owner();
};

}
