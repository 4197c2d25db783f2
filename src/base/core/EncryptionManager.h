#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace tolvex {

// Encrypts the game's local data with AES-256, written as Base64. The key is a setting.
namespace EncryptionManager {

// 32 ASCII characters. Data that were encrypted with another key become unreadable.
void SetKey(std::string_view key);
// Reads the key from a file that only the user can access, and creates both if there is no valid one.
void UseKeyFile(const std::filesystem::path& file);

std::string EncryptString(std::string_view sourceString);
// Throws a FormatError for invalid Base64, and an Error for damaged data or a wrong key.
std::string DecryptString(std::string_view sourceString);

}

}
