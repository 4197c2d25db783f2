/*
 * Two constant tables lead from a language code to a script, and from a script to the resource
 * names of its fonts. Collections turns the second table into FontCollection objects on first use.
 * Find and Default hand out pointers and references into that one static vector, which is not
 * changed after it is built, so callers may keep them.
 */
#include "client/language/FontBindings.h"

#include <algorithm>
#include <array>
#include <vector>

namespace tolvex {

namespace {

struct ScriptFonts {
    FontScript script;
    std::string_view regular;
    std::string_view italic;
    std::string_view bold;
};

// Gives a script the Latin fonts under its own tag, so that Find returns a collection for it
// instead of null.
constexpr ScriptFonts Latin(FontScript script) {
    return {script, "LatinRegular", "LatinItalic", "LatinBold"};
}

// Latin must stay first, because Default returns the front entry. FontScript::Unknown has no row,
// so Find gives null for it. Where the bold name repeats the regular one, MakeFont still marks
// that font as Bold.
constexpr std::array Scripts{
    Latin(FontScript::Latin),
    ScriptFonts{FontScript::Arabic, "ArabicRegular", "ArabicItalic", "ArabicBold"},
    Latin(FontScript::Bengali),
    ScriptFonts{FontScript::ChineseSimplified, "ChineseSimplifiedRegular", "ChineseSimplifiedItalic",
                "ChineseSimplifiedRegular"},
    Latin(FontScript::ChineseTraditional),
    Latin(FontScript::Cyrillic),
    Latin(FontScript::Devanagari),
    ScriptFonts{FontScript::Japanese, "JapaneseRegular", "JapaneseItalic", "JapaneseRegular"},
    ScriptFonts{FontScript::Korean, "KoreanRegular", "KoreanItalic", "KoreanRegular"},
    ScriptFonts{FontScript::Thai, "ThaiRegular", "ThaiItalic", "ThaiRegular"},
};

// The size must match the rows: a surplus row does not compile, while a missing one leaves an
// entry with an empty code.
constexpr std::array<std::pair<std::string_view, FontScript>, 19> Languages{{
    {"en-AU", FontScript::Latin}, {"en-US", FontScript::Latin},  {"pt-BR", FontScript::Latin},
    {"fr-FR", FontScript::Latin}, {"de-DE", FontScript::Latin},  {"it-IT", FontScript::Latin},
    {"ru", FontScript::Cyrillic}, {"es", FontScript::Latin},     {"tr", FontScript::Latin},
    {"en", FontScript::Latin},    {"fr", FontScript::Latin},     {"de", FontScript::Latin},
    {"it", FontScript::Latin},    {"ar-EG", FontScript::Arabic}, {"zh-CN", FontScript::ChineseSimplified},
    {"ko", FontScript::Korean},   {"id", FontScript::Latin},     {"ja", FontScript::Japanese},
    {"th", FontScript::Thai},
}};

Font MakeFont(std::string_view name, FontStyle style) {
    return {std::string(FontBindings::fontLocation) + std::string(name), style};
}

const std::vector<FontCollection>& Collections() {
    static const std::vector<FontCollection> collections = [] {
        std::vector<FontCollection> made;
        for (const ScriptFonts& fonts : Scripts)
            made.push_back({fonts.script, MakeFont(fonts.regular, FontStyle::Regular),
                            MakeFont(fonts.italic, FontStyle::Italic), MakeFont(fonts.bold, FontStyle::Bold)});
        return made;
    }();
    return collections;
}

// Returns the end of the table for an unknown code, so callers compare before reading. "ru" is
// found, "ru-RU" is not.
auto FindLanguage(std::string_view code) {
    return std::ranges::find(Languages, code, &std::pair<std::string_view, FontScript>::first);
}

}

const FontCollection* FontBindings::Find(FontScript script) {
    const auto found = std::ranges::find(Collections(), script, &FontCollection::fontScript);
    return found == Collections().end() ? nullptr : &*found;
}

const FontCollection& FontBindings::Default() {
    return Collections().front();
}

bool FontScriptBindings::Contains(std::string_view languageCode) {
    return FindLanguage(languageCode) != Languages.end();
}

FontScript FontScriptBindings::GetFontScript(std::string_view languageCode) {
    const auto found = FindLanguage(languageCode);
    // The result alone does not tell an unknown code from a Latin one; Contains does.
    return found == Languages.end() ? FontScript::Latin : found->second;
}

}
