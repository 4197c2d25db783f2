#pragma once

#include "base/core/Describe.h"

namespace tolvex {

// An enumeration that JSON stores as a number, not as a name.
template<NamedEnumeration E>
class NumberOf {
public:
    constexpr NumberOf() = default;
    constexpr NumberOf(E value) : value(value) {}
    constexpr operator E() const { return value; }

private:
    E value{};
};

template<NamedEnumeration E>
struct TypeMaker<NumberOf<E>> : TypeMaker<std::underlying_type_t<E>> {};

}
