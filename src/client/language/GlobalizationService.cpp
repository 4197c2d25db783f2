/*
 * Holds the current language and passes a change on to the translations, fonts, preferences,
 * culture and labels. Initialise builds the supported and default languages and the localization
 * handler, then selects the first language through ChangeLanguage, the same way that later
 * switches take. ApplyRegion derives the culture and measuring system from that language.
 * SyncLocalization fetches texts from the server, and its outcomes meet in FinishSync. Initialise
 * has to come before the other steps, which use the default language and the handler.
 */
#include "client/language/GlobalizationService.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/language/FontBindings.h"
#include "shared/rules/StorageHelper.h"

#include <algorithm>
#include <array>

namespace tolvex {

OFFER_SERVICE(IGlobalizationService, GlobalizationService);

namespace {

constexpr std::array<std::string_view, 15> supportedLanguageCodes{
    "en-US", "en-AU", "pt-BR", "ru", "es", "tr", "fr", "de", "it", "ar-EG", "zh-CN", "id", "ja", "ko", "th"};
constexpr std::string_view defaultLanguageCode = "en-AU";
constexpr std::string_view imperialRegion = "en-US";

// A code needs an entry in both tables. The font table also knows codes such as "en" and "fr-FR",
// which are not offered as languages here.
bool IsSupported(std::string_view code) {
    return std::ranges::find(supportedLanguageCodes, code) != supportedLanguageCodes.end() &&
           FontScriptBindings::Contains(code);
}

std::string InitialLanguage() {
    const Preferences& preferences = Preferences::Get();
    // A saved code is returned unchecked; ChangeLanguage replaces it with the default if it is not
    // supported.
    return preferences.Has(GlobalizationService::playerPrefsLanguage)
               ? preferences.GetText(GlobalizationService::playerPrefsLanguage)
               : GlobalizationService::NearestTo(Application::Get().systemCulture)
                     .value_or(std::string(defaultLanguageCode));
}

bool IsBlank(char32_t letter) {
    return letter == ' ' || letter == '\r' || letter == '\n' || letter == '\t';
}

// Works on whole code points, so a letter of several bytes is not split. Raising with ofEachWord
// turns "one two" into "One Two"; without it, only the very first code point is changed, even if
// that is a blank. The remaining letters keep their case.
template<class ChangeLetter>
std::string ChangeFirstLetters(std::string_view text, bool ofEachWord, ChangeLetter changeLetter) {
    std::string changed;
    bool isFirst = true;
    while (!text.empty()) {
        std::string letter;
        // Also shortens the text, which is what ends the loop.
        const char32_t codePoint = Text::TakeCodePoint(text);
        Text::Append(letter, codePoint);
        changed += isFirst ? changeLetter(letter) : letter;
        isFirst = ofEachWord && IsBlank(codePoint);
    }
    return changed;
}

bool HasArabicLetter(std::string_view text) {
    while (!text.empty()) {
        const char32_t letter = Text::TakeCodePoint(text);
        // These are the Unicode ranges of Arabic letters and their presentation forms. One hit is
        // enough, so a name that mixes scripts counts as Arabic.
        if ((letter >= 0x0600 && letter <= 0x06FF) || (letter >= 0xFB50 && letter <= 0xFDFF) ||
            (letter >= 0xFE70 && letter <= 0xFEFC))
            return true;
    }
    return false;
}

void TranslateLabels() {
    if (World::Exists()) ui::Label::TranslateAll();
}

}

std::optional<std::string> GlobalizationService::NearestTo(std::string_view name) {
    std::string wanted(name);
    std::ranges::replace(wanted, '_', '-');
    // A full match wins, whatever its case: "EN_us" gives "en-US".
    const auto same = std::ranges::find_if(
        supportedLanguageCodes, [&](std::string_view code) { return Text::EqualsIgnoringCase(code, wanted); });
    if (same != supportedLanguageCodes.end()) return std::string(*same);

    // Without a hyphen, find returns npos and the whole code is kept.
    const auto languageOf = [](std::string_view code) { return code.substr(0, code.find('-')); };
    // Has to precede the search below, which would give "en-US" for "en-GB" because that code is
    // first in the list. Here "en-GB" gives "en-AU".
    if (Text::EqualsIgnoringCase(languageOf(wanted), languageOf(defaultLanguageCode)))
        return std::string(defaultLanguageCode);
    // The first entry with the same language wins: "pt-PT" gives "pt-BR", and "fr-CA" gives "fr".
    const auto near = std::ranges::find_if(supportedLanguageCodes, [&](std::string_view code) {
        return Text::EqualsIgnoringCase(languageOf(code), languageOf(wanted));
    });
    return near == supportedLanguageCodes.end() ? std::nullopt : std::optional(std::string(*near));
}

std::string GlobalizationService::ListOfLanguages() {
    std::string all;
    for (const std::string_view code : supportedLanguageCodes)
        all += (all.empty() ? "" : ", ") + std::string(code);
    return all;
}

void GlobalizationService::Initialise() {
    invariantRegion.emplace(Culture::Invariant());
    Log::i("Processing supported language information", LogGroup::Globalization);
    for (const std::string_view code : supportedLanguageCodes)
        supportedLanguages.emplace_back(code);
    Log::i("Languages finished processing. Processed " + std::to_string(supportedLanguages.size()) + " languages.",
           LogGroup::Globalization);
    defaultLanguage.emplace(defaultLanguageCode);

    localizationHandler = std::make_unique<LocKitLocalizationHandler>(defaultLanguage->englishLanguage);
    fonts.LoadFonts();
    // The resolver captures its own copy of TranslationsHandler and does not refer to this
    // service.
    StorageHelper::SetLocalizationResolver([translations = localizationHandler->TranslationsHandler](
                                               StorageKeyType table, std::string_view locKey, std::string_view property,
                                               std::string_view language, bool containsFormatValues) {
        return translations.GetStorageLocKitLocTranslation(table, locKey, property, language, containsFormatValues);
    });
    ui::Label::onTextUpdated() = {this, &GlobalizationService::PrepareText};
    // Comes last because it uses the default language, the handler and the fonts prepared above.
    ChangeLanguage(InitialLanguage());
}

std::optional<std::string> GlobalizationService::PrepareText(ui::Label& label, const std::string& text, bool forced) {
    // A blank text leaves the label's direction as it was.
    if (Text::IsBlank(text)) return std::nullopt;
    // A forced text is judged by its own letters, so a Latin name reads left to right even in an
    // Arabic game. Otherwise the language decides, with left to right before one is chosen.
    label.RTLEnabled = forced ? HasArabicLetter(text) : currentLanguage && currentLanguage->isRTL;
    return text;
}

void GlobalizationService::ChangeLanguage(const std::string& languageCode) {
    if (IsSupported(languageCode)) return ChangeLanguage(Language(languageCode));
    Log::i("Unable to change language to language code " + languageCode +
               " as that language is not supported. Defaulting to English (Metric)",
           LogGroup::Globalization);
    // Passing a Language selects the other overload, so this does not call itself.
    ChangeLanguage(*defaultLanguage);
}

void GlobalizationService::ChangeLanguage(const Language& language) {
    // Choosing the same language again raises no events. At the start currentLanguage is empty and
    // equals no language, so the first call goes through.
    if (currentLanguage == language) return;
    Log::i("Changing language to " + language.languageCode + " - " + language.englishLanguage, LogGroup::Globalization);
    // Must be set before CurrentFontCollection and ApplyRegion, which read it.
    currentLanguage = language;
    StorageHelper::SetEnglishLanguage(defaultLanguage->englishLanguage);
    localizationHandler->SetLanguage(language.englishLanguage, language.languageCode);
    fonts.Use(CurrentFontCollection());
    Preferences::Get().SetText(playerPrefsLanguage, language.languageCode);
    // Listeners already see the new language and fonts, but the culture and measuring system are
    // still the former ones until ApplyRegion; OnRegionChanged tells when those have followed.
    OnLanguageChanged.RaiseEach();
    ApplyRegion();
    // Comes after ApplyRegion so that labels are translated with the new culture in place.
    TranslateLabels();
}

void GlobalizationService::ApplyRegion() {
    const Region& region = currentLanguage->region;
    Log::i("Changing region to " + region.RegionCode() + " - " + region.CultureInfo().EnglishName(),
           LogGroup::Globalization);
    Culture::SetCurrent(region.CultureInfo());
    localizationHandler->SetRegion(region.RegionCode());
    measuringSystem =
        region.RegionCode() == imperialRegion ? tolvex::MeasuringSystem::Imperial : tolvex::MeasuringSystem::Metric;
    Preferences::Get().SetInt(currentMeasuringSystemKey, static_cast<std::int32_t>(measuringSystem));
    OnRegionChanged.RaiseEach();
}

void GlobalizationService::SyncLocalization(Delegate<> onComplete) {
    Log::i("Start syncing en language");
    const auto onEnglish = [this, onComplete](bool englishSucceeded) {
        Log::i(Format("Syncing english language completed with result: {0}", englishSucceeded));
        // Read when the English texts are done and not when the sync began, so a language chosen
        // in the meantime is the one fetched.
        const std::string code = currentLanguage->locKitLocCode;
        if (code == "en") return FinishSync(onComplete, englishSucceeded);
        Log::i("Start syncing language: " + code);
        const auto onCurrent = [this, onComplete, code](bool succeeded) {
            Log::i(Format("Syncing language {0} completed with result: {1}", code, succeeded));
            FinishSync(onComplete, succeeded);
        };
        // Requested even if English failed; from here on, only this second result decides whether
        // the update is announced.
        localizationHandler->UpdateFromServer({{this, onCurrent}, false}, code);
    };
    localizationHandler->UpdateFromServer({{this, onEnglish}, false}, "en");
}

void GlobalizationService::FinishSync(const Delegate<>& onComplete, bool succeeded) {
    // Precedes the check so that the caller also hears of a failed sync. On success it runs before
    // OnLocalizationUpdated and before the labels change.
    onComplete();
    if (!succeeded) return;
    OnLocalizationUpdated.RaiseEach();
    TranslateLabels();
}

std::string GlobalizationService::ChangeCase(std::string_view text, CasingRule casingRule) const {
    // Before a language is chosen, the invariant culture supplies the rules.
    const Culture& culture = currentLanguage ? currentLanguage->region.CultureInfo() : Culture::Invariant();
    const auto upper = [&](std::string_view part) { return culture.ToUpper(part); };
    const auto lower = [&](std::string_view part) { return culture.ToLower(part); };
    switch (casingRule) {
    case CasingRule::FirstLetterUpper:
        return ChangeFirstLetters(text, false, upper);
    case CasingRule::FirstLetterLower:
        return ChangeFirstLetters(text, false, lower);
    case CasingRule::AllUpper:
        return upper(text);
    case CasingRule::AllLower:
        return lower(text);
    case CasingRule::EachWordUpper:
        return ChangeFirstLetters(text, true, upper);
    case CasingRule::EachWordLower:
        return ChangeFirstLetters(text, true, lower);
    }
    // Reached only for a value outside the enumeration; the text is then returned unchanged.
    Log::e("Unable to change case as CasingRule." + Enumeration::Name(casingRule) + " is unsupported");
    return std::string(text);
}

}
