#pragma once

#include "shared/enums/StorageKeyType.h"

#include <functional>
#include <string>
#include <string_view>

namespace tolvex {

// Finds the texts for the text keys in the static data.
class StorageHelper {
public:
    // Set by the localization system. An empty language means the current one.
    using Resolver = std::function<std::string(StorageKeyType table, std::string_view locKey, std::string_view property,
                                               std::string_view language, bool containsFormatValues)>;
    static void SetLocalizationResolver(Resolver resolver);

    // The language for NameEN and similar functions; empty until the languages are loaded.
    static const std::string& EnglishLanguage();
    static void SetEnglishLanguage(std::string language);

    // Empty for a blank key and for "-". Without a resolver, returns the parts of the key: "Skills_jab_Name_".
    static std::string Localise(StorageKeyType table, std::string_view locKey, std::string_view property,
                                std::string_view language = {}, bool containsFormatValues = false);
};

}
