#pragma once

#include "base/core/Enumeration.h"

#include <string_view>
#include <vector>

namespace tolvex {

ENUMERATION(Origin, std::int32_t, American = 0, Asian = 1, Black = 2, White = 3, BlackAfrican = 4, Brazilian = 5,
            Japanese = 6, Croatian = 7, Nigerian = 8);

// What people from one place have in common, and how they differ most often.
struct OriginTraits {
    const char* skin;
    std::vector<std::pair<std::string_view, float>> face; // blend shapes by name, in percent
    std::vector<const char*> hair;
    std::vector<const char*> eyes; // pictures Models/Eye…
};
const OriginTraits& TraitsOf(Origin origin);

}
