#pragma once

#include "base/core/Compression.h"
#include "server/foundation/HttpServer.h"

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace tolvex::server {

// Files with a version: a client that has the newest one gets "not modified".
class Downloads {
public:
    explicit Downloads(std::filesystem::path shareFolder) : shareFolder(std::move(shareFolder)) {}

    // Empty if the path is no download.
    std::optional<Answer> Find(const Request& request);
    // Serves this content instead of the file.
    void Replace(const std::string& file, std::string body);

private:
    struct Resource {
        std::string version;
        std::string body;
        std::map<Packing, std::string> packed;
    };

    // Null if the file doesn't exist.
    Resource* Load(const std::string& file);
    static Answer Send(Resource& resource, const Request& request, std::string contentType);

    std::filesystem::path shareFolder;
    std::map<std::string, Resource> resources; // by file
};

}
