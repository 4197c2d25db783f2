#pragma once

#include <filesystem>

namespace tolvex::SystemTools {

// Shows a folder, or that of a file, in the desktop's file browser; false where there is none.
bool Open(const std::filesystem::path& path);

}
