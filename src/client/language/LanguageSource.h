#pragma once

#include "base/core/Texts.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace tolvex {

// All texts by language: those that came with the program, and over them what the game server sent since. A term
// without text in a language reads in English.
class LanguageSource final : public Texts::Provider {
public:
    using TextsByTerm = std::unordered_map<std::string, std::string>;

    // From a JSON object. Throws a FormatError when the text is no JSON.
    static TextsByTerm ReadTexts(const std::string& json);

    struct SourceLanguage {
        std::string name; // in English: "Portuguese (Brazil)"
        std::string code; // "pt-BR"
    };

    // The resource lists the languages in order; the texts of each lie below it by its code, and are read on first use.
    explicit LanguageSource(std::string resource);

    const std::vector<SourceLanguage>& Languages() const { return languages; }
    // By its exact name, or by a name that differs only in the region: "English (Australia)" is "English".
    const SourceLanguage* FindByName(std::string_view name) const;
    const SourceLanguage* FindByCode(std::string_view code) const;

    // The current language's name and code, as they were set.
    const std::string& CurrentLanguage() const { return currentLanguage; }
    // False when there is no language of that name; nothing changes then.
    bool SetCurrent(std::string_view name);

    std::string CurrentRegion; // an IETF tag, or empty

    // `language` is a name or a code; the current one when it is empty.
    std::optional<std::string> Find(std::string_view term, std::string_view language) const override;

    // Puts texts over those of a language. Terms that are missing or empty in them keep the text they had.
    // False when the source has no language of exactly that code.
    bool Update(std::string_view code, const TextsByTerm& texts);

private:
    const SourceLanguage* Resolve(std::string_view language) const;
    TextsByTerm& TextsOf(const SourceLanguage& language) const;

    std::string resource;
    std::vector<SourceLanguage> languages;
    const SourceLanguage* current = nullptr;
    std::string currentLanguage;
    mutable std::unordered_map<const SourceLanguage*, TextsByTerm> texts;
};

}
