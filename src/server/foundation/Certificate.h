#pragma once

#include <filesystem>
#include <string>

namespace tolvex::server {

// Creates a certificate and its key for localhost, 127.0.0.1 and the server's address, unless valid ones exist.
void EnsureCertificate(const std::filesystem::path& certificate, const std::filesystem::path& key,
                       const std::string& address);

}
