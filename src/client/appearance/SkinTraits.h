#pragma once

#include "shared/enums/SkinTypes.h"

#include <string_view>
#include <vector>

namespace tolvex {

// Common features of people with one origin, and their most frequent variations.
struct SkinTraits {
    const char* skin;
    std::vector<std::pair<std::string_view, float>> face; // blend shapes by name, in percent
    std::vector<const char*> hair;
    std::vector<const char*> eyes; // textures Models/Eye…
};
const SkinTraits& TraitsOf(SkinTypes type);

}
