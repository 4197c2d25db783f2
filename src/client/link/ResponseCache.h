#pragma once

#include "client/link/HttpTransport.h"

#include <filesystem>
#include <optional>
#include <string>

namespace tolvex {

// The last good answer of each versioned resource, as it arrived: N.version beside N.br, N.gzip or N.plain.
// A program that is killed while it writes finds the resource without a version, and so fetches it anew.
class ResponseCache {
public:
    explicit ResponseCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    // The version (the ETag) of a successful answer; throws when it has none.
    static std::string VersionOf(const HttpAnswer& answer);
    // "0" when no copy is held, or when nobody can tell what it is.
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
