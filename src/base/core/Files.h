#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Reads and writes whole files: after a crash or power cut, either the old or the new file exists, never a part of one.
namespace tolvex::Files {

enum class Readers : bool { Everybody, OnlyTheUser };

// Empty if the file doesn't exist or can't be read.
std::optional<std::string> Read(const std::filesystem::path& file);
// Writes a temporary file and renames it; creates the folder if necessary. Throws an Error if writing fails.
void Write(const std::filesystem::path& file, std::string_view bytes, Readers readers = Readers::Everybody);

// Waits until a file, or the names in a folder, are on the disk. Does nothing if it doesn't exist.
void Sync(const std::filesystem::path& place);

// Creates a folder that only the user can access.
void MakePrivateFolder(const std::filesystem::path& folder);
// True if an external name has only letters, digits, "-" and "_", so that it is safe in a path.
bool IsPlainName(std::string_view name);
// The path of a file with an external name; empty if it would be outside the folder.
std::optional<std::filesystem::path> Inside(const std::filesystem::path& folder, std::string_view relativePath);

}

namespace tolvex::DirectoryExtension {

// Deletes a folder with its content as far as possible; deletes links, but not their targets.
void DeleteDirectory(const std::filesystem::path& folder);

}
