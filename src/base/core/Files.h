#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Whole files: a killed program or a power cut leaves the old one or the new one, never half of one.
namespace tolvex::Files {

enum class Readers : bool { Everybody, OnlyTheUser };

// None when there is no such file or it cannot be read.
std::optional<std::string> Read(const std::filesystem::path& file);
// Writes beside the file and renames; makes the folder when it is missing. Throws an Error when the disk refuses.
void Write(const std::filesystem::path& file, std::string_view bytes, Readers readers = Readers::Everybody);

// A folder that nobody else may look into.
void MakePrivateFolder(const std::filesystem::path& folder);
// Whether a name from outside has only letters, digits, "-" and "_", and so can stand in a path.
bool IsPlainName(std::string_view name);
// The place of a file that was named from outside; none when the name would lead out of the folder.
std::optional<std::filesystem::path> Inside(const std::filesystem::path& folder, std::string_view relativePath);

}

namespace tolvex::DirectoryExtension {

// Deletes a folder with all that lies in it, as far as that goes; a link in it goes, but not what it points at.
void DeleteDirectory(const std::filesystem::path& folder);

}
