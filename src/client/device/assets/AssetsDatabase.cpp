/*
 * Answers queries on one process-wide asset catalogue and finds the files that its entries name.
 * UpdateDatabase loads and parses the catalogue, HandleLoaded puts it in place through
 * SetCatalogue, and until then queries run on an empty one. Query results share ownership of the
 * catalogue they came from, so a later update leaves them usable. A file request looks first for
 * an object still in use, then for the stored copy, and only then goes to AssetsDownloader; the
 * outcome reaches the callback as an object or null.
 */
#include "client/device/assets/AssetsDatabase.h"

#include "base/core/Errors.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "shared/data/IndexedObject.h"

namespace tolvex {

namespace {

using CataloguePointer = std::shared_ptr<const AssetCatalogue>;
using Loaded = INetworkService::Loaded<CataloguePointer>;

struct State : Trackable {
    CataloguePointer catalogue = std::make_shared<AssetCatalogue>(ZeroAssetDatabaseDTO());
    bool isProcessed = false;
    bool showAllAssets = false;
    Event<std::int32_t> onAssetDownloaded;
    std::map<std::string, std::weak_ptr<void>> shown; // by the address and type of their files
};

State& Current() {
    return Process::Get<State>();
}

// Set when the catalogue was damaged: the stored assets are then not trusted either.
BoolPlayerPrefs ShouldCleanUp() {
    return BoolPlayerPrefs("ShouldCleanUpAssetDBAssets");
}

bool Shows(const AssetEntry& entry, bool publishedOnly) {
    return !publishedOnly || Current().showAllAssets || entry.Published;
}

template<class T>
std::shared_ptr<const T> Share(const T* part) {
    // The aliasing constructor points at the part but counts references on the whole catalogue.
    // The part must therefore belong to the current catalogue, not to one that SetCatalogue has
    // replaced.
    return part ? std::shared_ptr<const T>(Current().catalogue, part) : nullptr;
}

template<class List, class F>
auto Select(const List& list, F wanted) {
    using T = typename List::value_type;
    std::vector<std::shared_ptr<const T>> found;
    // By reference, since Share needs the address of the element inside the catalogue; a copy
    // would dangle.
    for (const T& one : list)
        if (wanted(one)) found.push_back(Share(&one));
    return found;
}

template<class T>
std::vector<std::shared_ptr<const T>> ShareAll(const std::vector<const T*>& parts) {
    std::vector<std::shared_ptr<const T>> shared;
    for (const T* part : parts)
        shared.push_back(Share(part));
    return shared;
}

void HandleLoaded(const Loaded& loaded, bool damaged, const Delegate<bool>& onComplete) {
    Log::i(Format("Asset db loading complete with result {0}", loaded.value != nullptr));
    if (loaded.value) {
        AssetsDatabase::SetCatalogue(*loaded.value);
        // An earlier damaged load left this mark; the stored files go once a good catalogue is in
        // place.
        if (ShouldCleanUp().GetValue()) {
            ShouldCleanUp().SetValue(false);
            AssetsDatabase::DeletePersistantAssets();
        }
    } else {
        Log::e("Processing asset db failed", LogGroup::Assets);
        // Only unreadable data sets the mark; a load that failed for lack of a connection keeps
        // the stored files.
        if (damaged) ShouldCleanUp().SetValue(true);
    }
    // After a failure this still reports true if an earlier load had put a catalogue in place.
    onComplete(AssetsDatabase::IsProcessed());
}

}

void AssetsDatabase::UpdateDatabase(Delegate<bool> onComplete) {
    Log::i("Start loading Asset db");
    auto* const network = Service::TryGet<INetworkService>();
    if (!network) return onComplete(false);
    // Both lambdas share this flag through the pointer, as it must outlive this call. It is
    // atomic, which allows the parsing to run on another thread.
    const auto damaged = std::make_shared<std::atomic<bool>>(false);
    network->LoadVersionedResource<CataloguePointer>(
        "assetdb", "AssetDatabase/Download",
        [damaged](const std::string& bytes) -> CataloguePointer {
            try {
                return std::make_shared<AssetCatalogue>(IndexedObject::Read<ZeroAssetDatabaseDTO>(bytes));
            } catch (const FormatError&) {
                *damaged = true;
                throw;
            }
        },
        {&Current(), [=](const Loaded& loaded) { HandleLoaded(loaded, *damaged, onComplete); }});
}

bool AssetsDatabase::IsProcessed() {
    return Current().isProcessed;
}

void AssetsDatabase::SetCatalogue(CataloguePointer catalogue) {
    Current().catalogue = std::move(catalogue);
    Current().isProcessed = true;
}

void AssetsDatabase::SetShowAllAssets(bool value) {
    Current().showAllAssets = value;
}

Event<std::int32_t>& AssetsDatabase::OnAssetDownloaded() {
    return Current().onAssetDownloaded;
}

bool AssetsDatabase::IsAutoUnlocked(std::int32_t assetID) {
    const AssetEntryPointer entry = GetAssetEntry(assetID);
    return entry && entry->AutoUnlock;
}

AssetEntryPointer AssetsDatabase::GetAssetEntry(std::int32_t assetID) {
    return Share(Current().catalogue->FindEntry(assetID));
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAllAssetEntries(bool publishedOnly) {
    return Select(Current().catalogue->Entries(), [=](const AssetEntry& entry) { return Shows(entry, publishedOnly); });
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAllAssetEntries(std::int32_t groupID, bool publishedOnly) {
    const AssetGroupPointer group = GetGroupEntry(groupID);
    if (!group) {
        Log::e(Format("Can't find group with id {0} while getting asset entries.", groupID), LogGroup::Assets);
        return {};
    }
    auto entries = ShareAll(group->AssetEntries);
    std::erase_if(entries, [=](const AssetEntryPointer& entry) { return !Shows(*entry, publishedOnly); });
    return entries;
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAssetEntries(AssetEntryType type, bool isMale, bool publishedOnly) {
    return Select(Current().catalogue->Entries(), [=](const AssetEntry& entry) {
        return entry.AssetType == type && entry.IsGenderCompatible(isMale) && Shows(entry, publishedOnly);
    });
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAssetEntries(AssetEntryType type,
                                                               const std::set<std::int32_t>& unlocked, bool isMale,
                                                               bool publishedOnly) {
    // Capturing by reference works because Select runs the filter before it returns. With
    // publishedOnly set, an unpublished asset 17 is still listed if unlocked holds 17 or its VIP
    // level is 1 or more.
    return Select(Current().catalogue->Entries(), [&](const AssetEntry& entry) {
        return entry.AssetType == type && entry.IsGenderCompatible(isMale) &&
               (Shows(entry, publishedOnly) || unlocked.contains(entry.Id) || GetVIPLevelForAssetID(entry.Id) > 0);
    });
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAssetEntries(AssetEntryType type, bool isMale,
                                                               AssetGroupNameId group) {
    const auto isInGroup = [=](const AssetGroup* held) { return held->Id == static_cast<std::int32_t>(group); };
    return Select(Current().catalogue->Entries(), [=](const AssetEntry& entry) {
        return entry.AssetType == type && entry.IsGenderCompatible(isMale) && Shows(entry, true) &&
               std::ranges::any_of(entry.AssetGroups, isInGroup);
    });
}

std::vector<AssetEntryPointer> AssetsDatabase::GetAssetEntries(AssetEntryLocation location, bool publishedOnly) {
    return Select(Current().catalogue->Entries(), [=](const AssetEntry& entry) {
        return entry.AssetLocationType == location && Shows(entry, publishedOnly);
    });
}

std::vector<AssetGroupPointer> AssetsDatabase::GetAllGroupEntries() {
    return Select(Current().catalogue->Groups(), [](const AssetGroup&) { return true; });
}

std::vector<AssetGroupPointer> AssetsDatabase::GetAllGroupEntries(std::int32_t assetID, bool publishedOnly) {
    const AssetEntryPointer entry = GetAssetEntry(assetID);
    if (!entry || !Shows(*entry, publishedOnly)) return {};
    return ShareAll(entry->AssetGroups);
}

AssetGroupPointer AssetsDatabase::GetGroupEntry(std::int32_t groupID) {
    return Share(Current().catalogue->FindGroup(groupID));
}

void AssetsDatabase::GetIAPGraphic(std::int32_t iapID, const std::string& foregroundImageString,
                                   const AssetCallback<Texture>& callback) {
    // iapID takes the place of an asset id: the callback gets it back, and the stored file's name
    // starts with it, as in 12_banner.png.
    RequestAsset(iapID, AssetFile::DatabaseAssetDownloadBaseUrl() + foregroundImageString, callback,
                 static_cast<int>(RequestPriority::High), AssetDownloadType::IAPForegroundImage);
}

void AssetsDatabase::GetAssetIcon(std::int32_t id, const AssetCallback<Texture>& callback) {
    // A shipped icon wins and needs no catalogue entry, so it works before the catalogue has
    // loaded.
    if (auto icon = GetResourceAsset<Texture>("AssetIcons/ClothesIcon_" + std::to_string(id)))
        return callback(id, std::move(icon));
    const AssetEntryPointer entry = GetAssetEntry(id);
    if (!entry) {
        Log::e(Format("Can't find asset with id: {0} to get thumbnail", id));
        return callback(id, nullptr);
    }
    // The generic icon stands in only here, for a known asset whose thumbnail is absent or failed;
    // an unknown id gets null above.
    RequestThumbnail<Texture>(*entry,
                              {Owner(),
                               [callback](std::int32_t arrived, const std::shared_ptr<Texture>& thumbnail) {
                                   callback(arrived, thumbnail ? thumbnail
                                                               : GetResourceAsset<Texture>("AssetIcons/ClothesIcon"));
                               }},
                              static_cast<int>(RequestPriority::Low));
}

const AssetFile* AssetsDatabase::FileOf(const AssetEntry& entry, std::string_view variantKey) {
    // An unknown variant falls back to the asset's own file. The result points into entry, so the
    // caller must hold entry while using it.
    const AssetVariant* const variant = variantKey.empty() ? nullptr : entry.FindVariant(variantKey);
    return variant ? static_cast<const AssetFile*>(variant) : &entry;
}

std::weak_ptr<void>& AssetsDatabase::Shown(const AssetURI& uri) {
    // The asset id is not part of the key, so two assets with the same address share one object.
    // The extension is, because the pointers carry no type and ReadCopy casts them back to T. For
    // a new key, operator[] adds an empty pointer, which reads as nothing held.
    return Current().shown[uri.AssetURIString() + "." + uri.FileExtention()];
}

bool AssetsDatabase::IsWebAddress(const AssetURI& uri) {
    if (uri.AssetURIType() == AssetURIType::WebResource) return true;
    Log::e(Format("Web uri is not valid for asset id: {0}", uri.AssetID()), LogGroup::Assets);
    return false;
}

Trackable* AssetsDatabase::Owner() {
    return &Current();
}

}
