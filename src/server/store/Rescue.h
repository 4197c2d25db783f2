#pragma once

#include <filesystem>
#include <functional>
#include <string_view>
#include <vector>

namespace tolvex::server {

// Hears how much of a repair is done, in percent.
using RepairProgress = std::function<void(int percent)>;

// The name of the part of the world that lists what players have lost in a repair, such as ["fighters", "letters"].
constexpr std::string_view LostWords = "Lost";

// Makes a new store from what is still readable in several damaged files: the store itself, then its backups. What is
// damaged in one is taken from the next. False if no file is readable.
bool Rescue(const std::vector<std::filesystem::path>& damaged, const std::filesystem::path& store,
            const std::filesystem::path& made, const RepairProgress& progress);

}
