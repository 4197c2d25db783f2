#include "base/core/ValueText.h"

#include <array>
#include <charconv>
#include <stdexcept>

namespace tolvex {

namespace {

template<class T>
std::string WriteNumber(const void* value) {
    std::array<char, 64> digits;
    const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), *static_cast<const T*>(value)).ptr;
    return {digits.data(), end};
}

template<class T>
bool ReadNumber(void* value, std::string_view text) {
    if (text.size() > 1 && text[0] == '+') text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return false;
    *static_cast<T*>(value) = number;
    return true;
}

std::int64_t ReadInteger(const void* value, std::size_t width, bool isSigned) {
    switch (width) {
    case 1:
        return isSigned ? *static_cast<const std::int8_t*>(value) : *static_cast<const std::uint8_t*>(value);
    case 2:
        return isSigned ? *static_cast<const std::int16_t*>(value) : *static_cast<const std::uint16_t*>(value);
    case 4:
        return isSigned ? *static_cast<const std::int32_t*>(value) : *static_cast<const std::uint32_t*>(value);
    default:
        return *static_cast<const std::int64_t*>(value);
    }
}

bool WriteInteger(void* value, std::size_t width, std::int64_t number) {
    switch (width) {
    case 1:
        *static_cast<std::uint8_t*>(value) = static_cast<std::uint8_t>(number);
        return true;
    case 2:
        *static_cast<std::uint16_t*>(value) = static_cast<std::uint16_t>(number);
        return true;
    case 4:
        *static_cast<std::uint32_t*>(value) = static_cast<std::uint32_t>(number);
        return true;
    default:
        *static_cast<std::int64_t*>(value) = number;
        return true;
    }
}

}

std::string WriteText(const Type& type, const void* value) {
    switch (type.kind) {
    case Kind::Bool:
        return *static_cast<const bool*>(value) ? "true" : "false";
    case Kind::Int8:
        return std::to_string(*static_cast<const std::int8_t*>(value));
    case Kind::UInt8:
        return std::to_string(*static_cast<const std::uint8_t*>(value));
    case Kind::Int16:
        return WriteNumber<std::int16_t>(value);
    case Kind::UInt16:
        return WriteNumber<std::uint16_t>(value);
    case Kind::Int32:
        return WriteNumber<std::int32_t>(value);
    case Kind::UInt32:
        return WriteNumber<std::uint32_t>(value);
    case Kind::Int64:
        return WriteNumber<std::int64_t>(value);
    case Kind::UInt64:
        return WriteNumber<std::uint64_t>(value);
    case Kind::Float:
        return WriteNumber<float>(value);
    case Kind::Double:
        return WriteNumber<double>(value);
    case Kind::Text:
        return *static_cast<const std::string*>(value);
    case Kind::Enumeration: {
        const EnumerationTable& names = type.names();
        return Enumeration::Name(names, ReadInteger(value, type.size, names.IsSigned()));
    }
    case Kind::Value:
        if (type.toText) return type.toText(value);
        break;
    case Kind::Optional: {
        const void* held = type.get(value);
        return held ? WriteText(*type.element, held) : "";
    }
    default:
        break;
    }
    throw std::logic_error("This kind of value has no text.");
}

bool ReadText(const Type& type, void* value, std::string_view text) {
    switch (type.kind) {
    case Kind::Bool:
        if (text != "true" && text != "false") return false;
        *static_cast<bool*>(value) = text == "true";
        return true;
    case Kind::Int8:
        return ReadNumber<std::int8_t>(value, text);
    case Kind::UInt8:
        return ReadNumber<std::uint8_t>(value, text);
    case Kind::Int16:
        return ReadNumber<std::int16_t>(value, text);
    case Kind::UInt16:
        return ReadNumber<std::uint16_t>(value, text);
    case Kind::Int32:
        return ReadNumber<std::int32_t>(value, text);
    case Kind::UInt32:
        return ReadNumber<std::uint32_t>(value, text);
    case Kind::Int64:
        return ReadNumber<std::int64_t>(value, text);
    case Kind::UInt64:
        return ReadNumber<std::uint64_t>(value, text);
    case Kind::Float:
        return ReadNumber<float>(value, text);
    case Kind::Double:
        return ReadNumber<double>(value, text);
    case Kind::Text:
        *static_cast<std::string*>(value) = text;
        return true;
    case Kind::Enumeration: {
        const auto number = Enumeration::Parse(type.names(), text, false);
        return number && WriteInteger(value, type.size, *number);
    }
    case Kind::Value:
        return type.fromText && type.fromText(value, text);
    case Kind::Optional: {
        type.clear(value);
        if (text.empty()) return true;
        if (ReadText(*type.element, type.fill(value), text)) return true;
        type.clear(value);
        return false;
    }
    default:
        return false;
    }
}

}
