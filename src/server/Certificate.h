#pragma once

#include <filesystem>

namespace tolvex::server {

// Makes a certificate for localhost and 127.0.0.1 with its key, unless sound ones are there already.
void EnsureCertificate(const std::filesystem::path& certificate, const std::filesystem::path& key);

}
