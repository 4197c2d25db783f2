/*
 * Answers requests for static files out of memory. Find turns a path into a resource name and a
 * file, Load reads that file on first use and keeps it with its version, and Send answers with
 * 304, the plain body or a packed one. Files and packed forms stay in `resources` as long as the
 * object lives, so a file changed on disk is not noticed once it has been loaded.
 */
#include "server/Downloads.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <zlib.h>

namespace tolvex::server {

namespace {

// Without dots and slashes a name cannot lead out of its folder. The cast matters because isalnum
// is undefined for negative chars.
bool IsPlainName(std::string_view name) {
    return !name.empty() && std::ranges::all_of(name, [](char c) {
        return std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '_';
    });
}

// A number of at least 1 that follows the content.
std::string VersionOf(const std::string& body) {
    // The mask leaves 31 bits, so the version also fits a signed 32-bit number. A checksum of
    // 0x80000000 becomes 0 by it, and then 1.
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(body.data()), static_cast<uInt>(body.size()));
    return std::to_string(std::max<std::uint32_t>(static_cast<std::uint32_t>(sum) & 0x7FFFFFFF, 1));
}

}

std::string QueryValue(std::string_view query, std::string_view name) {
    while (!query.empty()) {
        const auto end = query.find('&');
        const std::string_view pair = query.substr(0, end);
        // The '=' must follow directly, so "version" doesn't match "version2=5". The size is
        // compared first to keep the index inside the pair.
        if (pair.size() > name.size() && pair.starts_with(name) && pair[name.size()] == '=')
            return std::string(pair.substr(name.size() + 1));
        if (end == std::string_view::npos) break;
        query.remove_prefix(end + 1);
    }
    // A missing argument and one without a value look the same to the caller.
    return "";
}

std::optional<std::string> Downloads::Read(const std::filesystem::path& file) const {
    std::ifstream stream(shareFolder / file, std::ios::binary);
    if (!stream) return std::nullopt;
    std::ostringstream content;
    content << stream.rdbuf();
    return std::move(content).str();
}

Downloads::Resource* Downloads::Load(const std::string& name, const std::function<std::optional<std::string>()>& read) {
    const auto held = resources.find(name);
    if (held != resources.end()) return &held->second;
    auto body = read();
    // A failed read leaves no entry, so the next request tries the file again.
    if (!body) return nullptr;
    Resource& resource = resources[name];
    resource.version = VersionOf(*body);
    resource.body = std::move(*body);
    return &resource;
}

Answer Downloads::Send(Resource& resource, const Request& request, std::string contentType) {
    Answer answer;
    answer.contentType = std::move(contentType);
    answer.headers.emplace_back("ETag", "\"" + resource.version + "\"");
    // The version comes from the query, not from an If-None-Match header. The 304 carries the ETag
    // but no body.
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
    // An empty text means not packed yet: each packing is done once, at the first request that
    // accepts it.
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

    if (path == "/SyncStorage")
        return found(Load("storage", [this] { return Read("data/storage.blob"); }), "application/octet-stream");
    if (path == "/AssetDatabase/Download")
        return found(Load("assetdb", [this] { return Read("data/assets.bin"); }), "application/octet-stream");
    // The prefixes "lang_" and "file_" keep a translation and a picture of the same name apart in
    // the one map.
    if (path.starts_with("/translations/")) {
        const std::string code(path.substr(14));
        if (!IsPlainName(code)) return missing();
        return found(Load("lang_" + code, [&] { return Read("texts/LocKitLanguages/" + code + ".json"); }),
                     "application/json");
    }
    if (path.starts_with("/File/Download/")) {
        const std::string id(path.substr(15));
        if (!IsPlainName(id)) return missing();
        return found(Load("file_" + id, [&] { return Read("files/" + id + ".png"); }), "image/png");
    }
    return std::nullopt;
}

}
