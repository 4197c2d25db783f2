#pragma once

#include "base/core/Enumeration.h"

#include <string_view>

namespace tolvex::ui {

class TextInput;

// What a text field takes.
ENUMERATION(InputValidation, std::int32_t, None = 0, Integer = 1, Float = 2, Alphanumeric = 3, Username = 4, Name = 5,
            Filename = 6, SingleName = 7, Byte = 8, GymName = 9, TeamName = 10, PrivateTournamentName = 11);

// The rules behind the kinds. Names take the letters of the Latin, Greek, Cyrillic, Hebrew, Arabic, Thai, Lao and Japanese
// syllable scripts.
class UIInputExtension {
public:
    // The character to insert at `position` of the text, perhaps in another case; 0 when it is refused. Positions count
    // characters.
    static char32_t CustomValidation(InputValidation validation, std::u32string_view text, std::size_t position,
                                     char32_t typed);
};

}
