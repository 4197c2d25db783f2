#pragma once

#include "base/core/Describe.h"

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Converts any described value to text for tables, templates and preferences: numbers with a point, "true" and "false",
// enumerations by name, empty values as empty text, and lists, maps and records as JSON.
std::string WriteText(const Type& type, const void* value);
template<class T>
std::string WriteText(const T& value) {
    return WriteText(TypeOf<T>, &value);
}

// False if the text is invalid or out of range; `value` may then be partly changed. Accepts bools in any letter case
// and enumerations as numbers.
bool ReadText(const Type& type, void* value, std::string_view text);
template<class T>
std::optional<T> ReadText(std::string_view text) {
    T value{};
    return ReadText(TypeOf<T>, &value, text) ? std::optional(std::move(value)) : std::nullopt;
}

}
