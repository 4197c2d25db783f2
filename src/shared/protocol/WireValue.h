#pragma once

#include "base/core/DateTime.h"
#include "base/core/Describe.h"
#include "shared/enums/WireType.h"

#include <array>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace tolvex {

class WireValue;
struct WirePair;
struct Parameter;
struct OperationRequest;
struct OperationResponse;
struct EventData;

// The type that a container declares for all its elements, as type codes. A map is followed by the types of its keys
// and values, and an array in a map by the type of its elements; Unknown means any type.
class WireShape {
public:
    constexpr WireShape() = default;
    constexpr WireShape(std::initializer_list<WireType> types) {
        for (WireType type : types)
            Add(type);
    }

    constexpr bool Add(WireType type) {
        if (length == codes.size()) return false;
        codes[length++] = type;
        return true;
    }
    constexpr bool Add(const WireShape& shape) {
        for (WireType type : shape)
            if (!Add(type)) return false;
        return true;
    }

    constexpr WireType First() const { return codes[0]; }
    constexpr const WireType* begin() const { return codes.data(); }
    constexpr const WireType* end() const { return codes.data() + length; }
    friend bool operator==(const WireShape&, const WireShape&) = default;

private:
    std::array<WireType, 7> codes{};
    std::uint8_t length = 0;
};

// A map from one-byte codes to values, in insertion order. Contains the parameters of every message, and every record
// in it.
class ParameterDictionary {
public:
    static constexpr WireShape Shape{WireType::Dictionary, WireType::Byte, WireType::Unknown};

    ParameterDictionary() = default;
    ParameterDictionary(std::initializer_list<Parameter> parameters);

    const WireValue* Find(std::uint8_t code) const;
    WireValue* Find(std::uint8_t code);
    bool Contains(std::uint8_t code) const { return Find(code) != nullptr; }
    // Replaces an existing value.
    void Set(std::uint8_t code, WireValue value);
    // Only for codes that are not in the map yet.
    void Add(std::uint8_t code, WireValue value);

    void Reserve(std::size_t count);
    std::size_t Size() const;
    bool Empty() const { return Size() == 0; }
    Parameter* begin();
    Parameter* end();
    const Parameter* begin() const;
    const Parameter* end() const;
    friend bool operator==(const ParameterDictionary& a, const ParameterDictionary& b);

    // For the log, with one parameter per line.
    std::string ToText() const;

private:
    std::vector<Parameter> parameters;
};

// An array whose elements share one type.
struct WireArray {
    WireShape element;
    std::vector<WireValue> elements;
    friend bool operator==(const WireArray& a, const WireArray& b);
};

// A map that declares the types of its keys and values.
struct WireMap {
    WireType key{};
    WireShape value;
    std::vector<WirePair> pairs;
    friend bool operator==(const WireMap& a, const WireMap& b);
};

// A map from any value to any value.
struct Hashtable {
    std::vector<WirePair> pairs;
    friend bool operator==(const Hashtable& a, const Hashtable& b);
};

// The byte is the only unsigned integer type of the protocol.
template<class T>
concept CarriedAsItIs = !std::unsigned_integral<T> || sizeof(T) == 1;

// Any value that a message can contain.
class WireValue {
public:
    using ByteArray = std::vector<std::uint8_t>;
    using ObjectArray = std::vector<WireValue>; // each element has its own type code
    using Any = std::variant<std::monostate, bool, std::uint8_t, std::int16_t, std::int32_t, std::int64_t, float,
                             double, DateTime, std::string, ByteArray, WireArray, ObjectArray, WireMap,
                             ParameterDictionary, Hashtable, std::shared_ptr<const EventData>,
                             std::shared_ptr<const OperationResponse>, std::shared_ptr<const OperationRequest>>;

    WireValue() = default;
    template<class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, WireValue> && CarriedAsItIs<std::remove_cvref_t<T>> &&
                 std::is_constructible_v<Any, T>)
    WireValue(T&& value) : any(std::forward<T>(value)) {}
    WireValue(const char* text);

    friend bool operator==(const WireValue& a, const WireValue& b);

    bool IsNull() const { return any.index() == 0; }
    // The type code before the value in a message.
    WireType Code() const;
    std::string ToText() const;

    template<class T>
    T* As() {
        return std::get_if<T>(&any);
    }
    template<class T>
    const T* As() const {
        return std::get_if<T>(&any);
    }

    Any any;
};

struct WirePair {
    WireValue key;
    WireValue value;
    friend bool operator==(const WirePair&, const WirePair&) = default;
};

struct Parameter {
    std::uint8_t code = 0;
    WireValue value;
    friend bool operator==(const Parameter&, const Parameter&) = default;
};

struct OperationRequest {
    std::uint8_t OperationCode = 0;
    ParameterDictionary Parameters;

    std::string ToText() const;
};

struct OperationResponse {
    std::uint8_t OperationCode = 0;
    std::int16_t ReturnCode = 0;
    std::string DebugMessage;
    ParameterDictionary Parameters;

    std::string ToText() const;
};

struct EventData {
    std::uint8_t Code = 0;
    ParameterDictionary Parameters;

    std::string ToText() const;
};

template<>
struct TypeMaker<ParameterDictionary> {
    static constexpr Type Make() {
        return {.kind = Kind::Value,
                .size = sizeof(ParameterDictionary),
                .info = &typeid(ParameterDictionary),
                .toText = [](const void* value) { return static_cast<const ParameterDictionary*>(value)->ToText(); },
                .fromText = [](void*, std::string_view) { return false; }};
    }
};

template<>
struct TypeMaker<WireValue> {
    static constexpr Type Make() {
        return {.kind = Kind::Value,
                .size = sizeof(WireValue),
                .info = &typeid(WireValue),
                .toText = [](const void* value) { return static_cast<const WireValue*>(value)->ToText(); },
                .fromText = [](void*, std::string_view) { return false; }};
    }
};

}
