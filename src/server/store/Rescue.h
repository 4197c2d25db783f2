#pragma once

#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace tolvex::server {

// Creates a new store from what is still readable in several damaged files: the store itself, then its backups. What is
// damaged in one is taken from the next. Returns what players have lost, such as "fighters" or "letters"; nothing if no
// file is readable.
std::optional<std::set<std::string>> Rescue(const std::vector<std::filesystem::path>& damaged,
                                            const std::filesystem::path& store);

}
