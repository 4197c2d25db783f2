#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/StorageKeyType.h"

#include <string>
#include <string_view>

namespace tolvex {

ENUMERATION(LocKitLocalizationCurrencyTranslationProperty, std::int32_t, Name = 0, Description = 1, HowToGet = 2);

ENUMERATION(LocKitLocalizationFeatureTranslationKey, std::int32_t, Tournament = 0, Fightclub = 1, Talents = 2,
            DisciplinesUnlocking = 3, Teams = 4, TeamChallenge = 5, MoveUpgrades = 6, TeamVsTeam = 7, Arena = 8,
            Gladiator = 9, PrivateTournament = 10, AdPerks = 11);

// Texts whose terms are built at run time. A missing text is logged and replaced by the last part of its term.
class LocKitLocalizationTranslations {
public:
    // The English name of the language whose texts list the values: "Reach level {0} [5]".
    explicit LocKitLocalizationTranslations(std::string defaultLanguage)
        : defaultLanguage(std::move(defaultLanguage)) {}

    // In the current language when `language` is empty. `containsFormattingValues` inserts the values that the English
    // text lists at its end.
    std::string GetTranslation(std::string_view term, std::string_view language, bool containsFormattingValues) const;

    std::string GetStorageLocKitLocTranslation(StorageKeyType storageKeyType, std::string_view locKey,
                                               std::string_view propertyName, std::string_view language,
                                               bool containsFormattingValues) const;
    std::string GetClientSheetTranslation(std::string_view sheetName, std::string_view locKey,
                                          std::string_view propertyName, std::string_view language,
                                          bool containsFormattingValues) const;
    std::string GetClientCurrencyTranslation(CurrencyType currencyType,
                                             LocKitLocalizationCurrencyTranslationProperty property) const;
    std::string GetFeatureNameTranslation(LocKitLocalizationFeatureTranslationKey featureKey) const;
    std::string GetFeatureDescriptionTranslation(LocKitLocalizationFeatureTranslationKey featureKey) const;

private:
    std::string defaultLanguage;
};

}
