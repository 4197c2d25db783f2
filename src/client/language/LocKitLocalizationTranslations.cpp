/*
 * Builds terms from sheets, keys and enumeration names and turns them into finished texts. Every
 * public method ends in GetTranslation, which looks the term up through Texts. When values are
 * wanted, they come from the list at the end of the default language's text, and a list in the
 * translation itself is cut off. The values therefore need to be right in only one language.
 */
#include "client/language/LocKitLocalizationTranslations.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

// "Currencies/Name/3" gives "3". Without a slash, rfind returns npos, and adding 1 wraps it to 0,
// so the whole term is returned.
std::string LastPart(std::string_view term) {
    return std::string(term.substr(term.rfind('/') + 1));
}

// Whether the brackets contain a colour and not values. A colour without letters looks like a large number, but no text
// ends with a colour, since it would have no effect there.
bool IsColourTag(std::string_view inside) {
    const auto isHexadecimal = [](char c) {
        return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
    };
    // This test is enough because it runs only after all characters have proved hexadecimal:
    // whatever lies above '9' is then a letter. "FF8800" is a colour, while "123456" is a value.
    const auto isLetter = [](char c) { return c > '9'; };
    return inside == "-" || (inside.size() >= 6 && inside.size() <= 8 && std::ranges::all_of(inside, isHexadecimal) &&
                             std::ranges::any_of(inside, isLetter));
}

struct ValueList {
    std::size_t bracket; // where the list begins in the text
    std::string_view values;
};

// The list of values that ends a text, as "[3;5]".
std::optional<ValueList> FindValues(std::string_view text) {
    if (!text.ends_with(']')) return std::nullopt;
    const auto bracket = text.rfind('[');
    if (bracket == std::string_view::npos) return std::nullopt;
    // In "Reach level {0} [5]" the bracket is at 16 and the size is 19, so one character is taken
    // from 17: "5". For "[]" the length is 0 and the list is empty.
    const std::string_view inside = text.substr(bracket + 1, text.size() - bracket - 2);
    return IsColourTag(inside) ? std::nullopt : std::optional(ValueList{bracket, inside});
}

// Values beyond the number of placeholders are accepted, but too few throw, which GetTranslation
// catches. "3;5" fills {0} with 3 and {1} with 5.
std::string Fill(std::string_view pattern, std::string_view values) {
    const auto parts = Text::Split(values, ';');
    if (CountPlaces(pattern) > parts.size()) throw std::invalid_argument("The text has a placeholder without a value.");
    return FormatAll(Culture::Current(), pattern, std::vector<FormatValue>(parts.begin(), parts.end()));
}

}

std::string LocKitLocalizationTranslations::GetTranslation(std::string_view term, std::string_view language,
                                                           bool containsFormattingValues) const {
    const std::string place = std::string(term) + " " + std::string(language);
    const auto found = Texts::Find(term, language);
    if (!found) {
        Log::e("Can't find term for storage table: " + place);
        return LastPart(term);
    }
    if (!containsFormattingValues) return *found;

    // A missing English text is logged but isn't fatal: without a list, the translation is
    // returned unfilled.
    const std::string english = Texts::Find(term, defaultLanguage).value_or("");
    if (english.empty()) Log::e("Can't find english term for storage table: " + place);

    // Blanks at the end must go first, because FindValues recognises a list only if the text ends
    // with "]".
    std::string_view translation = Text::TrimEnd(*found);
    // A text that consists of nothing but brackets is kept, since cutting at position 0 would
    // leave it empty. The cut falls exactly at the bracket, so a space before it stays.
    if (const auto own = FindValues(translation); own && own->bracket > 0)
        translation = translation.substr(0, own->bracket);
    const auto list = FindValues(Text::TrimEnd(english));
    // Without values the placeholders stay visible in the result, and no formatting is tried.
    if (!list || list->values.empty()) return std::string(translation);
    // Formatting errors must not reach the caller, which gets the last part of the term, just as
    // for a missing text.
    try {
        return Fill(translation, list->values);
    } catch (const std::exception& error) {
        Log::ex("Wrong format for storage key " + place, error);
        return LastPart(term);
    }
}

std::string LocKitLocalizationTranslations::GetStorageLocKitLocTranslation(StorageKeyType storageKeyType,
                                                                           std::string_view locKey,
                                                                           std::string_view propertyName,
                                                                           std::string_view language,
                                                                           bool containsFormattingValues) const {
    return GetClientSheetTranslation("Storage/" + Enumeration::Name(storageKeyType), locKey, propertyName, language,
                                     containsFormattingValues);
}

std::string LocKitLocalizationTranslations::GetClientSheetTranslation(std::string_view sheetName,
                                                                      std::string_view locKey,
                                                                      std::string_view propertyName,
                                                                      std::string_view language,
                                                                      bool containsFormattingValues) const {
    // The property comes before the key in the term, although the parameters have them the other
    // way round. Trimming removes blanks at either end, such as those after a key.
    const std::string term = Text::Join(std::array{sheetName, propertyName, locKey}, "/");
    return GetTranslation(Text::Trim(term), language, containsFormattingValues);
}

std::string LocKitLocalizationTranslations::GetClientCurrencyTranslation(
    CurrencyType currencyType, LocKitLocalizationCurrencyTranslationProperty property) const {
    // The currency's number is part of the term, as in "Currencies/Name/3" for value 3.
    // Renumbering the enumeration would make the lookups miss their texts.
    return GetClientSheetTranslation("Currencies", std::to_string(static_cast<int>(currencyType)),
                                     Enumeration::Name(property), {}, false);
}

std::string
LocKitLocalizationTranslations::GetFeatureNameTranslation(LocKitLocalizationFeatureTranslationKey featureKey) const {
    // The enumerator's name is part of the term, as in "FeatureInformation/Arena/Name", so
    // renaming it requires new terms. If the text is missing, the result is just "Name".
    return GetTranslation("FeatureInformation/" + Enumeration::Name(featureKey) + "/Name", {}, false);
}

std::string LocKitLocalizationTranslations::GetFeatureDescriptionTranslation(
    LocKitLocalizationFeatureTranslationKey featureKey) const {
    return GetTranslation("FeatureInformation/" + Enumeration::Name(featureKey) + "/Description", {}, false);
}

}
