#pragma once

#include <filesystem>

namespace tolvex {

// Creates the animations of training men and women, and of their machines. Throws when a fighter can't reach a required
// point.
void MakeClips(const std::filesystem::path& items, const std::filesystem::path& training,
               const std::filesystem::path& folder);

}
