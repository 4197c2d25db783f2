#pragma once

#include <filesystem>
#include <vector>

namespace tolvex::ZipManager {

// Packs a folder with all below it. The archive appears when it is complete, and never contains itself.
void CreateZip(const std::filesystem::path& stZipPath, const std::filesystem::path& stDirToZip);
// The files below a folder, the one to take first at the end. Links are not followed.
std::vector<std::filesystem::path> DirExplore(const std::filesystem::path& stSrcDirPath);

}
