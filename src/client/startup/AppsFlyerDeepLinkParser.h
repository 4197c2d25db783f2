#pragma once

#include "base/core/Json.h"

#include <optional>
#include <string>

namespace tolvex {

// Builds a game link from the ad partner's data about a new player: {"deep_link_value": "teaminvite", "teamId": 7}
// becomes hollowgrip://teaminvite?teamId=7.
class AppsFlyerDeepLinkParser {
public:
    static std::optional<std::string> TryBuildGameUrl(const Json& parameters);
};

}
