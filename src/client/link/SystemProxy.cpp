#include "client/link/SystemProxy.h"

#include "base/core/Text.h"

#include <arpa/inet.h>
#include <bit>
#include <charconv>
#include <cstdint>
#include <cstdlib>
#include <curl/curl.h>
#include <ifaddrs.h>
#include <memory>
#include <vector>

namespace tolvex {

namespace {

using Url = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;
using AddressBytes = std::vector<std::uint8_t>;

Url ReadUrl(const std::string& text) {
    Url url(curl_url(), curl_url_cleanup);
    constexpr unsigned flags = CURLU_GUESS_SCHEME | CURLU_NON_SUPPORT_SCHEME;
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), flags) != CURLUE_OK) url.reset();
    return url;
}

std::string PartOf(const Url& url, CURLUPart part, unsigned flags = 0) {
    char* text = nullptr;
    if (!url || curl_url_get(url.get(), part, &text, flags) != CURLUE_OK) return "";
    const std::unique_ptr<char, decltype(&curl_free)> owner(text, curl_free);
    return text;
}

// The first of these variables with a value.
std::string Setting(std::initializer_list<const char*> names) {
    for (const char* const name : names)
        if (const char* const value = std::getenv(name); value && *value) return value;
    return "";
}

// Empty for names.
AddressBytes BytesOf(const std::string& address) {
    AddressBytes bytes(sizeof(in6_addr));
    if (inet_pton(AF_INET6, address.c_str(), bytes.data()) == 1) return bytes;
    bytes.resize(sizeof(in_addr));
    return inet_pton(AF_INET, address.c_str(), bytes.data()) == 1 ? bytes : AddressBytes{};
}

AddressBytes BytesOf(const sockaddr* address) {
    if (!address || (address->sa_family != AF_INET && address->sa_family != AF_INET6)) return {};
    const bool isOld = address->sa_family == AF_INET;
    const auto* const first =
        isOld ? reinterpret_cast<const std::uint8_t*>(&reinterpret_cast<const sockaddr_in*>(address)->sin_addr)
              : reinterpret_cast<const std::uint8_t*>(&reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr);
    return {first, first + (isOld ? sizeof(in_addr) : sizeof(in6_addr))};
}

// Whether the addresses begin with the same bits.
bool ShareNetwork(const AddressBytes& a, const AddressBytes& b, int bits) {
    if (a.empty() || a.size() != b.size()) return false;
    for (std::size_t i = 0; i < a.size() && bits > 0; ++i, bits -= 8)
        if (((a[i] ^ b[i]) >> std::max(8 - bits, 0)) != 0) return false;
    return true;
}

// Whether the machine reaches the server without a router. This includes the machine's own addresses.
bool IsNearby(const std::string& host) {
    if (host == "localhost") return true;
    const AddressBytes wanted = BytesOf(host);
    ifaddrs* found = nullptr;
    if (wanted.empty() || getifaddrs(&found) != 0) return false;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(found, freeifaddrs);
    for (const ifaddrs* own = found; own; own = own->ifa_next) {
        int bits = 0;
        for (const std::uint8_t byte : BytesOf(own->ifa_netmask))
            bits += std::popcount(byte);
        if (bits > 0 && ShareNetwork(wanted, BytesOf(own->ifa_addr), bits)) return true;
    }
    return false;
}

// An exception is "*", a domain, an address, or a network such as 10.0.0.0/8.
bool IsException(const std::string& host, std::string_view exception) {
    if (exception == "*") return true;
    if (exception.starts_with('.')) exception.remove_prefix(1);
    if (exception.empty()) return false;
    const auto slash = exception.find('/');
    const AddressBytes network = BytesOf(std::string(exception.substr(0, slash)));
    if (network.empty()) return ("." + host).ends_with("." + Text::ToLowerAscii(exception));
    int bits = static_cast<int>(network.size()) * 8;
    if (slash != std::string_view::npos)
        std::from_chars(exception.data() + slash + 1, exception.data() + exception.size(), bits);
    return ShareNetwork(BytesOf(host), network, bits);
}

}

std::string FindProxy(const std::string& url) {
    const Url server = ReadUrl(url);
    std::string proxy = PartOf(server, CURLUPART_SCHEME) == "http"
                            ? Setting({"http_proxy", "all_proxy", "ALL_PROXY"})
                            : Setting({"https_proxy", "HTTPS_PROXY", "all_proxy", "ALL_PROXY"});
    if (proxy.empty()) return "";
    std::string host = Text::ToLowerAscii(PartOf(server, CURLUPART_HOST));
    if (host.starts_with('[')) host = host.substr(1, host.size() - 2);
    if (IsNearby(host)) return "";
    const std::string exceptions = Text::Replace(Setting({"no_proxy", "NO_PROXY"}), " ", ",");
    for (const std::string_view exception : Text::Split(exceptions, ','))
        if (IsException(host, exception)) return "";
    return proxy;
}

std::string AddressOfHttpProxy(const std::string& proxy) {
    const Url url = ReadUrl(proxy);
    if (PartOf(url, CURLUPART_SCHEME) != "http") return "";
    std::string port = PartOf(url, CURLUPART_PORT);
    if (port.empty()) port = "1080"; // as for other requests
    const std::string address = PartOf(url, CURLUPART_HOST) + ":" + port;
    const std::string user = PartOf(url, CURLUPART_USER, CURLU_URLDECODE);
    return user.empty() ? address : user + ":" + PartOf(url, CURLUPART_PASSWORD, CURLU_URLDECODE) + "@" + address;
}

}
