#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

namespace tolvex::ZipManager {

// Packs a folder with all below it. The archive appears when it is complete, and never contains itself.
void CreateZip(const std::filesystem::path& stZipPath, const std::filesystem::path& stDirToZip);
// Unpacks an archive that lies in memory. Throws when it is damaged, or when a name in it leads out of the folder.
void ExtractZip(std::string_view archive, const std::filesystem::path& folder);
// The files below a folder, the one to take first at the end. Links are not followed.
std::vector<std::filesystem::path> DirExplore(const std::filesystem::path& stSrcDirPath);

}
