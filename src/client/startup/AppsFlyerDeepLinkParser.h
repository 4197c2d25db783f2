#pragma once

#include "base/core/Json.h"

#include <optional>
#include <string>

namespace tolvex {

// Makes a link of what the partner tells about the advertisement that brought a player:
// {"deep_link_value": "teaminvite", "teamId": 7} leads to hollowgrip://teaminvite?teamId=7.
class AppsFlyerDeepLinkParser {
public:
    static std::optional<std::string> TryBuildGameUrl(const Json& parameters);
};

}
