#pragma once

#include "base/core/Describe.h"

#include <concepts>
#include <cstddef>
#include <initializer_list>
#include <utility>

namespace tolvex {

// A text, list or map that may be missing. A missing one reads as empty, so most code needs no check; IsMissing tells
// the difference.
template<class C>
class Nullable : public C {
public:
    Nullable() = default;
    Nullable(std::nullptr_t) {}
    template<class T>
        requires(!std::same_as<std::remove_cvref_t<T>, Nullable> && std::convertible_to<T, C>)
    Nullable(T&& value) : C(std::forward<T>(value)), given(true) {}
    Nullable(std::initializer_list<typename C::value_type> elements) : C(elements), given(true) {}

    bool IsMissing() const { return !given && this->begin() == this->end(); }

    // The value for writing; marks it as present.
    C& Emplace() {
        given = true;
        return *this;
    }

private:
    bool given = false;
};

template<class C>
struct TypeMaker<Nullable<C>> {
    static constexpr Type Make() {
        return {.kind = Kind::Optional,
                .size = sizeof(Nullable<C>),
                .element = &TypeOf<C>,
                .info = &typeid(Nullable<C>),
                .get = [](const void* holder) -> const void* {
                    const auto& value = *static_cast<const Nullable<C>*>(holder);
                    return value.IsMissing() ? nullptr : static_cast<const C*>(&value);
                },
                .fill = [](void* holder) -> void* {
                    auto& value = *static_cast<Nullable<C>*>(holder);
                    value = Nullable<C>();
                    return &value.Emplace();
                },
                .clear = [](void* holder) { *static_cast<Nullable<C>*>(holder) = Nullable<C>(); }};
    }
};

}
