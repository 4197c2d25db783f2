/*
 * Decides for each typed character whether a text field takes it, changes it or refuses it with 0.
 * CustomValidation picks the rule by kind; most look at the character alone, while numbers and
 * names also depend on the text around the position.
 */
#include "base/ui/UIInputExtension.h"

#include "base/core/NameCharacters.h"
#include "base/core/Text.h"
#include "base/ui/TextInput.h"

#include <unicode/uchar.h>

namespace tolvex::ui {

using NameCharacters::IsDigit;
using NameCharacters::IsLetter;

namespace {

constexpr std::u32string_view NonAllowedChars = U":/\\<>|^*;\"`\t\n";

char32_t Upper(char32_t c) {
    return static_cast<char32_t>(u_toupper(static_cast<UChar32>(c)));
}
char32_t Lower(char32_t c) {
    return static_cast<char32_t>(u_tolower(static_cast<UChar32>(c)));
}

// Words begin with a capital; allows single spaces, and one apostrophe between letters.
char32_t ValidateName(std::u32string_view text, std::size_t position, char32_t typed) {
    const std::u32string_view left = text.substr(0, position);
    // The start of the text counts as a space, so the first letter becomes a capital and a leading
    // space is refused.
    const char32_t before = left.empty() ? U' ' : left.back();
    const char32_t after = position < text.size() ? text[position] : U'\0';
    const auto parts = [](char32_t c) { return c == ' ' || c == '\''; };
    // After an apostrophe the case stays as typed, which allows both "D'Angelo" and "D'angelo".
    // Elsewhere "mARIA" becomes "Maria".
    if (IsLetter(typed)) return before == '\'' ? typed : before == ' ' ? Upper(typed) : Lower(typed);
    // Looks at both sides, because a space can also be inserted in front of an existing one.
    if (typed == ' ') return parts(before) || parts(after) ? 0 : typed;
    if (typed == '\'') return parts(before) || after == '\'' || text.find(U'\'') != text.npos ? 0 : typed;
    return 0;
}

}

char32_t UIInputExtension::CustomValidation(InputValidation validation, std::u32string_view text, std::size_t position,
                                            char32_t typed) {
    const auto when = [typed](bool allowed) { return allowed ? typed : 0; };
    // A minus must be the first character and the only one of its kind.
    const auto isMinus = [&] { return typed == '-' && position == 0 && text.find(U'-') == text.npos; };
    const bool isWord = NameCharacters::IsAllowed(typed);
    switch (validation) {
    case InputValidation::None:
        return typed;
    case InputValidation::Integer:
        return when(IsDigit(typed) || isMinus());
    case InputValidation::Float:
        return when(IsDigit(typed) || isMinus() || (typed == '.' && text.find(U'.') == text.npos));
    case InputValidation::Alphanumeric:
        return when(isWord);
    case InputValidation::Username:
        return isWord ? Lower(typed) : 0;
    case InputValidation::Name:
        return ValidateName(text, position, typed);
    case InputValidation::Filename:
        return when(NonAllowedChars.find(typed) == NonAllowedChars.npos);
    case InputValidation::SingleName: {
        const char32_t named = ValidateName(text, position, typed);
        // Follows the rules for names, but without spaces.
        return Text::IsWhiteSpace(named) ? 0 : named;
    }
    case InputValidation::Byte:
        return when(IsDigit(typed));
    case InputValidation::GymName:
        return when(NameCharacters::IsAllowed(typed, NameCharacters::AllowedChars));
    case InputValidation::TeamName:
    case InputValidation::PrivateTournamentName:
        return when(NameCharacters::IsAllowed(typed, NameCharacters::AllowedTeamNameChars));
    }
    // Reached by numbers outside the enumeration.
    return 0;
}

}
