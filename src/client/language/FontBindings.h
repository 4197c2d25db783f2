#pragma once

#include "client/language/FontCollection.h"

#include <string_view>

namespace tolvex {

// The fonts of each script.
namespace FontBindings {

inline constexpr std::string_view fontLocation = "Fonts/";

// Null when no font supports the script.
const FontCollection* Find(FontScript script);
const FontCollection& Default();

}

// The script of each language.
namespace FontScriptBindings {

// Codes are compared exactly.
bool Contains(std::string_view languageCode);
// Latin for an unknown code.
FontScript GetFontScript(std::string_view languageCode);

}

}
