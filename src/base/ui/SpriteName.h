#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tolvex::ui {

// Names a picture of an atlas or a shape of the kit. Templates are checked for names that do not exist.
struct SpriteName {
    std::string name;

    std::string ToText() const { return name; }
    static std::optional<SpriteName> FromText(std::string_view text) { return SpriteName{std::string(text)}; }
    std::string Problem() const;
};

}
