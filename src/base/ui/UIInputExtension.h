#pragma once

#include "base/core/Enumeration.h"

#include <string_view>

namespace tolvex::ui {

class TextInput;

// The allowed input of a text field.
ENUMERATION(InputValidation, std::int32_t, None = 0, Integer = 1, Float = 2, Alphanumeric = 3, Username = 4, Name = 5,
            Filename = 6, SingleName = 7, Byte = 8, GymName = 9, TeamName = 10, PrivateTournamentName = 11);

// The rules for each kind of input. Names can have Latin, Greek, Cyrillic, Hebrew, Arabic, Thai, Lao and Japanese kana
// letters.
class UIInputExtension {
public:
    // Returns the character to insert at `position`, possibly in another case; 0 to refuse it. Positions count
    // characters.
    static char32_t CustomValidation(InputValidation validation, std::u32string_view text, std::size_t position,
                                     char32_t typed);
};

}
