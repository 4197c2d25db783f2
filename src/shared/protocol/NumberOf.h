#pragma once

#include "base/core/Describe.h"

namespace tolvex {

// An enumeration that JSON stores as a number. Names are read too.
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
struct TypeMaker<NumberOf<E>> {
    static constexpr Type Make() {
        Type type = TypeOf<std::underlying_type_t<E>>;
        type.element = &TypeOf<std::underlying_type_t<E>>;
        type.names = TypeOf<E>.names;
        return type;
    }
};

}
