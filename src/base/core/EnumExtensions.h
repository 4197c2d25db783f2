#pragma once

#include "base/core/Enumeration.h"

#include <algorithm>

namespace tolvex::EnumExtensions {

// By name or number; false and the value 0 for anything else.
template<NamedEnumeration E>
bool TryParse(std::string_view text, E& value, bool ignoreCase = false) {
    const auto parsed = Enumeration::Parse<E>(text, ignoreCase);
    value = parsed.value_or(E{});
    return parsed.has_value();
}

// The neighbours in order of value. The last and the first stay where they are, and a value that is not listed gives
// the first.
template<NamedEnumeration E>
E NextEnum(E value) {
    const auto values = Enumeration::Values<E>();
    const auto found = std::ranges::find(values, value);
    if (found == values.end()) return values.front();
    return found + 1 == values.end() ? *found : found[1];
}

template<NamedEnumeration E>
E PreviousEnum(E value) {
    const auto values = Enumeration::Values<E>();
    const auto found = std::ranges::find(values, value);
    return found == values.end() || found == values.begin() ? values.front() : found[-1];
}

}
