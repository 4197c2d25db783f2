/*
 * Passes lookups to the installed provider, which is kept in the process state. Looking up a text
 * works without a Process or provider and finds nothing; installing a provider needs a Process.
 */
#include "base/core/Texts.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <set>

namespace tolvex {

namespace {

struct TextState {
    std::shared_ptr<const Texts::Provider> provider;
    // Outlives a change of provider, so a key is reported only once per process.
    std::set<std::string, std::less<>> saidMissing;
};

}

void Texts::SetProvider(std::shared_ptr<const Provider> provider) {
    Process::Get<TextState>().provider = std::move(provider);
}

bool Texts::HasProvider() {
    const auto* state = Process::TryGet<TextState>();
    return state && state->provider;
}

std::optional<std::string> Texts::Find(std::string_view term, std::string_view language) {
    const auto* state = Process::TryGet<TextState>();
    return state && state->provider ? state->provider->Find(term, language) : std::nullopt;
}

std::string Texts::Get(std::string_view term) {
    if (auto text = Find(term)) return *std::move(text);
    std::string missing(term);
    // Without a Process the state can't be reached, so the key is returned unlogged. `second` is
    // true only when the key is new to the set.
    if (Process::Exists() && Process::Get<TextState>().saidMissing.insert(missing).second)
        Log::w("There is no text for \"" + missing + "\".", LogGroup::Globalization);
    return missing;
}

}
