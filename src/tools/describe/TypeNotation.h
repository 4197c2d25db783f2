#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// A member's type in the notation of our documents: "int16", "nullable int64", "list of record GymItemDTO".
std::string TypeNotation(const Type& type);

}
