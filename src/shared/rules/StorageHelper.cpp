/*
 * Turns text keys into texts through a resolver that another part of the program installs. The
 * resolver and the name of the English language share one state object from Process. Until a
 * resolver is set, Localise returns a readable key instead.
 */
#include "shared/rules/StorageHelper.h"

#include "base/core/Process.h"
#include "base/core/Text.h"

namespace tolvex {

namespace {

struct LocalisationState {
    StorageHelper::Resolver resolver;
    std::string english;
};

}

void StorageHelper::SetLocalizationResolver(Resolver resolver) {
    Process::Get<LocalisationState>().resolver = std::move(resolver);
}

const std::string& StorageHelper::EnglishLanguage() {
    return Process::Get<LocalisationState>().english;
}

void StorageHelper::SetEnglishLanguage(std::string language) {
    Process::Get<LocalisationState>().english = std::move(language);
}

std::string StorageHelper::Localise(StorageKeyType table, std::string_view locKey, std::string_view property,
                                    std::string_view language, bool containsFormatValues) {
    if (const auto& resolver = Process::Get<LocalisationState>().resolver) {
        if (Text::IsBlank(locKey) || locKey == "-") return {};
        return resolver(table, locKey, property, language, containsFormatValues);
    }
    std::string parts = Enumeration::Name(table);
    // An empty language still adds its underscore, which is why such keys end in one.
    for (const std::string_view part : {locKey, property, language})
        parts.append("_").append(part);
    return parts;
}

}
