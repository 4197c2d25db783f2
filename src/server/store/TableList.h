#pragma once

#include <filesystem>

namespace tolvex::server {

// SQLite keeps the list of a file's tables in the file's first pages. Without them it can't read any table, although
// all rows are still there. So each store and each copy has a second list beside it, with the ending ".tables".
namespace TableList {

std::filesystem::path Of(const std::filesystem::path& file);
// Writes the second list of a sound file.
void Keep(const std::filesystem::path& file);
// Makes a readable copy of a file that has lost its list. False if there is no second one.
bool Restore(const std::filesystem::path& damaged, const std::filesystem::path& made);

}

}
