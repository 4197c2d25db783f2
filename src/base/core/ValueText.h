#pragma once

#include "base/core/Describe.h"

#include <string>
#include <string_view>

namespace tolvex {

// One described value as a text and back: numbers, texts, enumerations by name, values with a form of their own, and an
// optional of these ("" when it is empty). Numbers mind no culture. Lists, maps and records have no text here.
std::string WriteText(const Type& type, const void* value);

// False when the text is no such value or lies outside its range; the value is then as it was.
bool ReadText(const Type& type, void* value, std::string_view text);

}
