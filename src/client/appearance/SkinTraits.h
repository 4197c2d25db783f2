#pragma once

#include "shared/enums/SkinTypes.h"

#include <string_view>
#include <vector>

namespace tolvex {

// What people from one place have in common, and how they differ most often.
struct SkinTraits {
    const char* skin;
    std::vector<std::pair<std::string_view, float>> face; // blend shapes by name, in percent
    std::vector<const char*> hair;
    std::vector<const char*> eyes; // pictures Models/Eye…
};
const SkinTraits& TraitsOf(SkinTypes type);

}
