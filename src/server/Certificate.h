#pragma once

#include <filesystem>
#include <string>

namespace tolvex::server {

// Makes a certificate for localhost, 127.0.0.1 and the address on which the server listens, with its key, unless sound ones
// are there already.
void EnsureCertificate(const std::filesystem::path& certificate, const std::filesystem::path& key,
                       const std::string& address);

}
