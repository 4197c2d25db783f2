#include "client/startup/CredentialStorage.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"

#include <algorithm>

namespace tolvex {

namespace {

std::filesystem::path FileOf(const std::string& name) {
    return Application::Get().dataFolder / "credentials" / name;
}

}

std::string CredentialStorage::Read(const std::string& name) {
    const std::string secret = Files::Read(FileOf(name)).value_or("");
    const bool isWhole = std::ranges::all_of(secret, [](char c) { return c > ' ' && c < '|'; });
    if (!isWhole) Log::e("The stored " + name + " is damaged.", LogGroup::Login);
    return isWhole ? secret : "";
}

void CredentialStorage::Write(const std::string& name, const std::string& secret) {
    if (!secret.empty()) return Files::Write(FileOf(name), secret, Files::Readers::OnlyTheUser);
    std::error_code ignored;
    std::filesystem::remove(FileOf(name), ignored);
}

}
