#pragma once

#include <filesystem>

namespace tolvex::SystemTools {

// Opens a folder, or a file's folder, in the desktop's file browser; false if there is none.
bool Open(const std::filesystem::path& path);

}
