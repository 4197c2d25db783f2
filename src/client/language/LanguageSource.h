#pragma once

#include "base/core/Texts.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace tolvex {

// All texts by language: those that ship with the program, replaced by newer ones of the game server. A term without a
// text in a language uses the English one.
class LanguageSource final : public Texts::Provider {
public:
    using TextsByTerm = std::unordered_map<std::string, std::string>;

    // Reads a JSON object. Throws a FormatError when the text isn't JSON.
    static TextsByTerm ReadTexts(const std::string& json);

    struct SourceLanguage {
        std::string name; // in English: "Portuguese (Brazil)"
        std::string code; // "pt-BR"
    };

    // The resource lists the languages in order. The texts of each language are stored below it by code and loaded on
    // first use.
    explicit LanguageSource(std::string resource);

    const std::vector<SourceLanguage>& Languages() const { return languages; }
    // By its exact name, or by a name that differs only in the region: "English (Australia)" is "English".
    const SourceLanguage* FindByName(std::string_view name) const;
    const SourceLanguage* FindByCode(std::string_view code) const;

    // The current language's name and code, as they were set.
    const std::string& CurrentLanguage() const { return currentLanguage; }
    // Returns false and changes nothing when there is no language of that name.
    bool SetCurrent(std::string_view name);

    std::string CurrentRegion; // an IETF tag, or empty

    // `language` is a name or a code; the current one when it is empty.
    std::optional<std::string> Find(std::string_view term, std::string_view language) const override;

    // Replaces texts of a language. Terms that are missing or empty in `texts` keep their old text. False when no
    // language has exactly that code.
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
