#pragma once

#include <filesystem>

namespace tolvex::server {

// Waits until a file, or the names in a folder, are on the disk. Does nothing if it doesn't exist.
void Sync(const std::filesystem::path& place);

}
