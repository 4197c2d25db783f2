#pragma once

#include <filesystem>
#include <string>

namespace tolvex::server {

// Creates a certificate and its key for localhost, 127.0.0.1 and the server's address, unless valid ones exist. Returns
// the certificate to show. After a change of address, this is a new one that the first has signed, so that players only
// need the first.
std::filesystem::path EnsureCertificate(const std::filesystem::path& certificate, const std::filesystem::path& key,
                                        const std::string& address);

}
