#pragma once

#include <filesystem>

namespace tolvex {

// The user's home folder. A program that no desktop or terminal has started may have no variable HOME; then the system's
// list of users names it.
std::filesystem::path HomeFolder();

}
