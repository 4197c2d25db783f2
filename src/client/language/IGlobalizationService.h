#pragma once

#include "base/core/Event.h"
#include "client/language/Language.h"
#include "client/language/LocKitLocalizationTranslations.h"

#include <optional>
#include <vector>

namespace tolvex {

ENUMERATION(CasingRule, std::int32_t, FirstLetterUpper = 0, FirstLetterLower = 1, AllUpper = 2, AllLower = 3,
            EachWordUpper = 4, EachWordLower = 5);

// The language of the game, and the formats of its texts.
class IGlobalizationService {
public:
    virtual ~IGlobalizationService() = default;

    Event<> OnLanguageChanged;
    Event<> OnRegionChanged;       // after OnLanguageChanged
    Event<> OnLocalizationUpdated; // the game server's texts have arrived

    virtual tolvex::MeasuringSystem MeasuringSystem() const = 0;
    virtual const std::vector<Language>& SupportedLanguages() const = 0;
    // Null only until the service has started.
    virtual const Language* CurrentLanguage() const = 0;
    const Region* CurrentRegion() const;
    const FontCollection& CurrentFontCollection() const;

    // An unsupported code selects English.
    virtual void ChangeLanguage(const std::string& languageCode) = 0;

    // Loads the game server's texts in the current language. Always calls `onComplete`, even if nothing was loaded.
    virtual void SyncLocalization(Delegate<> onComplete) = 0;

    // By the rules of the current language: a Turkish "i" becomes "İ".
    virtual std::string ChangeCase(std::string_view text, CasingRule casingRule) const = 0;

    virtual const LocKitLocalizationTranslations& LocKitLocTranslationsHandler() const = 0;

    // In the formats of Region. Nothing until the service has started.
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
