#pragma once

#include <filesystem>

namespace tolvex::server {

// Makes a new store of what can still be read of a damaged one. It serves only when there is no backup: what lay on the
// damaged pages is missing. False when nothing can be read.
bool Rescue(const std::filesystem::path& damaged, const std::filesystem::path& store);

}
