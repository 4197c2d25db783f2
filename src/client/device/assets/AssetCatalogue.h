#pragma once

#include "client/device/assets/AssetEntry.h"
#include "shared/messages/AssetDatabase.h"

#include <deque>

namespace tolvex {

// One version of the catalogue with all its links. It never changes, and can be created on any thread.
class AssetCatalogue {
public:
    // Rows that contradict others are skipped and logged.
    explicit AssetCatalogue(const ZeroAssetDatabaseDTO& database);
    AssetCatalogue(const AssetCatalogue&) = delete;

    const std::deque<AssetEntry>& Entries() const { return entries; }
    const std::deque<AssetGroup>& Groups() const { return groups; }

    // Null when there is none.
    const AssetEntry* FindEntry(std::int32_t id) const;
    const AssetGroup* FindGroup(std::int32_t id) const;

private:
    void Add(const ZeroAssetEntryDTO& record);
    void Add(const ZeroAssetGroupDTO& record);
    void Add(const ZeroAssetEntryVariantDTO& record);
    void Link(const ZeroAssetGroupEntryDTO& record);

    std::deque<AssetEntry> entries;
    std::deque<AssetGroup> groups;
    std::deque<AssetVariant> variants;
    std::map<std::int32_t, AssetEntry*> entriesById;
    std::map<std::int32_t, AssetGroup*> groupsById;
};

}
