#pragma once

#include "base/core/Describe.h"

#include <concepts>

namespace tolvex {

// An enumeration that is sent as an integer of a different size. Unknown numbers are kept.
template<NamedEnumeration E, std::integral I>
class As {
public:
    constexpr As() = default;
    constexpr As(E value) : number(static_cast<I>(value)) {}
    constexpr operator E() const { return static_cast<E>(number); }

private:
    I number = 0;
};

template<NamedEnumeration E, std::integral I>
struct TypeMaker<As<E, I>> {
    static constexpr Type Make() {
        return {.kind = Kind::Enumeration,
                .size = sizeof(I),
                .element = &TypeOf<I>,
                .info = &typeid(E),
                .names = []() -> const EnumerationTable& { return Enumeration::Table<E>(); }};
    }
};

}
