#pragma once

#include "base/core/Event.h"
#include "client/language/Language.h"
#include "client/language/LocKitLocalizationTranslations.h"

#include <optional>
#include <vector>

namespace tolvex {

ENUMERATION(CasingRule, std::int32_t, FirstLetterUpper = 0, FirstLetterLower = 1, AllUpper = 2, AllLower = 3,
            EachWordUpper = 4, EachWordLower = 5);

// In which language the game speaks to the player, and how its texts look.
class IGlobalizationService {
public:
    virtual ~IGlobalizationService() = default;

    Event<> OnLanguageChanged;
    Event<> OnRegionChanged;       // after OnLanguageChanged
    Event<> OnLocalizationUpdated; // the game server's texts have arrived

    virtual tolvex::MeasuringSystem MeasuringSystem() const = 0;
    virtual const std::vector<Language>& SupportedLanguages() const = 0;
    // Null until the service has started, and never after.
    virtual const Language* CurrentLanguage() const = 0;
    const Region* CurrentRegion() const;
    const FontCollection& CurrentFontCollection() const;
    FontScript CurrentFontScript() const { return CurrentFontCollection().fontScript; }

    // A code that is not supported gives English.
    virtual void ChangeLanguage(const std::string& languageCode) = 0;

    // Loads the texts that the game server has for the current language. Reports when all is over, also when nothing
    // came.
    virtual void SyncLocalization(Delegate<> onComplete) = 0;

    // By the rules of the current language: a Turkish "i" becomes "İ".
    virtual std::string ChangeCase(std::string_view text, CasingRule casingRule) const = 0;

    virtual const LocKitLocalizationTranslations& LocKitLocTranslationsHandler() const = 0;

    // As Region writes them. Nothing until the service has started.
    std::optional<std::string> LocalizeToCurrency(const AnyNumber& amount, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToLongDate(const DateTime& moment, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToLongDateTime(const DateTime& moment, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToLongTime(const DateTime& moment, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToNumber(const AnyNumber& number, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToNumber(const AnyNumber& number, unsigned decimals, bool forceAdditionalZeros,
                                                bool useInvariantRegion, bool round = true) const;
    std::optional<std::string> LocalizeToPercent(const AnyNumber& fraction, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToPercent(const AnyNumber& fraction, unsigned decimals,
                                                 bool forceAdditionalZeros, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToShortDate(const DateTime& moment, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToShortDateTime(const DateTime& moment, bool useInvariantRegion) const;
    std::optional<std::string> LocalizeToShortTime(const DateTime& moment, bool useInvariantRegion) const;

protected:
    virtual const Region* InvariantRegion() const = 0;

private:
    const Region* ChooseRegion(bool useInvariantRegion) const;
};

}
