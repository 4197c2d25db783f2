#pragma once

#include "base/core/Json.h"
#include "shared/enums/VersionStatus.h"

#include <array>
#include <string_view>

namespace tolvex::server {

// Versions of the game that the operator wants players to have, from settings.json: older than "newestVersion", the
// game offers an update; older than "requiredVersion", it stops until it is updated.
class WantedVersions {
public:
    // Throws if a version isn't written like "1.2.3".
    explicit WantedVersions(const Json& settings);

    // Clients without a valid version are no games.
    VersionStatus Compare(std::string_view client) const;

private:
    using Version = std::array<int, 3>;

    static Version Read(const Json& settings, std::string_view name);

    Version newest;
    Version required;
};

}
