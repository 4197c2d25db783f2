#pragma once

#include "base/core/Describe.h"

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Any described value to and from text, as tables, templates and preferences hold it: numbers with a point,
// "true" and "false", enumerations by name, no value as the empty text, and lists, maps and records as JSON.
std::string WriteText(const Type& type, const void* value);
template<class T>
std::string WriteText(const T& value) {
    return WriteText(TypeOf<T>, &value);
}

// False when the text does not give a value of the type, or one that it cannot hold; `value` may then be half read.
// Bools are read in any letter case, enumerations also by number.
bool ReadText(const Type& type, void* value, std::string_view text);
template<class T>
std::optional<T> ReadText(std::string_view text) {
    T value{};
    return ReadText(TypeOf<T>, &value, text) ? std::optional(std::move(value)) : std::nullopt;
}

}
