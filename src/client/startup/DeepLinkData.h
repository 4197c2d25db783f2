#pragma once

#include "base/core/Enumeration.h"

#include <map>
#include <optional>
#include <string>

namespace tolvex {

// The destinations of links. The names are used in the links.
ENUMERATION(DeepLinkType, std::int32_t, career = 0, grandchamp = 1, officialtournament = 2, trainingqueue = 3,
            managerjourney = 4, allfights = 5, zaze_account_link = 6, shop = 7, redeem = 8, gymview = 9, teamhub = 10,
            eventcenter = 11, disciplines = 12, gladiator = 13, fightclub = 14, fighthistory = 15, teaminvite = 16,
            privatetournament = 17, fighter = 18, gym = 19, friend_ = 20, inbox = 21, openEvent = 22, tvt = 23);

// A link to a place in the game: hollowgrip://fighthistory?fightId=42. The text around it is ignored.
class DeepLinkData {
public:
    static constexpr std::string_view GameScheme = "hollowgrip://";

    explicit DeepLinkData(std::string url);

    const std::string& Url() const { return deeplinkURL; }
    bool IsValid() const { return linkType.has_value(); }
    DeepLinkType LinkType() const { return linkType.value_or(DeepLinkType{}); }
    // Everything after the question mark.
    const std::string& DeepLinkParameter() const { return deepLinkParameter; }
    std::optional<std::string> GetQueryParameter(const std::string& key) const;

    // Whether the link was already opened. Each link is opened only once.
    bool IsProceeded() const { return isProceeded; }
    void FinishProceeding() { isProceeded = IsValid(); }

    std::string ToString() const;

private:
    void ReadParameters();

    std::string deeplinkURL;
    std::optional<DeepLinkType> linkType;
    std::string deepLinkParameter;
    std::map<std::string, std::string> queryParameters; // keys in lower case
    bool isProceeded = false;
};

}
