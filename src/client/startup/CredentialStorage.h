#pragma once

#include <string>

namespace tolvex {

// Secrets for the login. Each has its own file that only this user can read, and a copy of it.
namespace CredentialStorage {

// Empty when there is no secret, or when both files are damaged.
std::string Read(const std::string& name);
// Whether a secret exists but can't be read any more.
bool IsLost(const std::string& name);
// An empty secret deletes the files; damaged files are renamed. False when writing fails: the secret is then only known
// until the program ends.
bool Write(const std::string& name, const std::string& secret);

}

}
