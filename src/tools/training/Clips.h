#pragma once

#include <filesystem>

namespace tolvex {

// Makes the motions of those who train, men and women, and of their machines. Throws when somebody cannot reach what he
// has to touch.
void MakeClips(const std::filesystem::path& items, const std::filesystem::path& ways,
               const std::filesystem::path& folder);

}
