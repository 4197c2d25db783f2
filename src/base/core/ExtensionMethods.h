#pragma once

#include "base/core/DateTime.h"
#include "base/core/Json.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Typed members of JSON that came from elsewhere: whatever is missing or has another form gives the default.
namespace tolvex::ExtensionMethods {

std::int32_t ParseToInt(const Json& node, std::string_view key, std::int32_t defaultValue);
std::int32_t ParseToInt(const Json& node, std::string_view key, std::string_view secondKey, std::int32_t defaultValue);
bool ParseToBool(const Json& node, std::string_view key, bool defaultValue);
float ParseToFloat(const Json& node, std::string_view key, float defaultValue);
std::string ParseToString(const Json& node, std::string_view key, std::string_view defaultValue);
bool JsonDataContainsKey(const Json& node, std::string_view key);

// One number for each element; 0 for what is no number.
std::vector<std::int32_t> ParseToIntArray(const Json& array);
std::vector<std::uint8_t> ParseToByteArray(const Json& array);

// "2024-03-05T07:08:09", without fraction and zone.
std::string ToIsoString(const DateTime& dateTime);

}
