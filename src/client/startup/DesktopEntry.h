#pragma once

#include <filesystem>

// The game among the applications of the player's desktop, which sends links to things of the game here.
namespace tolvex::DesktopEntry {

// In this folder of applications; the program is the one that runs.
void Write(const std::filesystem::path& applications);

}
