#pragma once

#include "client/language/FontCollection.h"
#include "client/language/Region.h"

namespace tolvex {

// A supported language, with the names that other systems use for it.
class Language {
public:
    // Throws when there is no such culture.
    explicit Language(std::string_view languageCode);

    std::string englishLanguage; // "Portuguese (Brazil)"
    std::string languageCode;    // "pt-BR"
    std::string displayLanguage; // as the list of languages shows it
    const FontCollection* fontCollection;
    std::string storageCode;   // the game server's code for the player's language: "BR"
    std::string locKitLocCode; // the code of its texts: "pt-BR"
    bool isRTL;
    Region region;

    friend bool operator==(const Language& a, const Language& b) { return a.languageCode == b.languageCode; }
};

}
