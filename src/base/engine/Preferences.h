#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

struct sqlite3;

namespace tolvex {

// Small values saved on the device by key. Each change is written to disk before the call returns, so that nothing is
// lost if the program is killed.
class Preferences {
public:
    static Preferences& Get();

    // Without a file, or if the disk isn't writable, the values last as long as the process. A damaged file is renamed
    // and a new one is created.
    void Open(const std::filesystem::path& file);

    bool Has(const std::string& key) const { return values.contains(key); }
    std::int32_t GetInt(const std::string& key, std::int32_t otherwise = 0) const;
    float GetFloat(const std::string& key, float otherwise = 0) const;
    std::string GetText(const std::string& key, const std::string& otherwise = "") const;
    void SetInt(const std::string& key, std::int32_t value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetText(const std::string& key, const std::string& value) { Set(key, value); }
    void Delete(const std::string& key);
    void DeleteAll();
    // Deletes all keys with this ending.
    void DeleteEnding(std::string_view ending);

private:
    using Value = std::variant<std::int32_t, float, std::string>;

    enum class Changes : bool { AreKept, AreNotKept };
    void Read(const std::filesystem::path& file, Changes changes);
    void Set(const std::string& key, Value value);
    void Run(const char* statement, const std::string* key = nullptr, const Value* value = nullptr);

    std::unordered_map<std::string, Value> values;
    std::shared_ptr<sqlite3> store;
};

}
