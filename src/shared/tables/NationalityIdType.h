#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace tolvex {

// The key of a list of names: the nationality, and first or last names.
struct NationalityIdType {
    std::uint8_t NationalityId = 0;
    std::uint8_t Type = 0; // 1 for first names, 3 for last names

    // Converts to and from "12, 3". Throws when a number is missing.
    std::string ToText() const;
    static NationalityIdType Parse(std::string_view text);

    friend auto operator<=>(const NationalityIdType&, const NationalityIdType&) = default;
};

}
