#pragma once

#include <cstddef>
#include <string_view>

// Characters as readers see them: a letter with its accents, or all parts of an emoji.
namespace tolvex::Characters {

// The byte where the character after or before another byte ends or begins.
std::size_t After(std::string_view text, std::size_t byte);
std::size_t Before(std::string_view text, std::size_t byte);

}
