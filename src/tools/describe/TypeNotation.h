#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// A member's type as our documents write it: "int16", "nullable int64", "list of record GymItemDTO".
std::string TypeNotation(const Type& type);

}
