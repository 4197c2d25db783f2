#pragma once

#include "shared/enums/Branch.h"

#include <memory>
#include <mutex>
#include <string>

namespace tolvex {

// An https address without its path: "https://host:port". Empty for any other text.
std::string OriginOf(std::string_view url);

// The hosts of one server environment, and the one in use. Thread-safe.
class VekServerSetup {
public:
    VekServerSetup(std::string cdnAdress, std::string originAdress, std::string originIpv6Adress,
                   std::string originIpv4Adress);
    explicit VekServerSetup(const std::string& adress) : VekServerSetup(adress, adress, adress, adress) {}

    const std::string CdnAdress;
    const std::string OriginAdress;
    const std::string OriginIpv6Adress;
    const std::string OriginIpv4Adress;

    std::string ActiveUrl() const;
    // After a failure of the content-delivery host, all requests go to the origin until the process ends.
    void Fallback(std::string_view failingUrl);

private:
    mutable std::mutex lock;
    std::string activeUrl;
};

using ServerSetupPointer = std::shared_ptr<VekServerSetup>;

}
