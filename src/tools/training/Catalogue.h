#pragma once

#include <filesystem>

namespace tolvex {

// Tells the game how fighters train at each row of the table of items: the states of fighter and machine, by training type,
// and the point of the machine where he is. Throws when nobody was taught one of them.
void WriteCatalogue(const std::filesystem::path& data, const std::filesystem::path& items,
                    const std::filesystem::path& ways, const std::filesystem::path& file);

}
