/*
 * Converts described values to text and back by switching on the kind in their type description.
 * Optionals, pointers and enumerations recurse into their element type, lists, maps and records go
 * through JSON, and what remains is treated as a number. Reading reports bad text by returning
 * false, and a number is stored only after the whole text has been accepted.
 */
#include "base/core/ValueText.h"

#include "base/core/Errors.h"
#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/NumberKind.h"
#include "base/core/Text.h"

#include <charconv>
#include <cmath>

namespace tolvex {

namespace {

template<class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

template<class T>
std::string NumberText(const void* value) {
    char text[40];
    const auto end = std::to_chars(text, text + sizeof(text), As<T>(value)).ptr;
    return {text, end};
}

template<class T>
bool ReadNumber(void* value, std::string_view text) {
    text = Text::Trim(text);
    // from_chars accepts a minus sign but no plus, so the plus is removed here.
    if (text.starts_with('+')) text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Refuses a number that is out of range for T, and text left after it: "12a" stops at "a" and
    // fails.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    *static_cast<T*>(value) = number;
    return true;
}

bool ReadBool(void* value, std::string_view text) {
    const std::string word = Text::ToLowerAscii(Text::Trim(text));
    if (word != "true" && word != "false") return false;
    *static_cast<bool*>(value) = word == "true";
    return true;
}

// Widens an enumeration's number to 64 bits. Unsigned values above the signed maximum turn
// negative here; ReadEnumeration casts them back for unsigned enumerations.
std::int64_t IntegerOf(const Type& type, const void* value) {
    return WithNumber(type.kind, [&](auto zero) { return static_cast<std::int64_t>(As<decltype(zero)>(value)); });
}

bool ReadEnumeration(const Type& type, void* value, std::string_view text) {
    const auto number = Enumeration::Parse(type.names(), text, false);
    if (!number) return false;
    // Refuses numbers that are too large for the enumeration.
    const std::string digits =
        type.names().IsSigned() ? std::to_string(*number) : std::to_string(static_cast<std::uint64_t>(*number));
    // Reading the digits again as the element type checks the range: 300 fails if the element is
    // an unsigned 8-bit number.
    return ReadText(*type.element, value, digits);
}

}

std::string WriteText(const Type& type, const void* value) {
    switch (type.kind) {
    case Kind::Bool:
        return As<bool>(value) ? "true" : "false";
    case Kind::Text:
        return As<std::string>(value);
    case Kind::Enumeration:
        return Enumeration::Name(type.names(), IntegerOf(*type.element, value));
    case Kind::Value:
        return type.toText(value);
    case Kind::Optional:
    case Kind::Pointer: {
        // An empty optional and one that holds an empty text are both written as "".
        const void* held = type.get(value);
        return held ? WriteText(*type.element, held) : std::string();
    }
    case Kind::List:
    case Kind::Map:
    case Kind::Record:
        return ToJson(type, value).Dump();
    case Kind::Reference:
        return {};
    default:
        return WithNumber(type.kind, [&](auto zero) { return NumberText<decltype(zero)>(value); });
    }
}

bool ReadText(const Type& type, void* value, std::string_view text) {
    switch (type.kind) {
    case Kind::Bool:
        return ReadBool(value, text);
    case Kind::Text:
        static_cast<std::string*>(value)->assign(text);
        return true;
    case Kind::Enumeration:
        return ReadEnumeration(type, value, text);
    case Kind::Value:
        return type.fromText(value, text);
    case Kind::Optional:
    case Kind::Pointer:
        // Clearing first means that empty text leaves the value empty. Other text is read into a
        // newly filled element, which stays there even if reading fails.
        type.clear(value);
        return text.empty() || ReadText(*type.element, type.fill(value), text);
    case Kind::List:
    case Kind::Map:
    case Kind::Record:
        // Only format errors count as invalid text; other exceptions reach the caller.
        try {
            FromJson(Json::Parse(text), type, value);
            return true;
        } catch (const FormatError&) {
            return false;
        }
    // References have no text form: they are written as empty text and can't be read.
    case Kind::Reference:
        return false;
    default:
        if (type.names) return ReadEnumeration(type, value, text); // a number that also accepts names
        return WithNumber(type.kind, [&](auto zero) { return ReadNumber<decltype(zero)>(value, text); });
    }
}

}
