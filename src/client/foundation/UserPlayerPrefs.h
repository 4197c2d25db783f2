#pragma once

#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "base/core/Json.h"

#include <cstdint>
#include <string>

namespace tolvex {

// The owner of the preferences: the logged-in player, or else the last one on this device.
struct PreferenceOwner {
    std::int64_t userId = 0;
    std::string world;
};
HOOK(CurrentOrLastUser, player, PreferenceOwner());

// Preferences per account and world. Each value is on the disk when the call returns.
class UserPlayerPrefs {
public:
    static std::string GetUserPrefKey(const std::string& prefKey);

    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll(); // of this account in this world

    static std::int32_t GetInt(const std::string& key, std::int32_t defaultValue = 0);
    static void SetInt(const std::string& key, std::int32_t value);
    static float GetFloat(const std::string& key, float defaultValue = 0);
    static void SetFloat(const std::string& key, float value);
    static std::string GetString(const std::string& key, const std::string& defaultValue = {});
    static void SetString(const std::string& key, const std::string& value);
    static bool GetBool(const std::string& key, bool defaultValue = false);
    static void SetBool(const std::string& key, bool value);
    // An unreadable date gives the default.
    static DateTime GetDateTime(const std::string& key, DateTime defaultTime, bool storeDefaultTime = false);
    static void SetDateTime(const std::string& key, DateTime dateTime);

    // Any described value, as JSON. A missing or unreadable one gives the default value.
    template<class T>
    static T GetObject(const std::string& key) {
        T value{};
        return ReadObject(key, TypeOf<T>, &value) ? value : T{};
    }
    template<class T>
    static void SetObject(const std::string& key, const T& prefsObject) {
        SetString(key, ToJson(prefsObject).Dump());
    }

private:
    static bool ReadObject(const std::string& key, const Type& type, void* value);
};

}
