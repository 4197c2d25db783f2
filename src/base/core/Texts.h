#pragma once

#include <compare>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Names a text that the player reads: "Screens/Popup/common_ok".
struct Term {
    std::string Key;

    Term() = default;
    explicit Term(std::string_view key) : Key(key) {}

    bool Empty() const { return Key.empty(); }
    std::string ToText() const { return Key; }
    static std::optional<Term> FromText(std::string_view text) { return Term(text); }
    friend auto operator<=>(const Term&, const Term&) = default;
};

// Finds the text of a term. Who owns the languages installs the one provider.
namespace Texts {

class Provider {
public:
    virtual ~Provider() = default;
    // In the current language, or in the one whose code is given. None when there is no such text.
    virtual std::optional<std::string> Find(std::string_view term, std::string_view language) const = 0;
};

// Kept until the process ends or another takes its place.
void SetProvider(std::shared_ptr<const Provider> provider);
bool HasProvider();

// For terms that are built at run time and may have no text.
std::optional<std::string> Find(std::string_view term, std::string_view language = {});
// For terms that must have one: a missing text is logged once, and the term stands in its place.
std::string Get(std::string_view term);
inline std::string Get(const Term& term) {
    return Get(term.Key);
}

}

}
