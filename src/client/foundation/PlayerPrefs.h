#pragma once

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "base/engine/Preferences.h"

#include <optional>
#include <string>
#include <utility>

namespace tolvex {

// A preference of the device, bound to its key. Every read and write goes to the store:
//   IntPlayerPrefs quality(Constant::PlayerPref::ManualQualitySettings);
//   quality.SetValue(3);
class PlayerPrefsKey {
public:
    explicit PlayerPrefsKey(std::string key) : key(std::move(key)) {}

    bool Exists() const { return Preferences::Get().Has(key); }
    void Remove() const { Preferences::Get().Delete(key); }

protected:
    const std::string key;
};

class IntPlayerPrefs : public PlayerPrefsKey {
public:
    using PlayerPrefsKey::PlayerPrefsKey;
    std::int32_t GetValue() const { return Preferences::Get().GetInt(key); }
    void SetValue(std::int32_t value) const { Preferences::Get().SetInt(key, value); }
};

// Only a stored 1 is true.
class BoolPlayerPrefs : public PlayerPrefsKey {
public:
    using PlayerPrefsKey::PlayerPrefsKey;
    bool GetValue() const { return Preferences::Get().GetInt(key) == 1; }
    void SetValue(bool value) const { Preferences::Get().SetInt(key, value ? 1 : 0); }
};

class FloatPlayerPrefs : public PlayerPrefsKey {
public:
    using PlayerPrefsKey::PlayerPrefsKey;
    float GetValue() const { return Preferences::Get().GetFloat(key); }
    void SetValue(float value) const { Preferences::Get().SetFloat(key, value); }
};

// A missing text differs from an empty one.
class StringPlayerPrefs : public PlayerPrefsKey {
public:
    using PlayerPrefsKey::PlayerPrefsKey;
    std::optional<std::string> GetValue() const {
        return Exists() ? std::optional(Preferences::Get().GetText(key)) : std::nullopt;
    }
    void SetValue(const std::string& value) const { Preferences::Get().SetText(key, value); }
};

// Any described value, as JSON. Unreadable text gives the default value.
template<class T>
class ObjectPlayerPrefs : public PlayerPrefsKey {
public:
    using PlayerPrefsKey::PlayerPrefsKey;
    T GetValue() const {
        if (!Exists()) return T{};
        try {
            return FromJson<T>(Json::Parse(Preferences::Get().GetText(key)));
        } catch (const Error&) {
            return T{};
        }
    }
    void SetValue(const T& value) const { Preferences::Get().SetText(key, ToJson(value).Dump()); }
    void Save() const { SetValue(GetValue()); }
};

}
