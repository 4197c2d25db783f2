#pragma once

#include <filesystem>

namespace tolvex::DeviceClock {

// Keeps the time that a test controls in this file. All processes that share a file have the same time.
void Share(const std::filesystem::path& file);
// From now on, this process has its own clock again.
void StopSharing();

}
