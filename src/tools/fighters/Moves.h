#pragma once

#include "tools/fighters/Anatomy.h"

#include <filesystem>

namespace tolvex {

// Reads a file of moves and writes a motion file for each into the folder. Throws an error with file and line.
void MakeMoves(const Anatomy& anatomy, const std::filesystem::path& file, const std::filesystem::path& folder);

}
