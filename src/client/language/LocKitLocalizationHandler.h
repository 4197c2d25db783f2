#pragma once

#include "base/core/Completion.h"
#include "client/language/LanguageSource.h"
#include "client/language/LocKitLocalizationTranslations.h"

namespace tolvex {

// Null when the load failed.
using ServerTranslations = std::shared_ptr<const LanguageSource::TextsByTerm>;

// Owns the texts on behalf of the globalization service: chooses their language, and puts those of the game server
// over them.
class LocKitLocalizationHandler : public Trackable {
public:
    static constexpr std::string_view locKitLocAssetResourceFile = "LocKitLanguages";

    // `defaultLanguage` is the English name of the language in which texts list their values.
    explicit LocKitLocalizationHandler(std::string defaultLanguage);

    LocKitLocalizationTranslations TranslationsHandler;

    const std::string& CurrentLanguage() const { return source->CurrentLanguage(); }
    void SetLanguage(const std::string& language, const std::string& languageCode);
    void SetRegion(const std::string& regionCode) { source->CurrentRegion = regionCode; }

    // From where the texts of one language ("pt-BR") are loaded: the game server, unless a test has its own.
    Delegate<const std::string&, const Completion<ServerTranslations>&> loadTranslations = {
        this, &LocKitLocalizationHandler::LoadFromServer};

    // Reports once whether texts arrived and were applied. Whatever goes wrong leaves all texts as they were.
    void UpdateFromServer(const Completion<bool>& onComplete, const std::string& languageCode);

private:
    void LoadFromServer(const std::string& code, const Completion<ServerTranslations>& onLoaded);
    void Apply(const ServerTranslations& translations, const std::string& code, const Completion<bool>& onComplete);

    std::shared_ptr<LanguageSource> source;
};

}
