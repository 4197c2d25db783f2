#pragma once

#include <string>

namespace tolvex {

// Secrets that let the player in, each in a file of its own that only he can read.
namespace CredentialStorage {

// Empty when there is none, or when it is damaged.
std::string Read(const std::string& name);
// An empty secret is forgotten.
void Write(const std::string& name, const std::string& secret);

}

}
