/*
 * Turns the flat records of the asset database into entries, groups and variants that point to
 * each other. The constructor first adds the objects, then links them, and finally derives each
 * entry's gender from its groups. The deques own the objects, while the maps and links hold plain
 * pointers into them, valid as long as the catalogue lives.
 */
#include "client/device/assets/AssetCatalogue.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"

namespace tolvex {

namespace {

// Returns nothing, so that a method without a result can log and leave in one statement.
void Complain(const char* what, std::int32_t id) {
    Log::e(Format(what, id), LogGroup::Assets);
}

template<class T>
T* Find(const std::map<std::int32_t, T*>& byId, std::int32_t id) {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}

// Found by the names of its groups. The word "female" contains "male".
AssetGenderCompatibility GenderOf(const AssetEntry& entry) {
    bool male = false;
    bool female = false;
    for (const AssetGroup* group : entry.AssetGroups) {
        const std::string name = Text::ToLower(group->GroupName);
        // The longer word is tested first: "Female Shoes" also contains "male" and would otherwise
        // count as male.
        if (name.find("female") != std::string::npos)
            female = true;
        else if (name.find("male") != std::string::npos)
            male = true;
    }
    // Equal flags mean that the groups name both genders or neither, and either way the asset fits
    // everyone.
    if (male == female) return AssetGenderCompatibility::All;
    return male ? AssetGenderCompatibility::MaleOnly : AssetGenderCompatibility::FemaleOnly;
}

}

AssetCatalogue::AssetCatalogue(const ZeroAssetDatabaseDTO& database) {
    // Entries and groups come first because variants and links look them up by id.
    for (const auto& record : database.AssetEntries)
        Add(record);
    for (const auto& record : database.AssetGroups)
        Add(record);
    for (const auto& record : database.AssetVariants)
        Add(record);
    for (const auto& record : database.AssetGroupEntries)
        Link(record);
    // Must be last: the gender is read from the groups, which Link has just attached.
    for (AssetEntry& entry : entries)
        entry.GenderCompatibility = GenderOf(entry);
}

void AssetCatalogue::Add(const ZeroAssetEntryDTO& record) {
    // The first record with an id wins; later ones are logged and leave no trace in the catalogue.
    if (entriesById.contains(record.Id)) return Complain("The catalogue has two assets with the id {0}", record.Id);
    // Growing a deque at its end doesn't move its elements, so the pointers in the maps stay
    // valid. A vector would break them.
    AssetEntry& entry = entries.emplace_back();
    entry.Id = record.Id;
    entry.AutoUnlock = record.AutoUnlock;
    entry.Published = record.Published;
    entry.AssetLocationType = record.AssetLocationType;
    entry.AssetLocation = record.AssetLocation;
    entry.AssetName = record.Name;
    entry.AssetType = record.AssetType;
    entry.CreditPrice = record.CreditPrice;
    entry.PrestigePrice = record.PrestigePrice;
    entry.BaseCashPrice = record.CashPrice;
    entry.FileUploadId = record.FileUploadId;
    entry.FileThumbnailUploadId = record.FileThumbnailUploadId;
    entriesById[record.Id] = &entry;
}

void AssetCatalogue::Add(const ZeroAssetGroupDTO& record) {
    if (groupsById.contains(record.Id)) return Complain("The catalogue has two groups with the id {0}", record.Id);
    // The group starts without assets; Link adds them.
    groupsById[record.Id] = &groups.emplace_back(AssetGroup{record.Id, record.GroupType, record.Name, {}});
}

void AssetCatalogue::Add(const ZeroAssetEntryVariantDTO& record) {
    // Stored before the checks, so a rejected variant remains here, but no entry lists it.
    AssetVariant& variant = variants.emplace_back();
    // This is the id of the asset, so variants of one asset share it.
    variant.Id = record.AssetEntryId;
    variant.AssetName = record.Name;
    variant.AssetLocationType = record.AssetLocationType;
    variant.AssetLocation = record.AssetLocation;
    variant.FileUploadId = record.FileUploadId;

    AssetEntry* const entry = Find(entriesById, record.AssetEntryId);
    if (!entry) return Complain("Element in cacheDatabase with asset id: {0} was not found", record.AssetEntryId);
    variant.Asset = entry;
    if (record.Name.empty()) return Complain("Asset varriant asset name is empty for id: {0}", record.AssetEntryId);
    // Names are compared in lower case: "Red" and "RED" clash, and the first one stays. The early
    // return keeps the list below in step with this map.
    if (!entry->AssetVariantsNames.emplace(Text::ToLower(record.Name), &variant).second)
        return Complain("The catalogue has two variants of one name for the asset {0}", record.AssetEntryId);
    entry->AssetVariants.push_back(&variant);
}

void AssetCatalogue::Link(const ZeroAssetGroupEntryDTO& record) {
    AssetGroup* const group = Find(groupsById, record.AssetGroupId);
    AssetEntry* const entry = Find(entriesById, record.AssetEntryId);
    // Each side is checked separately, so that both ids are logged when both are missing.
    if (!group) Complain("Element in cacheDatabase with group id: {0} was not found", record.AssetGroupId);
    if (!entry) Complain("Element in cacheDatabase with asset id: {0} was not found", record.AssetEntryId);
    if (!group || !entry) return;
    group->AssetEntries.push_back(entry);
    entry->AssetGroups.push_back(group);
}

const AssetEntry* AssetCatalogue::FindEntry(std::int32_t id) const {
    return Find(entriesById, id);
}

const AssetGroup* AssetCatalogue::FindGroup(std::int32_t id) const {
    return Find(groupsById, id);
}

}
