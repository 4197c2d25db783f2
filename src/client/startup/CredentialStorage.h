#pragma once

#include <string>

namespace tolvex {

// Secrets that let the player in, each in a file of its own that only he can read, and in a copy of it.
namespace CredentialStorage {

// Empty when there is none, or when both files are damaged.
std::string Read(const std::string& name);
// Whether there was one that cannot be read any more.
bool IsLost(const std::string& name);
// An empty secret is forgotten; what was lost is put aside. False when the disk refuses: then it is known only until the
// program ends.
bool Write(const std::string& name, const std::string& secret);

}

}
