#pragma once

#include <filesystem>

namespace tolvex::server {

class Database;

// Brings a file of any earlier version to the newest form, each step in a transaction and after a copy of the file.
// Throws a StoreError for a file of a newer game, and leaves it as it is.
void BringUpToDate(Database& database, const std::filesystem::path& file);

}
