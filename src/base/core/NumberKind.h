/*
 * Turns a kind known only at run time into a compile-time type: the visitor uses the type of its
 * argument. Every branch is compiled, so it must accept all these types and return the same type
 * for each.
 */
#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex {

// Calls `visit` with a zero of the kind's number type.
template<class Visitor>
auto WithNumber(Kind kind, Visitor visit) {
    switch (kind) {
    case Kind::Int8:
        return visit(std::int8_t{});
    case Kind::UInt8:
        return visit(std::uint8_t{});
    case Kind::Int16:
        return visit(std::int16_t{});
    case Kind::UInt16:
        return visit(std::uint16_t{});
    case Kind::Int32:
        return visit(std::int32_t{});
    case Kind::UInt32:
        return visit(std::uint32_t{});
    case Kind::Int64:
        return visit(std::int64_t{});
    case Kind::UInt64:
        return visit(std::uint64_t{});
    case Kind::Float:
        return visit(float{});
    // Kinds without a case above are also treated as double.
    default:
        return visit(double{});
    }
}

}
