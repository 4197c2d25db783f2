#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace tolvex {

// The names and values of an enumeration, in the order of its declaration.
class EnumerationTable {
public:
    struct Entry {
        std::string name;
        std::int64_t value;
    };

    // `members` is the text of the declaration: "None = 0, Cash = 1000, Credits".
    EnumerationTable(std::string_view name, std::size_t width, bool isSigned, std::string_view members);

    const std::string& Name() const { return name; }
    std::size_t Width() const { return width; }
    bool IsSigned() const { return isSigned; }
    const std::vector<Entry>& Entries() const { return entries; }

    // The first name of a value, or null for an unlisted number.
    const std::string* FindName(std::int64_t value) const;
    std::optional<std::int64_t> FindValue(std::string_view name) const;
    std::optional<std::int64_t> FindValueIgnoringCase(std::string_view name) const;

private:
    std::string name;
    std::size_t width;
    bool isSigned;
    std::vector<Entry> entries;
    std::vector<std::uint32_t> byName;
    std::vector<std::uint32_t> byValue;
};

// The text of an enumeration's declaration. The table is created from it on first use.
class EnumerationText {
public:
    constexpr EnumerationText(const char* name, std::size_t width, bool isSigned, const char* members)
        : name(name), width(width), isSigned(isSigned), members(members) {}

    const EnumerationTable& Table() const;

    // All enumerations of the program, by name. Those in different classes may have the same one.
    static std::vector<const EnumerationTable*> All();

    struct Listing {
        explicit Listing(EnumerationText& text);
    };

private:
    const char* name;
    std::size_t width;
    bool isSigned;
    const char* members;
    mutable std::atomic<const EnumerationTable*> table = nullptr;
    EnumerationText* next = nullptr;
};

template<class E>
concept NamedEnumeration = std::is_enum_v<E> && requires(E value) { TableOf(value); };

namespace Enumeration {

template<NamedEnumeration E>
const EnumerationTable& Table() {
    return TableOf(E{});
}

// The name of a value, or its digits if it has none.
std::string Name(const EnumerationTable& table, std::int64_t value);
template<NamedEnumeration E>
std::string Name(E value) {
    return Name(Table<E>(), static_cast<std::int64_t>(value));
}

// Reads a name or digits. Accepts unlisted numbers.
std::optional<std::int64_t> Parse(const EnumerationTable& table, std::string_view text, bool ignoreCase);
template<NamedEnumeration E>
std::optional<E> Parse(std::string_view text, bool ignoreCase = false) {
    const auto value = Parse(Table<E>(), text, ignoreCase);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

template<NamedEnumeration E>
bool IsDefined(E value) {
    return Table<E>().FindName(static_cast<std::int64_t>(value)) != nullptr;
}

// Each listed value once, in ascending order.
std::vector<std::int64_t> Values(const EnumerationTable& table);
template<NamedEnumeration E>
std::vector<E> Values() {
    std::vector<E> values;
    for (std::int64_t value : Values(Table<E>()))
        values.push_back(static_cast<E>(value));
    return values;
}

}

}

// ENUMERATION(FightResult, std::uint8_t, RedWinner = 0, BlueWinner = 1, Tie = 2); declares the type and its names.
// Values can be numbers or earlier names.
#define ENUMERATION(NAME, WIDTH, ...)                                                                                  \
    enum class NAME : WIDTH { __VA_ARGS__ };                                                                           \
    inline constinit ::tolvex::EnumerationText NAME##Text{#NAME, sizeof(WIDTH), std::is_signed_v<WIDTH>,               \
                                                          #__VA_ARGS__};                                               \
    inline const ::tolvex::EnumerationText::Listing NAME##Listing{NAME##Text};                                         \
    inline const ::tolvex::EnumerationTable& TableOf(NAME) {                                                           \
        return NAME##Text.Table();                                                                                     \
    }                                                                                                                  \
    static_assert(true)

// The same inside a class.
#define MEMBER_ENUMERATION(NAME, WIDTH, ...)                                                                           \
    enum class NAME : WIDTH { __VA_ARGS__ };                                                                           \
    static inline constinit ::tolvex::EnumerationText NAME##Text{#NAME, sizeof(WIDTH), std::is_signed_v<WIDTH>,        \
                                                                 #__VA_ARGS__};                                        \
    static inline const ::tolvex::EnumerationText::Listing NAME##Listing{NAME##Text};                                  \
    friend const ::tolvex::EnumerationTable& TableOf(NAME) {                                                           \
        return NAME##Text.Table();                                                                                     \
    }                                                                                                                  \
    static_assert(true)
