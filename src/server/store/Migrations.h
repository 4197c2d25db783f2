#pragma once

#include <filesystem>

namespace tolvex::server {

class Database;

// Updates a file of any earlier version, each step in a transaction and after a backup. Throws a StoreError for a file
// of a newer version, which stays unchanged.
void BringUpToDate(Database& database, const std::filesystem::path& file);
// The same for a file that is itself a backup.
void Migrate(Database& database);

}
