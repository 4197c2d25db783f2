#include "client/link/ResponseCache.h"

#include "base/core/Compression.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <vector>

namespace tolvex {

namespace {

struct Body {
    const char* ending;
    Packing packing;
};
constexpr std::array bodies = {Body{".br", Packing::Brotli}, Body{".gzip", Packing::Gzip},
                               Body{".plain", Packing::None}};

// Whether the text is a safe version: it becomes a part of URLs without escaping.
bool IsVersion(std::string_view text) {
    return !text.empty() &&
           std::ranges::all_of(text, [](char c) { return c > ' ' && c <= '~' && !std::strchr("\"#%&+?", c); });
}

}

std::string ResponseCache::Version(const std::string& name) const {
    const auto version = Files::Read(folder / (name + ".version"));
    return version && IsVersion(*version) ? *version : "0";
}

std::string ResponseCache::VersionOf(const HttpAnswer& answer) {
    const std::string* tag = FindHeader(answer.headers, "ETag");
    const std::string version = tag && tag->size() > 2 ? tag->substr(1, tag->size() - 2) : "";
    if (!IsVersion(version)) throw FormatError("The answer has no version.");
    return version;
}

void ResponseCache::Write(const std::string& name, const HttpAnswer& answer) {
    const std::string version = VersionOf(answer);
    const std::string* encoding = FindHeader(answer.headers, "Content-Encoding");
    const Packing packing = encoding ? PackingOf(*encoding) : Packing::None;

    std::filesystem::remove(folder / (name + ".version"));
    for (const Body& body : bodies)
        if (body.packing == packing) Files::Write(folder / (name + body.ending), answer.body);
    for (const Body& body : bodies)
        if (body.packing != packing) std::filesystem::remove(folder / (name + body.ending));
    Files::Write(folder / (name + ".version"), version);
}

std::optional<std::string> ResponseCache::Read(const std::string& name) const {
    for (const Body& body : bodies)
        if (const auto bytes = Files::Read(folder / (name + body.ending))) return Unpack(*bytes, body.packing);
    return std::nullopt;
}

void ResponseCache::Clear() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == ".version") names.push_back(file.path().stem());
    for (const std::string& name : names)
        Delete(name);
}

void ResponseCache::Delete(const std::string& name) {
    std::filesystem::remove(folder / (name + ".version"));
    for (const Body& body : bodies)
        std::filesystem::remove(folder / (name + body.ending));
}

}
