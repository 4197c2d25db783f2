#pragma once

#include "base/core/Compression.h"
#include "server/HttpServer.h"

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace tolvex::server {

// Whole resources with a version: a client that holds the newest one hears "not modified".
class Downloads {
public:
    explicit Downloads(std::filesystem::path shareFolder) : shareFolder(std::move(shareFolder)) {}

    // Nothing when the path is no download.
    std::optional<Answer> Find(const Request& request);

private:
    struct Resource {
        std::string body;
        std::string version;
        std::map<Packing, std::string> packed;
    };

    Resource* Load(const std::string& name, const std::function<std::optional<std::string>()>& read);
    std::optional<std::string> Read(const std::filesystem::path& file) const;
    static Answer Send(Resource& resource, const Request& request, std::string contentType);

    std::filesystem::path shareFolder;
    std::map<std::string, Resource> resources;
};

// The value of one argument of a query: "version=17&x=1".
std::string QueryValue(std::string_view query, std::string_view name);

}
