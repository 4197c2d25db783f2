#pragma once

#include <compare>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// The key of a text for players: "Screens/Popup/common_ok".
struct Term {
    std::string Key;

    Term() = default;
    explicit Term(std::string_view key) : Key(key) {}

    bool Empty() const { return Key.empty(); }
    std::string ToText() const { return Key; }
    static std::optional<Term> FromText(std::string_view text) { return Term(text); }
    friend auto operator<=>(const Term&, const Term&) = default;
};

// Finds texts by key. The localization installs the only provider.
namespace Texts {

class Provider {
public:
    virtual ~Provider() = default;
    // In the current language, or in the given one. Empty if the text doesn't exist.
    virtual std::optional<std::string> Find(std::string_view term, std::string_view language) const = 0;
};

// Kept until the process ends or another one replaces it.
void SetProvider(std::shared_ptr<const Provider> provider);
bool HasProvider();

// For keys that are built at run time and may have no text.
std::optional<std::string> Find(std::string_view term, std::string_view language = {});
// For keys that must have a text: logs a missing one once and returns the key.
std::string Get(std::string_view term);
inline std::string Get(const Term& term) {
    return Get(term.Key);
}

}

}
