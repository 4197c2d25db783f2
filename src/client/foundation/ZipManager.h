#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

namespace tolvex::ZipManager {

// Packs a folder with all its contents. The archive only appears when it is complete, and never contains itself.
void CreateZip(const std::filesystem::path& stZipPath, const std::filesystem::path& stDirToZip);
// Unpacks an archive from memory. Throws when it is damaged, or when a name in it leads out of the folder.
void ExtractZip(std::string_view archive, const std::filesystem::path& folder);
// The files below a folder in reverse order: take them from the end. Doesn't follow links.
std::vector<std::filesystem::path> DirExplore(const std::filesystem::path& stSrcDirPath);

}
