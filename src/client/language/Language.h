#pragma once

#include "client/language/FontCollection.h"
#include "client/language/Region.h"

namespace tolvex {

// One language that the game speaks, under all the names by which others know it.
class Language {
public:
    // Throws when there is no such culture.
    explicit Language(std::string_view languageCode);

    std::string englishLanguage; // "Portuguese (Brazil)"
    std::string languageCode;    // "pt-BR"
    std::string displayLanguage; // as the list of languages shows it
    const FontCollection* fontCollection;
    std::string storageCode;   // as the game server knows the player's language: "BR"
    std::string locKitLocCode; // as its texts are called: "pt-BR"
    bool isRTL;
    Region region;

    friend bool operator==(const Language& a, const Language& b) { return a.languageCode == b.languageCode; }
};

}
