/*
 * Keeps each record as Base64 text under its key's own preference, beside a comma-separated list
 * of ids in one further preference. SaveKey extends that list before it writes a new record, and
 * Clear walks it to find what to delete. Nothing is cached, so each call reads the preferences
 * again.
 */
#include "client/foundation/StoragePlayerPrefsPersistence.h"

#include "base/core/Base64.h"
#include "base/core/Errors.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "base/engine/Preferences.h"

#include <algorithm>

namespace tolvex {

namespace {

const std::string keyIdsKey = "StorageKeyIds";

}

std::vector<std::int64_t> StoragePlayerPrefsPersistence::KeyIds() {
    std::vector<std::int64_t> ids;
    const std::string text = Preferences::Get().GetText(keyIdsKey);
    if (text.empty()) return ids;
    for (const std::string_view part : Text::Split(text, ',')) {
        const auto id = ReadText<std::int64_t>(part);
        // One bad part fails the whole call, and SaveKey and Clear with it.
        if (!id) throw FormatError("Not a valid storage key: " + std::string(part));
        ids.push_back(*id);
    }
    return ids;
}

std::optional<std::string> StoragePlayerPrefsPersistence::LoadKey(const StorageKey& key) {
    const Preferences& preferences = Preferences::Get();
    if (!preferences.Has(key.ToText())) return std::nullopt;
    return Base64::Decode(preferences.GetText(key.ToText()));
}

void StoragePlayerPrefsPersistence::SaveKey(const StorageKey& key, std::string_view record) {
    Preferences& preferences = Preferences::Get();
    const auto ids = KeyIds();
    // With the list "5,12", saving key 7 makes it "5,12,7"; saving 12 again leaves it as it is.
    if (std::ranges::find(ids, key.Key()) == ids.end())
        preferences.SetText(keyIdsKey,
                            ids.empty() ? key.ToText() : preferences.GetText(keyIdsKey) + "," + key.ToText());
    preferences.SetText(key.ToText(), Base64::Encode(record));
}

void StoragePlayerPrefsPersistence::Remove(const StorageKey& key) {
    Preferences::Get().Delete(key.ToText());
}

void StoragePlayerPrefsPersistence::Clear() {
    for (const std::int64_t id : KeyIds())
        Preferences::Get().Delete(std::to_string(id));
    // The list goes last, so that an interrupted call can be repeated for the remaining records.
    Preferences::Get().Delete(keyIdsKey);
}

}
