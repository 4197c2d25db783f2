#pragma once

#include "shared/enums/StorageKeyType.h"

#include <functional>
#include <string>
#include <string_view>

namespace tolvex {

// Rows of static data carry keys instead of texts; this finds the texts.
class StorageHelper {
public:
    // Who owns the languages installs it. An empty language is the current one.
    using Resolver = std::function<std::string(StorageKeyType table, std::string_view locKey, std::string_view property,
                                               std::string_view language, bool containsFormatValues)>;
    static void SetLocalizationResolver(Resolver resolver);

    // The language in which NameEN and its like are read; empty until the languages are known.
    static const std::string& EnglishLanguage();
    static void SetEnglishLanguage(std::string language);

    // Empty for a blank key and for "-". Without a resolver the text names its parts: "Skills_jab_Name_".
    static std::string Localise(StorageKeyType table, std::string_view locKey, std::string_view property,
                                std::string_view language = {}, bool containsFormatValues = false);
};

}
