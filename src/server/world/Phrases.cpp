/*
 * Finds a term's text in a language, or else in English. In reads a language's JSON file on first
 * use and keeps the terms that begin with one of a few prefixes; Get asks it for one table after
 * the other.
 */
#include "server/world/Phrases.h"

#include "base/core/Files.h"
#include "base/core/Json.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

namespace {

// Nobody here says anything else.
constexpr std::array<std::string_view, 5> spoken{"Managers/", "Game/Fight/", "Storage/GameEvents/Name/", "Support/",
                                                "PushMessages/"};

}

const Phrases::Texts& Phrases::In(const std::string& language) {
    const auto [held, isNew] = languages.try_emplace(language);
    // The entry stays in the map, though empty, also after a refused name or a failed read, so
    // neither is tried again. The name is checked before it becomes part of a path.
    if (!isNew || !Files::IsPlainName(language)) return held->second;
    const auto file = Files::Read(files / (language + ".json"));
    if (!file) return held->second;
    const Json json = Json::Parse(*file);
    for (const auto& [term, text] : json.Members())
        if (std::ranges::any_of(spoken, [&](std::string_view kind) { return term.starts_with(kind); }))
            held->second[term] = text.AsText();
    return held->second;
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
