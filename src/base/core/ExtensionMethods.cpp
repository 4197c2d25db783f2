/*
 * Reads typed values out of JSON by taking a node's text and parsing it as the wanted type. The
 * numeric and bool functions hand the node for their key to Parse, and the array functions reach
 * it once for each element through ParseArray. ParseToString looks up its key itself, since a text
 * needs no parsing.
 */
#include "base/core/ExtensionMethods.h"

#include "base/core/Format.h"
#include "base/core/ValueText.h"

namespace tolvex {

namespace {

template<class T>
T Parse(const Json& node, T defaultValue) {
    return ReadText<T>(node.ToText()).value_or(defaultValue);
}

template<class T>
std::vector<T> ParseArray(const Json& array) {
    std::vector<T> numbers;
    // An unreadable element becomes 0 and isn't skipped, so the result has as many numbers as the
    // array has elements and their positions match.
    for (const Json& element : array.Elements())
        numbers.push_back(Parse<T>(element, 0));
    return numbers;
}

}

std::int32_t ExtensionMethods::ParseToInt(const Json& node, std::string_view key, std::int32_t defaultValue) {
    return Parse(node[key], defaultValue);
}

std::int32_t ExtensionMethods::ParseToInt(const Json& node, std::string_view key, std::string_view secondKey,
                                          std::int32_t defaultValue) {
    return Parse(node[key][secondKey], defaultValue);
}

bool ExtensionMethods::ParseToBool(const Json& node, std::string_view key, bool defaultValue) {
    return Parse(node[key], defaultValue);
}

float ExtensionMethods::ParseToFloat(const Json& node, std::string_view key, float defaultValue) {
    return Parse(node[key], defaultValue);
}

std::string ExtensionMethods::ParseToString(const Json& node, std::string_view key, std::string_view defaultValue) {
    // Find tells a missing key from a present one, so the default replaces only a missing key; an
    // empty text that is present comes back empty.
    const Json* found = node.Find(key);
    return found ? found->ToText() : std::string(defaultValue);
}

bool ExtensionMethods::JsonDataContainsKey(const Json& node, std::string_view key) {
    return node.Contains(key);
}

std::vector<std::int32_t> ExtensionMethods::ParseToIntArray(const Json& array) {
    return ParseArray<std::int32_t>(array);
}

std::vector<std::uint8_t> ExtensionMethods::ParseToByteArray(const Json& array) {
    return ParseArray<std::uint8_t>(array);
}

std::string ExtensionMethods::ToIsoString(const DateTime& dateTime) {
    return Format("{0:s}", dateTime);
}

}
