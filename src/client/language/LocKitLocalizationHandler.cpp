/*
 * Connects the language source with the global text lookup and with the game server. An update
 * passes from UpdateFromServer through the replaceable loadTranslations to Apply, which merges the
 * texts into the source and reports the result. A failed load takes the same path as a null
 * pointer, so Apply is also where failures reach the caller.
 */
#include "client/language/LocKitLocalizationHandler.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"

namespace tolvex {

namespace {

// The server's file names have the region in capitals.
std::string ServerCode(const std::string& code) {
    // "pt-br" becomes "pt-BR", and "en" stays as it is. The cut after three characters relies on a
    // language part of two letters.
    return code.find('-') == std::string::npos ? code : code.substr(0, 3) + Text::ToUpper(code.substr(3));
}

}

LocKitLocalizationHandler::LocKitLocalizationHandler(std::string defaultLanguage)
    : TranslationsHandler(std::move(defaultLanguage)),
      source(std::make_shared<LanguageSource>(std::string(locKitLocAssetResourceFile))) {
    // Texts and this handler share one source, so a language set or texts added here affect later
    // lookups through Texts.
    Texts::SetProvider(source);
}

void LocKitLocalizationHandler::SetLanguage(const std::string& language, const std::string& languageCode) {
    // Only the name selects the language; the code serves the log message. On failure the previous
    // language stays current.
    if (!source->SetCurrent(language))
        Log::e("Unable to change LocKitLoc language as LocKitLoc does not contain language code " + languageCode);
}

void LocKitLocalizationHandler::UpdateFromServer(const Completion<bool>& onComplete, const std::string& languageCode) {
    if (languageCode.empty()) {
        Log::e("Empty language code, localization not updating: ");
        onComplete(false);
        return;
    }
    const std::string code = ServerCode(languageCode);
    // The code and the completion are captured by value because the reply may arrive after this
    // method has returned.
    loadTranslations(code,
                     {{this, [this, code, onComplete](
                                 const ServerTranslations& translations) { Apply(translations, code, onComplete); }},
                      nullptr});
}

void LocKitLocalizationHandler::LoadFromServer(const std::string& code,
                                               const Completion<ServerTranslations>& onLoaded) {
    auto* const network = Service::TryGet<INetworkService>();
    // Without a network service the null result is passed on at once, and Apply turns it into
    // false.
    if (!network) return onLoaded(nullptr);
    using Loaded = INetworkService::Loaded<LanguageSource::TextsByTerm>;
    // ReadTexts parses the reply into the same kind of table as the stored texts, so Update can
    // merge the two term by term.
    network->LoadVersionedResource<LanguageSource::TextsByTerm>(
        "lang_" + code, "translations/" + code, &LanguageSource::ReadTexts,
        {this, [onLoaded](const Loaded& loaded) { onLoaded(loaded.value); }});
}

void LocKitLocalizationHandler::Apply(const ServerTranslations& translations, const std::string& code,
                                      const Completion<bool>& onComplete) {
    if (!translations) return onComplete(false); // the link has reported the reason, unless the game is closing
    // Update would return true for an empty table although it changes nothing, so this case has to
    // be reported as a failure here.
    if (translations->empty()) {
        Log::e("Localization data is empty for language " + code);
        onComplete(false);
        return;
    }
    const bool known = source->Update(code, *translations);
    if (!known) Log::e("Localization data arrived for a language that the game does not have: " + code);
    onComplete(known);
}

}
