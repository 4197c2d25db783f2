/*
 * Answers requests for static files with a status, a version and, if the client accepts it, a
 * compressed body. Find turns the path into a file name, Load reads the file and keeps it in
 * `resources`, and Send answers 304 or sends the body, keeping each packed form for later
 * requests. Replace writes into the same map, so its content is found there before the file is
 * read.
 */
#include "server/foundation/Downloads.h"

#include "base/core/Files.h"

#include <algorithm>
#include <zlib.h>

namespace tolvex::server {

namespace {

// A version number of at least 1, computed from the content.
std::string VersionOf(const std::string& body) {
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(body.data()), static_cast<uInt>(body.size()));
    // The mask keeps the number within a signed 32-bit integer, and 0 is raised to 1: an empty
    // body has the checksum 0 and so gets version 1.
    return std::to_string(std::max<std::uint32_t>(static_cast<std::uint32_t>(sum) & 0x7FFFFFFF, 1));
}

// The value of one argument of a query: "version=17&x=1".
std::string QueryValue(std::string_view query, std::string_view name) {
    while (!query.empty()) {
        const auto end = query.find('&');
        const std::string_view pair = query.substr(0, end);
        // The size is compared first, so that pair[name.size()] exists. The '=' keeps
        // "versions=17" from matching "version".
        if (pair.size() > name.size() && pair.starts_with(name) && pair[name.size()] == '=')
            return std::string(pair.substr(name.size() + 1));
        if (end == std::string_view::npos) break;
        query.remove_prefix(end + 1);
    }
    return "";
}

}

Downloads::Resource* Downloads::Load(const std::string& file) {
    const auto held = resources.find(file);
    if (held != resources.end()) return &held->second;
    auto body = Files::Read(shareFolder / file);
    // A missing file leaves no entry behind, so the next request looks for it again.
    if (!body) return nullptr;
    Resource& resource = resources[file];
    resource.version = VersionOf(*body);
    resource.body = std::move(*body);
    return &resource;
}

void Downloads::Replace(const std::string& file, std::string body) {
    // Initializers in braces run in order, so the version is computed before the body is moved
    // away. The new entry has no packed forms, so none of the old content remains.
    resources[file] = {.version = VersionOf(body), .body = std::move(body)};
}

Answer Downloads::Send(Resource& resource, const Request& request, std::string contentType) {
    Answer answer;
    answer.contentType = std::move(contentType);
    answer.headers.emplace_back("ETag", "\"" + resource.version + "\"");
    if (QueryValue(request.query, "version") == resource.version) {
        answer.status = 304;
        return answer;
    }
    const Packing packing = PackingOf(request.acceptEncoding);
    if (packing == Packing::None) {
        answer.body = resource.body;
        return answer;
    }
    std::string& packed = resource.packed[packing];
    if (packed.empty()) packed = Pack(resource.body, packing);
    answer.headers.emplace_back("Content-Encoding", NameOf(packing));
    answer.body = packed;
    return answer;
}

std::optional<Answer> Downloads::Find(const Request& request) {
    const std::string_view path = request.path;
    const auto missing = [] {
        return Answer{.status = 404, .contentType = "text/plain", .body = "There is no such resource."};
    };
    const auto found = [&](Resource* resource, const char* contentType) {
        return resource ? Send(*resource, request, contentType) : missing();
    };

    if (path == "/SyncStorage") return found(Load("data/storage.blob"), "application/octet-stream");
    if (path == "/AssetDatabase/Download") return found(Load("data/assets.bin"), "application/octet-stream");
    if (path.starts_with("/translations/")) {
        const std::string code(path.substr(14));
        if (!Files::IsPlainName(code)) return missing();
        return found(Load("texts/LocKitLanguages/" + code + ".json"), "application/json");
    }
    if (path.starts_with("/File/Download/")) {
        const std::string id(path.substr(15));
        if (!Files::IsPlainName(id)) return missing();
        if (Resource* photograph = Load("files/" + id + ".jpg")) return Send(*photograph, request, "image/jpeg");
        return found(Load("files/" + id + ".png"), "image/png");
    }
    return std::nullopt;
}

}
