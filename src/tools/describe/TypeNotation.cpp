/*
 * Translates a type description into a short readable text. TypeNotation handles the simple kinds
 * itself and calls itself, directly or through the helpers, for the types inside optionals,
 * pointers, lists and maps, so the notation nests as the types do.
 */
#include "tools/describe/TypeNotation.h"

#include "base/core/DateTime.h"
#include "base/core/TypeName.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

namespace {

std::string RecordName(const Type& record) {
    return "record " + std::string(record.record().Name());
}

// Texts, lists and records can always be missing, so only the other types are marked.
std::string Nullable(const Type& type) {
    const bool mayBeMissing = type.kind == Kind::Text || type.kind == Kind::List || type.kind == Kind::Map ||
                              type.kind == Kind::Record || type.kind == Kind::Pointer;
    // An optional 64-bit integer becomes "nullable int64", an optional text just "string".
    return (mayBeMissing ? "" : "nullable ") + TypeNotation(type);
}

std::string List(const Type& element) {
    // The wording shows how elements are held: pointers to records give "list of record …", plain
    // 32-bit integers "array of int32".
    return (element.kind == Kind::Pointer ? "list of " : "array of ") + TypeNotation(element);
}

std::string Value(const Type& type) {
    // These types have fixed names in the notation; others use their C++ name.
    if (*type.info == typeid(DateTime)) return "date-time";
    if (*type.info == typeid(TimeSpan)) return "time span";
    if (*type.info == typeid(ParameterDictionary)) return "parameter dictionary";
    return TypeName(*type.info);
}

}

std::string TypeNotation(const Type& type) {
    switch (type.kind) {
    case Kind::Bool:
        return "bool";
    case Kind::Int8:
    case Kind::Int16:
    case Kind::Int32:
    case Kind::Int64:
        return "int" + std::to_string(8 * type.size);
    case Kind::UInt8:
    case Kind::UInt16:
    case Kind::UInt32:
    case Kind::UInt64:
        return "uint" + std::to_string(8 * type.size);
    case Kind::Float:
        return "float32";
    case Kind::Double:
        return "float64";
    case Kind::Text:
        return "string";
    case Kind::Enumeration:
        // The element of an enumeration is its underlying integer, as in "Color (enum, uint8)".
        return type.names().Name() + " (enum, " + TypeNotation(*type.element) + ")";
    case Kind::Optional:
        return Nullable(*type.element);
    case Kind::Pointer:
        // Pointers leave no trace of their own; only List tells them apart.
        return TypeNotation(*type.element);
    case Kind::List:
        return List(*type.element);
    case Kind::Map:
        return "dictionary " + TypeNotation(*type.key) + " to " + TypeNotation(*type.element);
    case Kind::Record:
        return RecordName(type);
    default:
        return Value(type);
    }
}

}
