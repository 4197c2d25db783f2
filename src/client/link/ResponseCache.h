#pragma once

#include "client/link/HttpTransport.h"

#include <filesystem>
#include <optional>
#include <string>

namespace tolvex {

// The last good response of each versioned resource, as it arrived: N.version beside N.br, N.gzip or N.plain. If the
// program is killed during a write, the version is missing and the resource is fetched again.
class ResponseCache {
public:
    explicit ResponseCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    // The version (ETag) of a successful response; throws when it has none.
    static std::string VersionOf(const HttpAnswer& answer);
    // "0" when there is no copy or its version is unknown.
    std::string Version(const std::string& name) const;
    void Write(const std::string& name, const HttpAnswer& answer);
    // The unpacked copy; nothing when there is none. Throws when it is damaged.
    std::optional<std::string> Read(const std::string& name) const;
    void Delete(const std::string& name);
    void Clear();

private:
    std::filesystem::path folder;
};

}
