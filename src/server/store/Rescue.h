#pragma once

#include <filesystem>

namespace tolvex::server {

// Creates a new store from what is still readable in a damaged one. Only for use without a recent backup, since
// everything on the damaged pages is lost. False if nothing is readable.
bool Rescue(const std::filesystem::path& damaged, const std::filesystem::path& store);

}
