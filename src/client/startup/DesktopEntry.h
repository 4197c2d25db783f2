#pragma once

#include <filesystem>

// Registers the game as an application on the player's desktop, so that game links open it.
namespace tolvex::DesktopEntry {

// Writes the entry for the running program into this applications folder.
void Write(const std::filesystem::path& applications);

}
