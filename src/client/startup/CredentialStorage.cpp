#include "client/startup/CredentialStorage.h"

#include "base/core/Files.h"
#include "base/engine/Application.h"

namespace tolvex {

namespace {

std::filesystem::path FileOf(const std::string& name) {
    return Application::Get().dataFolder / "credentials" / name;
}

}

std::string CredentialStorage::Read(const std::string& name) {
    return Files::Read(FileOf(name)).value_or("");
}

void CredentialStorage::Write(const std::string& name, const std::string& secret) {
    if (!secret.empty()) return Files::Write(FileOf(name), secret, Files::Readers::OnlyTheUser);
    std::error_code ignored;
    std::filesystem::remove(FileOf(name), ignored);
}

}
