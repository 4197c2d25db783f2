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

    // The supported language that fits "pt", "pt_PT" or "fr-FR"; nothing if there is none.
    static std::optional<std::string> NearestTo(std::string_view name);
    static std::string ListOfLanguages();

    // Called once when the game starts: chooses the player's last language, or else the system's.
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
    // Sets the label's reading direction. `forced` is for texts that may use another script than the language, such as
    // names that players chose.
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
