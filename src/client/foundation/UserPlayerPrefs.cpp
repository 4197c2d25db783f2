/*
 * Stores preferences separately for each account and world by adding both to the name of every
 * key. The typed getters and setters all go through GetUserPrefKey, which asks for the owner on
 * each call, so the same key leads to another value as soon as the user changes. Booleans are
 * stored as integers, and dates and objects as text.
 */
#include "client/foundation/UserPlayerPrefs.h"

#include "base/core/Errors.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Preferences.h"
#include "client/foundation/StoredDate.h"

namespace tolvex {

// The key "volume" of user 7 in world "w1" becomes "volume_w1_U7". Changing this format would
// orphan the values already stored.
std::string UserPlayerPrefs::GetUserPrefKey(const std::string& prefKey) {
    const PreferenceOwner owner = CurrentOrLastUser();
    return Format("{0}_{1}_U{2}", prefKey, owner.world, owner.userId);
}

bool UserPlayerPrefs::HasKey(const std::string& key) {
    return Preferences::Get().Has(GetUserPrefKey(key));
}

void UserPlayerPrefs::DeleteKey(const std::string& key) {
    Preferences::Get().Delete(GetUserPrefKey(key));
}

void UserPlayerPrefs::DeleteAll() {
    // An empty key leaves just the ending, such as "_w1_U7", which the names of all this owner's
    // preferences share.
    Preferences::Get().DeleteEnding(GetUserPrefKey(""));
}

std::int32_t UserPlayerPrefs::GetInt(const std::string& key, std::int32_t defaultValue) {
    return Preferences::Get().GetInt(GetUserPrefKey(key), defaultValue);
}

void UserPlayerPrefs::SetInt(const std::string& key, std::int32_t value) {
    Preferences::Get().SetInt(GetUserPrefKey(key), value);
}

float UserPlayerPrefs::GetFloat(const std::string& key, float defaultValue) {
    return Preferences::Get().GetFloat(GetUserPrefKey(key), defaultValue);
}

void UserPlayerPrefs::SetFloat(const std::string& key, float value) {
    Preferences::Get().SetFloat(GetUserPrefKey(key), value);
}

std::string UserPlayerPrefs::GetString(const std::string& key, const std::string& defaultValue) {
    return Preferences::Get().GetText(GetUserPrefKey(key), defaultValue);
}

void UserPlayerPrefs::SetString(const std::string& key, const std::string& value) {
    Preferences::Get().SetText(GetUserPrefKey(key), value);
}

bool UserPlayerPrefs::GetBool(const std::string& key, bool defaultValue) {
    // Any stored number except 0 counts as true.
    return GetInt(key, defaultValue ? 1 : 0) != 0;
}

void UserPlayerPrefs::SetBool(const std::string& key, bool value) {
    SetInt(key, value ? 1 : 0);
}

DateTime UserPlayerPrefs::GetDateTime(const std::string& key, DateTime defaultTime, bool storeDefaultTime) {
    const bool exists = HasKey(key);
    if (exists) {
        const auto stored = StoredDate::Read(GetString(key));
        if (stored) return *stored;
    }
    // An unreadable date is replaced by the default even if storeDefaultTime is false; that flag
    // matters just for a missing key.
    if (exists || storeDefaultTime) SetDateTime(key, defaultTime);
    return defaultTime;
}

void UserPlayerPrefs::SetDateTime(const std::string& key, DateTime dateTime) {
    SetString(key, StoredDate::Write(dateTime));
}

// On failure the value may be partly filled, which is why GetObject then returns a fresh one.
bool UserPlayerPrefs::ReadObject(const std::string& key, const Type& type, void* value) {
    const std::string text = GetString(key);
    if (text.empty()) return false;
    try {
        FromJson(Json::Parse(text), type, value);
        return true;
    } catch (const Error& error) {
        Log::e(std::string("User prefs getting object exception: ") + error.what());
        return false;
    }
}

}
