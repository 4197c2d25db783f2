/*
 * Cuts https addresses down to their origin and remembers which host requests should use. That is
 * the content host until Fallback switches to the origin.
 */
#include "client/link/VekServerSetup.h"

namespace tolvex {

std::string OriginOf(std::string_view url) {
    const auto scheme = url.find("://");
    if (scheme == std::string_view::npos || url.substr(0, scheme) != "https") return "";
    // Without a path this is npos, and the whole text is the origin.
    const auto end = url.find_first_of("/?#", scheme + 3);
    const std::string_view origin = url.substr(0, end);
    // Text before an "@" is user information, not the host.
    return origin.size() > scheme + 3 && origin.find('@') == std::string_view::npos ? std::string(origin) : "";
}

VekServerSetup::VekServerSetup(std::string cdnAdress, std::string originAdress, std::string originIpv6Adress,
                               std::string originIpv4Adress)
    : CdnAdress(std::move(cdnAdress)),
      OriginAdress(std::move(originAdress)),
      OriginIpv6Adress(std::move(originIpv6Adress)),
      OriginIpv4Adress(std::move(originIpv4Adress)),
      activeUrl(CdnAdress) {}

std::string VekServerSetup::ActiveUrl() const {
    const std::scoped_lock guard(lock);
    return activeUrl;
}

void VekServerSetup::Fallback(std::string_view failingUrl) {
    const std::scoped_lock guard(lock);
    // Late reports about the content host change nothing after the switch.
    if (activeUrl == CdnAdress && OriginOf(failingUrl) == activeUrl) activeUrl = OriginAdress;
}

}
