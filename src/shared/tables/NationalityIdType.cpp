/*
 * Converts the key of a name list to text and back.
 */
#include "shared/tables/NationalityIdType.h"

#include "base/core/Errors.h"
#include "shared/data/GridKinds.h"
#include "shared/data/TextParts.h"

namespace tolvex {

std::string NationalityIdType::ToText() const {
    return std::to_string(NationalityId) + ", " + std::to_string(Type);
}

NationalityIdType NationalityIdType::Parse(std::string_view text) {
    const auto parts = TextParts(text, " ,");
    // Parts after the second are ignored.
    if (parts.size() < 2) throw FormatError("Not a nationality and a part of a name: " + std::string(text));
    // The limits 0 and 255 keep the casts to a byte from changing a number.
    return {static_cast<std::uint8_t>(GridKeys::Parse(parts[0], 0, 255)),
            static_cast<std::uint8_t>(GridKeys::Parse(parts[1], 0, 255))};
}

}
