/*
 * Walks the system's list of network interfaces and turns the addresses of one family into numeric
 * text.
 */
#include "client/device/diagnostics/IPManager.h"

#include <array>
#include <filesystem>
#include <ifaddrs.h>
#include <memory>
#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>

namespace tolvex {

std::optional<std::string> IPManager::GetIP(ADDRESSFAM family) {
    const bool isNew = family == ADDRESSFAM::IPv6;
    if (isNew && !std::filesystem::exists("/proc/net/if_inet6")) return std::nullopt;
    ifaddrs* listed = nullptr;
    // A failed query gives an empty text, like a device without an address; only missing IPv6
    // support gives nothing.
    if (getifaddrs(&listed) != 0) return "";
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(listed, &freeifaddrs);
    std::string found;
    for (const ifaddrs* one = all.get(); one; one = one->ifa_next) {
        // An interface can be listed without an address, so the pointer is tested before the
        // family.
        if (!one->ifa_addr || one->ifa_addr->sa_family != (isNew ? AF_INET6 : AF_INET)) continue;
        std::array<char, NI_MAXHOST> text{};
        const socklen_t size = isNew ? sizeof(sockaddr_in6) : sizeof(sockaddr_in);
        if (getnameinfo(one->ifa_addr, size, text.data(), text.size(), nullptr, 0, NI_NUMERICHOST) == 0)
            found = text.data();
    }
    return found;
}

}
