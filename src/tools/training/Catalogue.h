#pragma once

#include <filesystem>

namespace tolvex {

// Writes the file that tells the game how fighters train with each row of the table of items: the animation states of
// fighter and machine by training type, and the fighter's position at the machine. Throws when an exercise is missing.
void WriteCatalogue(const std::filesystem::path& data, const std::filesystem::path& items,
                    const std::filesystem::path& training, const std::filesystem::path& file);

}
