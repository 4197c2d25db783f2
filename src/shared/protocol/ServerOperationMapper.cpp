#include "shared/protocol/ServerOperationMapper.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "base/core/NumberKind.h"
#include "base/core/TypeName.h"

#include <optional>

namespace tolvex::ServerOperationMapper {

namespace {

template<class T>
bool Is(const Type& type) {
    return type.kind == Kind::Value && *type.info == typeid(T);
}

// Elements that may be missing or have different types need their own type codes.
bool IsObjectArray(const Type& list) {
    const Type& element = *list.element;
    return element.kind == Kind::Pointer || element.kind == Kind::Optional || Is<ParameterDictionary>(element) ||
           Is<WireValue>(element);
}

// The type that a container declares for these elements.
WireShape ShapeOf(const Type& type) {
    const auto inside = [](WireShape outer, const WireShape& inner) {
        if (!outer.Add(inner)) throw InvalidOperationError("A member's type is nested too deeply for a message.");
        return outer;
    };
    switch (type.kind) {
    case Kind::Bool:
        return {WireType::Boolean};
    case Kind::Int8:
    case Kind::UInt8:
        return {WireType::Byte};
    case Kind::Int16:
        return {WireType::Short};
    case Kind::Int32:
        return {WireType::Integer};
    case Kind::Int64:
        return {WireType::Long};
    case Kind::Float:
        return {WireType::Float};
    case Kind::Double:
        return {WireType::Double};
    case Kind::Text:
        return {WireType::String};
    case Kind::Enumeration:
        return ShapeOf(*type.element);
    case Kind::Record:
        return ParameterDictionary::Shape;
    case Kind::List:
        if (type.element->kind == Kind::UInt8) return {WireType::ByteArray};
        if (IsObjectArray(type)) return {WireType::ObjectArray};
        return inside({WireType::Array}, ShapeOf(*type.element));
    case Kind::Map:
        return inside({WireType::Dictionary, ShapeOf(*type.key).First()}, ShapeOf(*type.element));
    default:
        if (Is<DateTime>(type)) return {WireType::DateTime};
        if (Is<ParameterDictionary>(type)) return ParameterDictionary::Shape;
        if (Is<WireValue>(type)) return {WireType::Unknown};
        throw InvalidOperationError("Arrays of type '" + TypeName(*type.info) + "' are not supported.");
    }
}

WireValue Write(const Type& type, const void* value);

WireValue WriteNumber(const Type& type, const void* value) {
    return WithNumber(type.kind, [value](auto zero) -> WireValue {
        using T = decltype(zero);
        const T number = *static_cast<const T*>(value);
        if constexpr (std::is_same_v<T, std::int8_t>)
            return static_cast<std::uint8_t>(number);
        else if constexpr (CarriedAsItIs<T>)
            return number;
        else
            return std::to_string(number);
    });
}

WireValue WriteList(const Type& type, const void* list) {
    if (type.element->kind == Kind::UInt8) return *static_cast<const WireValue::ByteArray*>(list);
    const std::size_t count = type.count(list);
    std::vector<WireValue> elements;
    elements.reserve(count);
    for (std::size_t i = 0; i < count; ++i)
        elements.push_back(Write(*type.element, type.at(list, i)));
    if (IsObjectArray(type)) return elements;
    return WireArray{ShapeOf(*type.element), std::move(elements)};
}

WireValue WriteMap(const Type& type, const void* map) {
    WireMap written{ShapeOf(*type.key).First(), ShapeOf(*type.element), {}};
    const std::size_t count = type.count(map);
    written.pairs.reserve(count);
    for (std::size_t i = 0; i < count; ++i)
        written.pairs.push_back({Write(*type.key, type.keyAt(map, i)), Write(*type.element, type.at(map, i))});
    return written;
}

WireValue Write(const Type& type, const void* value) {
    switch (type.kind) {
    case Kind::Bool:
        return *static_cast<const bool*>(value);
    case Kind::Text:
        return *static_cast<const std::string*>(value);
    case Kind::Enumeration:
        return Write(*type.element, value);
    case Kind::Optional:
    case Kind::Pointer: {
        const void* const held = type.get(value);
        return held ? Write(*type.element, held) : WireValue();
    }
    case Kind::List:
        return WriteList(type, value);
    case Kind::Map:
        return WriteMap(type, value);
    case Kind::Record:
        return ToDictionary(type.record(), value);
    case Kind::Value:
        if (Is<DateTime>(type)) return *static_cast<const DateTime*>(value);
        if (Is<ParameterDictionary>(type)) return *static_cast<const ParameterDictionary*>(value);
        if (Is<WireValue>(type)) return *static_cast<const WireValue*>(value);
        return type.toText(value);
    case Kind::Reference:
        throw InvalidOperationError("A message cannot contain a reference to an object.");
    default:
        return WriteNumber(type, value);
    }
}

[[noreturn]] void Refuse(const WireValue& value) {
    throw FormatError("The value is of type " + Enumeration::Name(value.Code()) + ".");
}

template<class T>
T Take(WireValue& value) {
    if (T* held = value.As<T>()) return std::move(*held);
    Refuse(value);
}

void Read(WireValue& value, const Type& type, void* place);

// Accepts integers of any size if the value fits, and both floating-point types.
void ReadNumber(const WireValue& value, const Type& type, void* place) {
    const bool fits = WithNumber(type.kind, [&](auto zero) {
        using T = decltype(zero);
        return std::visit(
            [place](const auto& held) {
                using From = std::decay_t<decltype(held)>;
                if constexpr (std::is_same_v<From, bool> || !std::is_arithmetic_v<From> ||
                              std::is_floating_point_v<From> != std::is_floating_point_v<T>) {
                    return false;
                } else {
                    if constexpr (std::is_integral_v<From>)
                        if (!std::in_range<T>(held) && !std::is_same_v<T, std::int8_t>) return false;
                    *static_cast<T*>(place) = static_cast<T>(held);
                    return true;
                }
            },
            value.any);
    });
    if (!fits) Refuse(value);
}

void ReadList(WireValue& value, const Type& type, void* list) {
    if (type.element->kind == Kind::UInt8 && value.As<WireValue::ByteArray>()) {
        *static_cast<WireValue::ByteArray*>(list) = Take<WireValue::ByteArray>(value);
        return;
    }
    auto* const array = value.As<WireArray>();
    auto elements = array ? std::move(array->elements) : Take<WireValue::ObjectArray>(value);
    type.clear(list);
    for (WireValue& element : elements)
        if (!element.IsNull()) Read(element, *type.element, type.append(list)); // skips missing elements
}

void ReadPair(WireValue& key, WireValue& value, const Type& type, void* map) {
    struct Key {
        const Type& type;
        WireValue& value;
    };
    Key wanted{*type.key, key};
    void* const place = type.insert(map, &wanted, [](void* context, void* target) {
        auto& [keyType, keyValue] = *static_cast<Key*>(context);
        Read(keyValue, keyType, target);
        return true;
    });
    Read(value, *type.element, place);
}

void ReadMap(WireValue& value, const Type& type, void* map) {
    type.clear(map);
    if (auto* parameters = value.As<ParameterDictionary>()) {
        for (auto& [code, held] : *parameters) {
            WireValue key = code;
            ReadPair(key, held, type, map);
        }
        return;
    }
    auto* const table = value.As<Hashtable>();
    auto pairs = table ? std::move(table->pairs) : Take<WireMap>(value).pairs;
    for (auto& [key, held] : pairs)
        ReadPair(key, held, type, map);
}

void ReadNull(const Type& type, void* place) {
    if (type.clear)
        type.clear(place);
    else if (type.kind == Kind::Text)
        static_cast<std::string*>(place)->clear();
}

void Read(WireValue& value, const Type& type, void* place) {
    if (Is<WireValue>(type)) {
        *static_cast<WireValue*>(place) = std::move(value);
        return;
    }
    if (value.IsNull()) return ReadNull(type, place);
    if (type.kind == Kind::Optional || type.kind == Kind::Pointer) return Read(value, *type.element, type.fill(place));
    if (type.kind == Kind::Text) {
        *static_cast<std::string*>(place) = Take<std::string>(value);
        return;
    }
    // Some members are sent as JSON.
    if (const auto* text = value.As<std::string>()) return FromJson(Json::Parse(*text), type, place);

    switch (type.kind) {
    case Kind::Bool:
        *static_cast<bool*>(place) = Take<bool>(value);
        return;
    case Kind::Enumeration:
        return Read(value, *type.element, place);
    case Kind::List:
        return ReadList(value, type, place);
    case Kind::Map:
        return ReadMap(value, type, place);
    case Kind::Record:
        return SetObjectFromDictionary(Take<ParameterDictionary>(value), type.record(), place);
    case Kind::Value:
        if (Is<DateTime>(type))
            *static_cast<DateTime*>(place) = Take<DateTime>(value);
        else if (Is<ParameterDictionary>(type))
            *static_cast<ParameterDictionary*>(place) = Take<ParameterDictionary>(value);
        else
            Refuse(value);
        return;
    case Kind::Reference:
        Refuse(value);
    default:
        return ReadNumber(value, type, place);
    }
}

}

ParameterDictionary ToDictionary(const Description& description, const void* record) {
    ParameterDictionary parameters;
    parameters.Reserve(description.Members().size());
    for (const Member& member : description.Members())
        if (member.code >= 0)
            parameters.Add(static_cast<std::uint8_t>(member.code), Write(*member.type, member.In(record)));
    return parameters;
}

void SetObjectFromDictionary(ParameterDictionary parameters, const Description& description, void* record) {
    const auto& members = description.Members();
    std::size_t next = 0; // parameters are usually in the order of the members
    for (auto& [code, value] : parameters) {
        const Member* const member =
            next < members.size() && members[next].code == code ? &members[next] : description.Find(code);
        if (!member) continue;
        next = static_cast<std::size_t>(member - members.data()) + 1;
        const WireType type = value.Code();
        try {
            Read(value, *member->type, member->In(record));
        } catch (const std::exception&) {
            throw FormatError("Error: property [code = " + std::to_string(code) + ", type = " +
                                  TypeName(*member->type->info) + "], value [type = " + Enumeration::Name(type) + "]",
                              std::current_exception());
        }
    }
}

}
