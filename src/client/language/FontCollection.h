/*
 * Plain data that describes a script's three fonts by resource location and style, with Latin as
 * the default script and 255 set apart from the consecutive values for an unknown one.
 */
#pragma once

#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

ENUMERATION(FontStyle, std::int32_t, Regular = 0, Italic = 1, Bold = 2);

ENUMERATION(FontScript, std::uint8_t, Latin = 0, Arabic = 1, Bengali = 2, ChineseSimplified = 3, ChineseTraditional = 4,
            Cyrillic = 5, Devanagari = 6, Japanese = 7, Korean = 8, Thai = 9, Unknown = 255);

struct Font {
    std::string resourceLocation;
    FontStyle fontStyle = FontStyle::Regular;
};

// The fonts for labels in one script.
struct FontCollection {
    FontScript fontScript = FontScript::Latin;
    Font regular;
    Font italic;
    Font bold;
};

}
