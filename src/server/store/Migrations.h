#pragma once

#include <cstddef>
#include <filesystem>

namespace tolvex::server {

class Database;

// Updates a file of any earlier version, each step in a transaction and after a backup. Throws a StoreError for a file
// of a newer version, which stays unchanged.
void BringUpToDate(Database& database, const std::filesystem::path& file);
// The same for a file that is itself a backup, up to this version.
void Migrate(Database& database, std::ptrdiff_t version);

}
