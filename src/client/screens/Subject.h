#pragma once

#include "base/core/Errors.h"
#include "base/core/TypeName.h"

#include <any>
#include <optional>
#include <string>
#include <utility>

namespace tolvex {

// The subject of a screen or popup: a fighter, a currency, a date. The caller passes it when opening; ScreenOf and
// PopupOf declare the expected type.
class Subject {
public:
    Subject() = default;
    template<class T>
        requires(!std::same_as<T, Subject>)
    Subject(T value) : value(std::move(value)), type(TypeName<T>()) {}
    Subject(const char* text) : Subject(std::string(text)) {}

    bool IsNothing() const { return !value.has_value(); }
    // Throws if the type differs. A std::optional may be missing.
    template<class T>
    T As() const {
        if (const T* same = std::any_cast<T>(&value)) return *same;
        if constexpr (IsOptional<T>) {
            if (!value.has_value()) return std::nullopt;
            return As<typename T::value_type>();
        } else {
            throw InvalidOperationError("It is about " + TypeName<T>() + ", but was given " +
                                        (type.empty() ? "nothing" : type));
        }
    }

private:
    template<class T>
    static constexpr bool IsOptional = false;
    template<class T>
    static constexpr bool IsOptional<std::optional<T>> = true;

    std::any value;
    std::string type;
};

}
