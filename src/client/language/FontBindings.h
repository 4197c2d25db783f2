#pragma once

#include "client/language/FontCollection.h"

#include <string_view>

namespace tolvex {

// Which fonts write which script.
namespace FontBindings {

inline constexpr std::string_view fontLocation = "Fonts/";

// Null for a script that no font covers.
const FontCollection* Find(FontScript script);
const FontCollection& Default();

}

// Which script writes which language.
namespace FontScriptBindings {

// Codes are compared exactly.
bool Contains(std::string_view languageCode);
// Latin for a code that is not known.
FontScript GetFontScript(std::string_view languageCode);

}

}
