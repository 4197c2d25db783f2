/*
 * Looks up client settings in one JSON text of the static data. The first lookup parses the whole
 * text into a map that is kept with the loaded storage, and later ones only search it. Read
 * converts a found text to the type that the caller wants, and leaves the caller's default in
 * place when that fails.
 */
#include "client/foundation/ClientStorageConfig.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "shared/data/Storage.h"
#include "shared/tables/ClientConfigGSI.h"

#include <map>

namespace tolvex {

namespace {

// The flag tells an empty map that was read from one that wasn't, so settings without entries
// aren't parsed at each lookup.
struct ClientSettings {
    bool areRead = false;
    std::map<ClientConfigType, std::string> values;
};

// A name outside ClientConfigType is skipped, but a nested value or a duplicate throws, which ends
// the reading in ReadSettings.
void Add(ClientSettings& settings, const Json::Member& setting) {
    const auto type = Enumeration::Parse<ClientConfigType>(setting.name);
    if (!type) {
        Log::i("Cannot parse config type enum: " + setting.name);
        return;
    }
    if (setting.value.IsObject() || setting.value.IsArray())
        throw FormatError("The setting " + setting.name + " is not a text.");
    if (!settings.values.emplace(*type, setting.value.ToText()).second)
        throw FormatError("The setting " + setting.name + " is defined twice.");
}

void ReadSettings(ClientSettings& settings) {
    // Set before the attempt, so that broken settings are parsed and logged once and not at each
    // lookup.
    settings.areRead = true;
    try {
        const auto row = Storage::GetGrid<ClientConfigGSI>()->Get(ClientConfigTypes::client_settings);
        const Json json = Text::IsBlank(row->Value) ? Json() : Json::Parse(row->Value);
        if (json.IsNull()) {
            Log::i("Client config parsed dictionary empty");
            return;
        }
        if (!json.IsObject()) throw FormatError("The settings are not a JSON object.");
        for (const Json::Member& setting : json.Members())
            Add(settings, setting);
    } catch (const std::exception& error) {
        // Settings added before the error stay in the map and can still be found; those after it
        // count as missing.
        Log::e(std::string("Reading and parsing from storage value exception: ") + error.what());
    }
}

}

const std::string* ClientStorageConfig::GetConfigStringValue(ClientConfigType configType) {
    if (!Storage::IsLoaded() || Storage::Version() < 1) return nullptr;
    auto& settings = Storage::Implementation()->Derived<ClientSettings>();
    if (!settings.areRead) ReadSettings(settings);
    const auto found = settings.values.find(configType);
    // Points into the map, whose entries stay in place because nothing changes them after the
    // first reading.
    return found == settings.values.end() ? nullptr : &found->second;
}

void ClientStorageConfig::Read(ClientConfigType configType, const Type& type, void* value) {
    const std::string* const text = GetConfigStringValue(configType);
    // An empty text counts as missing, even for a text setting. The value still holds the caller's
    // default here, which is what the log shows.
    if (!text || text->empty()) {
        Log::e("Getting empty or null string for the config " + Enumeration::Name(configType) +
               " returning default value " + WriteText(type, value));
        return;
    }
    // Spaces belong to a text setting but would disturb a number, so " 5 " is trimmed to "5" only
    // for the other kinds.
    const std::string_view read = type.kind == Kind::Text ? *text : Text::Trim(*text);
    if (!ReadText(type, value, read))
        Log::e("Input string was not in a correct format. Cannot convert " + *text +
               " of the client config type: " + Enumeration::Name(configType));
}

}
