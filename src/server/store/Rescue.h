#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

namespace tolvex::server {

// Hears how much of a repair is done, in percent.
using RepairProgress = std::function<void(int percent)>;

// The name of the part of the world that lists what players have lost in a repair, such as ["fighters", "letters"].
constexpr std::string_view LostWords = "Lost";

// Makes a new store from everything that can still be read. If the backup is sound and no older than the damaged store,
// it is used as it is. Otherwise, what is damaged in the store is taken from the backup. False if no player is left.
bool Rescue(const std::filesystem::path& store, const std::filesystem::path& made, const RepairProgress& progress);

}
