/*
 * Derives from one culture code, such as "pt-BR", the other codes and names under which that
 * language is stored, looked up and shown. The constructor first computes what the code alone can
 * give: fonts, storage code and text code. It then reads the rest from the culture that the region
 * finds for the same code.
 */
#include "client/language/Language.h"

#include "base/core/Text.h"
#include "client/language/FontBindings.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

constexpr std::string_view EgyptianArabic = "ar-EG";

// "pt-br" becomes "BR", "de-AT" becomes "DE", and a code in neither table, such as "ja-JP", is
// only put in capitals: "JA-JP".
std::string StorageCode(std::string_view code) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 4> byRegion{
        {{"PT-BR", "BR"}, {"PT-PT", "PT"}, {"ZH-CN", "CN"}, {"ZH-TW", "TW"}}};
    constexpr std::array<std::string_view, 11> byLanguage{"IT-", "DE-", "FR-", "PT-", "ZH-", "EN-",
                                                          "ES-", "RU-", "UK-", "SV-", "TR-"};
    const std::string upper = Text::ToUpper(code);
    // Whole codes must be tried before the language prefixes, or "PT-BR" and "PT-PT" would both
    // end as "PT".
    for (const auto& [known, storageCode] : byRegion)
        if (upper == known) return std::string(storageCode);
    const bool losesRegion =
        std::ranges::any_of(byLanguage, [&](std::string_view start) { return upper.starts_with(start); });
    return losesRegion ? upper.substr(0, 2) : upper;
}

// "en-US" gives "en" and "ar-EG" gives "ar", while a code without a rule is returned with its case
// unchanged.
std::string LocKitLocCode(std::string_view code) {
    const std::string upper = Text::ToUpper(code);
    if (upper == "FR") return "fr-FR";
    if (upper.starts_with("EN-") || upper.starts_with("AR-")) return Text::ToLower(upper.substr(0, 2));
    return std::string(code);
}

std::string DisplayLanguage(const Culture& culture) {
    const std::string& code = culture.Name();
    if (code == "en-US") return "English (Imperial)";
    if (code.starts_with("en")) return "English (Metric)";
    // The brackets are mirrored, for labels that draw from left to right.
    if (code == EgyptianArabic) return "العربية )مصر(";
    return culture.NativeName();
}

}

Language::Language(std::string_view code)
    : languageCode(code),
      fontCollection(FontBindings::Find(FontScriptBindings::GetFontScript(code))),
      storageCode(StorageCode(code)),
      locKitLocCode(LocKitLocCode(code)),
      region(code) {
    // The region is declared last and so initialised last. Whatever needs its culture has to wait
    // for the constructor's body.
    isRTL = region.CultureInfo().IsRightToLeft();
    englishLanguage = region.CultureInfo().EnglishName();
    displayLanguage = DisplayLanguage(region.CultureInfo());
}

}
