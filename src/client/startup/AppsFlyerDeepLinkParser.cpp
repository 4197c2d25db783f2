/*
 * Turns an advertisement's parameters into a link to a place in the game. Flatten brings nested
 * data into one map, TryBuildGameUrl picks a finished link from it or assembles one, and the
 * FollowAdvertisement hook queues the result with the deep link handler. If no link comes out,
 * nothing is queued.
 */
#include "client/startup/AppsFlyerDeepLinkParser.h"

#include "base/core/Percents.h"
#include "base/core/Text.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "client/startup/ApplicationController.h"

#include <initializer_list>
#include <map>
#include <utility>

namespace tolvex {

namespace {

// Keys in lower case. The first of several equal keys counts.
using Values = std::map<std::string, std::string>;

void Flatten(const Json& parameters, Values& values) {
    for (const auto& [name, value] : parameters.Members())
        if (value.IsObject())
            Flatten(value, values);
        else
            values.emplace(Text::ToLowerAscii(name), value.IsNull() ? "" : value.ToText());
}

// The order of the names is the order of preference. The text null counts as empty.
std::string FirstNonEmpty(const Values& values, std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (const auto found = values.find(Text::ToLowerAscii(name));
            found != values.end() && !found->second.empty() && found->second != "null")
            return found->second;
    return "";
}

// "links/shop?from=mail" becomes the destination "shop".
std::string NormalizeDestination(std::string_view text) {
    text = Text::Trim(text);
    while (text.starts_with('/'))
        text.remove_prefix(1);
    while (text.ends_with('/'))
        text.remove_suffix(1);
    // The query goes first, so that a slash in it isn't taken for part of the path. Without any
    // slash, rfind gives npos, and npos + 1 is 0: the whole text stays.
    text = text.substr(0, text.find('?'));
    return std::string(text.substr(text.rfind('/') + 1));
}

}

std::optional<std::string> AppsFlyerDeepLinkParser::TryBuildGameUrl(const Json& parameters) {
    Values values;
    Flatten(parameters, values);
    // A finished game link is taken as it is, before the parts are looked at.
    const std::string whole = FirstNonEmpty(values, {"af_dp", "af_dp_url", "link"});
    if (Text::ToLowerAscii(whole).find(DeepLinkData::GameScheme) != std::string::npos)
        return std::string(Text::Trim(whole));

    std::string url(DeepLinkData::GameScheme);
    url += NormalizeDestination(FirstNonEmpty(values, {"deep_link_value", "host", "path"}));
    // The destination is checked before parameters are added; one that DeepLinkData doesn't accept
    // gives no link.
    if (!DeepLinkData(url).IsValid()) return std::nullopt;
    char separator = '?';
    const auto add = [&](const std::string& name, const std::string& value) {
        if (value.empty()) return;
        // The first parameter follows a question mark, the later ones an ampersand:
        // ?teamId=7&tab=2.
        url += std::exchange(separator, '&') + name + "=" + EncodePercents(value);
    };
    add("code", FirstNonEmpty(values, {"code", "deep_link_sub1"}));
    for (const char* name : {"fightId", "teamId", "tournamentId", "fighterId", "userId", "messageId", "eventId", "tab",
                             "matchId", "seasonId", "id"})
        add(name, FirstNonEmpty(values, {name}));
    return url;
}

FILL_HOOK(FollowAdvertisement, [](const Json& parameters) {
    if (const auto url = AppsFlyerDeepLinkParser::TryBuildGameUrl(parameters))
        ApplicationController::DeepLinkHandler().QueueExternalUrl(*url);
});

}
