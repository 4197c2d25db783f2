#pragma once

#include "base/core/DateTime.h"
#include "base/core/Json.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Reads typed values from external JSON; missing or invalid ones give the default.
namespace tolvex::ExtensionMethods {

std::int32_t ParseToInt(const Json& node, std::string_view key, std::int32_t defaultValue);
std::int32_t ParseToInt(const Json& node, std::string_view key, std::string_view secondKey, std::int32_t defaultValue);
bool ParseToBool(const Json& node, std::string_view key, bool defaultValue);
float ParseToFloat(const Json& node, std::string_view key, float defaultValue);
std::string ParseToString(const Json& node, std::string_view key, std::string_view defaultValue);
bool JsonDataContainsKey(const Json& node, std::string_view key);

// One number for each element; 0 for invalid ones.
std::vector<std::int32_t> ParseToIntArray(const Json& array);
std::vector<std::uint8_t> ParseToByteArray(const Json& array);

// "2024-03-05T07:08:09", without fraction and time zone.
std::string ToIsoString(const DateTime& dateTime);

}
