/*
 * Keeps the texts of each language in memory and finds them by term. The constructor reads only
 * the list of languages; Find and Update both reach the texts through TextsOf, which loads a
 * language when it is first asked for. The current language and the keys of the loaded texts are
 * pointers into the list, so the list must not change after construction.
 */
#include "client/language/LanguageSource.h"

#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/engine/Resources.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::string_view EnglishCode = "en";

// "Portuguese (Brazil)" gives "Portuguese". Without " (" the search returns npos, and the whole
// name is kept.
std::string_view WithoutRegion(std::string_view name) {
    return name.substr(0, name.find(" ("));
}

// A missing resource reads as an empty object, so a language without texts gets an empty table and
// Find moves on to English.
std::string ReadResource(const std::string& path) {
    if (const auto text = Resources::Get().ReadText(path)) return *text;
    Log::e("There are no texts at " + path, LogGroup::Globalization);
    return "{}";
}

}

LanguageSource::TextsByTerm LanguageSource::ReadTexts(const std::string& json) {
    TextsByTerm read;
    for (const Json::Member& text : Json::Parse(json).Members())
        read.emplace(text.name, text.value.AsText());
    return read;
}

LanguageSource::LanguageSource(std::string path) : resource(std::move(path)) {
    for (const Json& language : Json::Parse(ReadResource(resource)).Elements())
        languages.push_back({language["name"].AsText(), language["code"].AsText()});
    // Pointers are taken only now that the list is complete, since push_back could move its
    // elements.
    current = FindByCode(EnglishCode);
    if (!current) return;
    currentLanguage = current->name;
}

// An exact match wins over an earlier entry that differs in its region. If only the part before
// the region matches, the first such entry in the list is taken.
const LanguageSource::SourceLanguage* LanguageSource::FindByName(std::string_view name) const {
    auto found = std::ranges::find(languages, name, &SourceLanguage::name);
    if (found == languages.end())
        found = std::ranges::find(languages, WithoutRegion(name),
                                  [](const SourceLanguage& language) { return WithoutRegion(language.name); });
    return found == languages.end() ? nullptr : &*found;
}

const LanguageSource::SourceLanguage* LanguageSource::FindByCode(std::string_view code) const {
    const auto found = std::ranges::find(languages, code, &SourceLanguage::code);
    return found == languages.end() ? nullptr : &*found;
}

bool LanguageSource::SetCurrent(std::string_view name) {
    const SourceLanguage* const wanted = FindByName(name);
    if (!wanted) return false;
    current = wanted;
    // This keeps the name that was asked for: after "English (Australia)", `current` may point to
    // "English" while CurrentLanguage still returns the longer name.
    currentLanguage = name;
    return true;
}

const LanguageSource::SourceLanguage* LanguageSource::Resolve(std::string_view language) const {
    if (language.empty()) return current;
    const SourceLanguage* const byCode = FindByCode(language);
    return byCode ? byCode : FindByName(language);
}

LanguageSource::TextsByTerm& LanguageSource::TextsOf(const SourceLanguage& language) const {
    // The entry is created before loading, so a language whose resource is missing stays empty and
    // is not read again. References to the tables stay valid when others are added, as
    // unordered_map never moves its elements.
    const auto [place, isNew] = texts.try_emplace(&language);
    if (isNew) place->second = ReadTexts(ReadResource(resource + "/" + language.code));
    return place->second;
}

std::optional<std::string> LanguageSource::Find(std::string_view term, std::string_view language) const {
    const std::string key(term);
    // An unknown language resolves to null and is skipped, which leaves English. An empty text
    // counts as missing, so it also falls through to English.
    for (const SourceLanguage* candidate : {Resolve(language), FindByCode(EnglishCode)}) {
        if (!candidate) continue;
        const TextsByTerm& known = TextsOf(*candidate);
        const auto found = known.find(key);
        if (found != known.end() && !found->second.empty()) return found->second;
    }
    return std::nullopt;
}

bool LanguageSource::Update(std::string_view code, const TextsByTerm& newTexts) {
    const SourceLanguage* const language = FindByCode(code);
    if (!language) return false;
    // The stored texts must be loaded before new ones are added. Otherwise the entry would already
    // exist, and terms absent from the update would never be read.
    TextsByTerm& known = TextsOf(*language);
    for (const auto& [term, text] : newTexts)
        if (!text.empty()) known[term] = text;
    return true;
}

}
