#pragma once

#include <string>

namespace tolvex {

// A screen whose type is shown in several variants, which the analytics tell apart.
class IScreenVariant {
public:
    virtual std::string ScreenSubtype() const = 0; // follows the name of the type

protected:
    ~IScreenVariant() = default;
};

}
