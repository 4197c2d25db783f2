#pragma once

#include "base/core/Enumeration.h"

#include <algorithm>

namespace tolvex::EnumExtensions {

// Reads a name or number; otherwise returns false and the value 0.
template<NamedEnumeration E>
bool TryParse(std::string_view text, E& value, bool ignoreCase = false) {
    const auto parsed = Enumeration::Parse<E>(text, ignoreCase);
    value = parsed.value_or(E{});
    return parsed.has_value();
}

// The next or previous value in numeric order. Stops at the ends; returns the first value for an unlisted one.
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
