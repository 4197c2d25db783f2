#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace tolvex {

// Encrypts what the game keeps on this device: AES-256 in blocks, written as Base64. The key is a setting.
namespace EncryptionManager {

// 32 ASCII characters. What was written under another key can no longer be read.
void SetKey(std::string_view key);
// Takes the key from a file that only the user can read, and makes both when there is none that can
// be used.
void UseKeyFile(const std::filesystem::path& file);

std::string EncryptString(std::string_view sourceString);
// Throws a FormatError for what is no Base64, and an Error for a damaged text or another key's.
std::string DecryptString(std::string_view sourceString);

}

}
