#include "client/startup/CredentialStorage.h"

#include "base/core/Files.h"
#include "base/core/Guarded.h"
#include "base/core/Hashing.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"

#include <array>
#include <map>

namespace tolvex {

namespace {

namespace fs = std::filesystem;

// In separate folders, so that deleting one keeps the other.
std::array<fs::path, 2> FilesOf(const std::string& name) {
    const fs::path& folder = Application::Get().dataFolder;
    return {folder / "credentials" / name, folder / "credentials.copy" / name};
}

// A secret contains no spaces; the file has its checksum after a space.
std::string WithCheck(const std::string& secret) {
    return secret + " " + Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, secret)).substr(0, 16);
}

std::string ReadFile(const fs::path& file) {
    std::error_code ignored;
    fs::permissions(file.parent_path(), fs::perms::owner_all, fs::perm_options::add, ignored);
    fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write, fs::perm_options::add, ignored);
    const std::string content = Files::Read(file).value_or("");
    const std::string secret = content.substr(0, content.find(' '));
    return content == WithCheck(secret) ? secret : "";
}

// Restores a damaged or missing file from the other one.
std::string Load(const std::string& name) {
    const auto files = FilesOf(name);
    std::string secret = ReadFile(files[0]);
    if (secret.empty()) secret = ReadFile(files[1]);
    for (const fs::path& file : files) {
        if (secret.empty() || ReadFile(file) == secret) continue;
        Log::w(file.string() + " was damaged or gone and is restored from its copy.", LogGroup::Login);
        Guarded("restoring a secret", [&] { Files::Write(file, WithCheck(secret), Files::Readers::OnlyTheUser); });
    }
    return secret;
}

// Cached from the first read or the last write.
struct Secrets {
    std::map<std::string, std::string> byName;
};

}

std::string CredentialStorage::Read(const std::string& name) {
    const auto [known, isNew] = Process::Get<Secrets>().byName.try_emplace(name);
    if (isNew) known->second = Load(name);
    return known->second;
}

bool CredentialStorage::IsLost(const std::string& name) {
    std::error_code ignored;
    const auto [file, copy] = FilesOf(name);
    return Read(name).empty() && (fs::exists(file, ignored) || fs::exists(copy, ignored));
}

bool CredentialStorage::Write(const std::string& name, const std::string& secret) {
    const bool wasLost = IsLost(name);
    Process::Get<Secrets>().byName[name] = secret;
    return Guarded("keeping a secret", [&] {
        std::error_code ignored;
        for (const fs::path& file : FilesOf(name)) {
            if (wasLost) fs::rename(file, file.string() + ".damaged", ignored);
            if (secret.empty())
                fs::remove(file, ignored);
            else
                // Writes the copy only after the first file.
                Files::Write(file, WithCheck(secret), Files::Readers::OnlyTheUser);
        }
    });
}

}
