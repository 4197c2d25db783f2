#pragma once

#include "base/core/Completion.h"
#include "client/language/LanguageSource.h"
#include "client/language/LocKitLocalizationTranslations.h"

namespace tolvex {

// Null when the load failed.
using ServerTranslations = std::shared_ptr<const LanguageSource::TextsByTerm>;

// Manages the texts for the globalization service: selects their language and adds those of the game server.
class LocKitLocalizationHandler : public Trackable {
public:
    static constexpr std::string_view locKitLocAssetResourceFile = "LocKitLanguages";

    // `defaultLanguage` is the English name of the language whose texts list their values.
    explicit LocKitLocalizationHandler(std::string defaultLanguage);

    LocKitLocalizationTranslations TranslationsHandler;

    const std::string& CurrentLanguage() const { return source->CurrentLanguage(); }
    void SetLanguage(const std::string& language, const std::string& languageCode);
    void SetRegion(const std::string& regionCode) { source->CurrentRegion = regionCode; }

    // Loads the texts of one language ("pt-BR"): from the game server, unless a test replaces this.
    Delegate<const std::string&, const Completion<ServerTranslations>&> loadTranslations = {
        this, &LocKitLocalizationHandler::LoadFromServer};

    // Reports once whether texts arrived and were applied. A failure leaves all texts unchanged.
    void UpdateFromServer(const Completion<bool>& onComplete, const std::string& languageCode);

private:
    void LoadFromServer(const std::string& code, const Completion<ServerTranslations>& onLoaded);
    void Apply(const ServerTranslations& translations, const std::string& code, const Completion<bool>& onComplete);

    std::shared_ptr<LanguageSource> source;
};

}
