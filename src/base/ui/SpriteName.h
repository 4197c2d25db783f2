#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tolvex::ui {

// The name of a picture in an atlas or of a shape. Templates are checked for unknown names.
struct SpriteName {
    std::string name;

    std::string ToText() const { return name; }
    static std::optional<SpriteName> FromText(std::string_view text) { return SpriteName{std::string(text)}; }
    std::string Problem() const;
};

}
