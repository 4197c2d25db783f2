/*
 * Finds the language files in a folder and looks up texts in them. Find only notes the files, In
 * picks a language and reads its file once, and Get tries the wanted language before English.
 * References that Get returns to loaded texts end with the next Find, which clears everything.
 */
#include "server/foundation/Phrases.h"

#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Text.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

namespace {

// The server only uses texts with these prefixes.
constexpr std::array<std::string_view, 5> spoken{"Managers/", "Game/Fight/", "Storage/GameEvents/Name/", "Support/",
                                                 "PushMessages/"};

}

void Phrases::Find(const std::filesystem::path& folder) {
    languages.clear();
    // With the error code, a missing folder gives an empty range instead of an exception, so there
    // are just no languages.
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
        if (entry.path().extension() == ".json")
            languages[Text::ToLower(entry.path().stem().string())].file = entry.path();
}

const Phrases::Texts& Phrases::In(const std::string& language) {
    static const Texts none;
    const std::string wanted = Text::ToLower(language);
    auto found = languages.find(wanted);
    if (found == languages.end()) {
        // Without an exact match, the part before the hyphen decides: "ar-EG" can find "ar", and
        // "BR" finds "pt-br" by its ending. The first match in alphabetical order wins.
        const std::string name = wanted.substr(0, wanted.find('-'));
        found = std::ranges::find_if(languages, [&](const auto& one) {
            return !name.empty() &&
                   (one.first == name || one.first.starts_with(name + "-") || one.first.ends_with("-" + name));
        });
    }
    if (found == languages.end()) return none;
    auto& [file, texts] = found->second;
    if (texts) return *texts;
    texts.emplace();
    const Json json = Json::Parse(Files::Read(file).value_or("{}"));
    for (const auto& [term, text] : json.Members())
        if (std::ranges::any_of(spoken, [&](std::string_view kind) { return term.starts_with(kind); }))
            (*texts)[term] = text.AsText();
    return *texts;
}

const std::string& Phrases::Get(const std::string& language, const std::string& term) {
    static const std::string none;
    for (const std::string& each : {language, std::string("en")}) {
        const Texts& texts = In(each);
        const auto found = texts.find(term);
        if (found != texts.end()) return found->second;
    }
    return none;
}

}
