#pragma once

#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/language/LocKitLocalizationHandler.h"
#include "client/language/ReferenceFonts.h"

namespace tolvex {

namespace ui {
class Label;
}

class GlobalizationService : public IGlobalizationService, public IServiceBase, public Trackable {
public:
    static constexpr const char* playerPrefsLanguage = "SelectedLanguage";
    static constexpr const char* currentMeasuringSystemKey = "CurrentMeasuringSystem";

    // The language that somebody means by "pt", "pt_PT" or "fr-FR"; nothing when the game does not speak it.
    static std::optional<std::string> NearestTo(std::string_view name);
    static std::string ListOfLanguages();

    // Once, when the game starts: chooses the language that the player had last, or else that of the system.
    void Initialise() override;

    tolvex::MeasuringSystem MeasuringSystem() const override { return measuringSystem; }
    const std::vector<Language>& SupportedLanguages() const override { return supportedLanguages; }
    const Language* CurrentLanguage() const override { return currentLanguage ? &*currentLanguage : nullptr; }
    void ChangeLanguage(const std::string& languageCode) override;
    void SyncLocalization(Delegate<> onComplete) override;
    std::string ChangeCase(std::string_view text, CasingRule casingRule) const override;
    const LocKitLocalizationTranslations& LocKitLocTranslationsHandler() const override {
        return localizationHandler->TranslationsHandler;
    }
    LocKitLocalizationHandler& LocalizationHandler() { return *localizationHandler; }

protected:
    const Region* InvariantRegion() const override { return invariantRegion ? &*invariantRegion : nullptr; }

private:
    // Tells the label from which side its text is read. `forced` is for texts whose script is not that of the language,
    // as names that players chose.
    std::optional<std::string> PrepareText(ui::Label& label, const std::string& text, bool forced);
    void ChangeLanguage(const Language& language);
    void ApplyRegion();
    void FinishSync(const Delegate<>& onComplete, bool succeeded);

    std::vector<Language> supportedLanguages;
    std::optional<Language> defaultLanguage;
    std::optional<Language> currentLanguage;
    std::optional<Region> invariantRegion;
    tolvex::MeasuringSystem measuringSystem = tolvex::MeasuringSystem::Metric;
    std::unique_ptr<LocKitLocalizationHandler> localizationHandler;
    ReferenceFonts fonts;
};

}
