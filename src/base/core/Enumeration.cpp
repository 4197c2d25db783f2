/*
 * Turns the declaration text of enumerations into tables that map names to values and back. Each
 * EnumerationText joins a linked list when its Listing is constructed, while Table parses the text
 * on first use and keeps the result in an atomic pointer. Name, Parse and Values then work on
 * signed 64-bit values, whatever the width of the enumeration.
 */
#include "base/core/Enumeration.h"

#include "base/core/Text.h"

#include <algorithm>
#include <charconv>
#include <memory>
#include <numeric>
#include <stdexcept>

namespace tolvex {

namespace {

// Constant initialization sets this before any Listing constructor runs, whatever the order of the
// source files. A later initialization could empty a list that already has entries.
constinit EnumerationText* firstText = nullptr;

// Reads the digits as unsigned after removing the sign and 0x, so "-0x10" gives -16 and
// "18446744073709551615" gives -1, which has the same 64 bits. Larger numbers, leftover characters
// and empty text give no value.
std::optional<std::int64_t> ParseNumber(std::string_view text) {
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    const bool hexadecimal = text.starts_with("0x");
    if (hexadecimal) text.remove_prefix(2);
    std::uint64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, hexadecimal ? 16 : 10);
    if (error != std::errc() || end != text.data() + text.size() || text.empty()) return std::nullopt;
    return static_cast<std::int64_t>(negative ? 0 - number : number);
}

}

EnumerationTable::EnumerationTable(std::string_view name, std::size_t width, bool isSigned, std::string_view members)
    : name(name), width(width), isSigned(isSigned) {
    // A member without a value gets the previous one plus 1, as in C++: "None = 0, Cash = 1000,
    // Credits" gives Credits 1001.
    std::int64_t next = 0;
    while (!Text::Trim(members).empty()) {
        const auto comma = members.find(',');
        std::string_view member = Text::Trim(members.substr(0, comma));
        members.remove_prefix(comma == std::string_view::npos ? members.size() : comma + 1);

        const auto equals = member.find('=');
        if (equals != std::string_view::npos) {
            const std::string_view value = Text::Trim(member.substr(equals + 1));
            const auto number = ParseNumber(value);
            // A value may be the name of an earlier member, because entries already holds those
            // read so far.
            const auto earlier = std::ranges::find(entries, value, &Entry::name);
            if (!number && earlier == entries.end())
                throw std::logic_error("Enumeration " + this->name +
                                       " has a value that is not a number: " + std::string(value));
            next = number ? *number : earlier->value;
            member = Text::Trim(member.substr(0, equals));
        }
        entries.push_back({std::string(member), next++});
    }

    // Both hold positions in entries, which itself keeps the declared order. The stable sort
    // leaves members with equal values in that order, so for "A = 1, B = 1" the search in FindName
    // stops at A.
    byName.resize(entries.size());
    std::iota(byName.begin(), byName.end(), 0U);
    byValue = byName;
    std::ranges::stable_sort(byName, {}, [this](std::uint32_t i) -> const std::string& { return entries[i].name; });
    std::ranges::stable_sort(byValue, {}, [this](std::uint32_t i) { return entries[i].value; });
}

const std::string* EnumerationTable::FindName(std::int64_t value) const {
    const auto found =
        std::ranges::lower_bound(byValue, value, {}, [this](std::uint32_t i) { return entries[i].value; });
    return found != byValue.end() && entries[*found].value == value ? &entries[*found].name : nullptr;
}

std::optional<std::int64_t> EnumerationTable::FindValue(std::string_view wanted) const {
    const auto found = std::ranges::lower_bound(
        byName, wanted, {}, [this](std::uint32_t i) -> std::string_view { return entries[i].name; });
    if (found == byName.end() || entries[*found].name != wanted) return std::nullopt;
    return entries[*found].value;
}

std::optional<std::int64_t> EnumerationTable::FindValueIgnoringCase(std::string_view wanted) const {
    const std::string lower = Text::ToLowerAscii(wanted);
    for (const Entry& entry : entries)
        if (Text::ToLowerAscii(entry.name) == lower) return entry.value;
    return std::nullopt;
}

const EnumerationTable& EnumerationText::Table() const {
    const EnumerationTable* made = table.load(std::memory_order_acquire);
    if (made) return *made;
    // Several threads may create it at once; the first one is kept until the program ends.
    auto own = std::make_unique<EnumerationTable>(name, width, isSigned, members);
    // If another thread was first, the failed exchange puts its table into made, and own deletes
    // the surplus one.
    return table.compare_exchange_strong(made, own.get()) ? *own.release() : *made;
}

EnumerationText::Listing::Listing(EnumerationText& text) {
    text.next = firstText;
    firstText = &text;
}

std::vector<const EnumerationTable*> EnumerationText::All() {
    std::vector<const EnumerationTable*> all;
    for (const EnumerationText* text = firstText; text; text = text->next)
        all.push_back(&text->Table());
    std::ranges::sort(all, {}, &EnumerationTable::Name);
    return all;
}

std::string Enumeration::Name(const EnumerationTable& table, std::int64_t value) {
    if (const std::string* name = table.FindName(value)) return *name;
    // An unsigned 64-bit value above the signed range is held as a negative number. The cast
    // restores it, so -1 becomes 18446744073709551615.
    return table.IsSigned() ? std::to_string(value) : std::to_string(static_cast<std::uint64_t>(value));
}

std::optional<std::int64_t> Enumeration::Parse(const EnumerationTable& table, std::string_view text, bool ignoreCase) {
    text = Text::Trim(text);
    if (const auto value = ignoreCase ? table.FindValueIgnoringCase(text) : table.FindValue(text)) return value;
    return ParseNumber(text);
}

std::vector<std::int64_t> Enumeration::Values(const EnumerationTable& table) {
    std::vector<std::int64_t> values;
    for (const auto& entry : table.Entries())
        values.push_back(entry.value);
    // The sort must come first, since unique removes only neighbouring duplicates.
    std::ranges::sort(values);
    values.erase(std::ranges::unique(values).begin(), values.end());
    return values;
}

}
