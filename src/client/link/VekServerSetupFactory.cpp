/*
 * Reads the deployment's addresses and turns an environment or origin into a server setup. The
 * live setup is shared between callers, while other lookups create a new one.
 */
#include "client/link/VekServerSetupFactory.h"

#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"

#include <algorithm>
#include <array>

namespace tolvex {

DESCRIBE(DeploymentSettings) {
    FIELDS(liveContent, liveOrigin, liveOriginIpv6, liveOriginIpv4, dev, stage, test, localHost, operationPath, trusted,
           timeServers, timePages, termsOfServiceURL, privacyPolicyURL, updateURL, discordURL, facebookURL,
           instagramURL, twitterURL, messengerURL);
}

DeploymentSettings& DeploymentSettings::Current() {
    struct Holder {
        DeploymentSettings settings;
        Holder() {
            // Without the resource, the defaults from the declaration remain.
            if (const auto text = Resources::Get().ReadText("Deployment")) FromJson(Json::Parse(*text), settings);
        }
    };
    return Process::Get<Holder>().settings;
}

// Replaces all eight addresses, so each environment leads to this server and IsKnown accepts no
// other.
void DeploymentSettings::UseServer(const std::string& origin, std::string certificate) {
    for (std::string* address :
         {&liveContent, &liveOrigin, &liveOriginIpv6, &liveOriginIpv4, &dev, &stage, &test, &localHost})
        *address = origin;
    trusted = std::move(certificate);
    patience = 5;
}

// `live` is built from the member `settings`, which is declared first and thus already filled.
VekServerSetupFactory::VekServerSetupFactory(DeploymentSettings given)
    : settings(std::move(given)),
      live(std::make_shared<VekServerSetup>(settings.liveContent, settings.liveOrigin, settings.liveOriginIpv6,
                                            settings.liveOriginIpv4)) {}

ServerSetupPointer VekServerSetupFactory::Find(Branch branch) const {
    switch (branch) {
    case Branch::Dev:
        return Find(settings.dev);
    case Branch::Stage:
        return Find(settings.stage);
    case Branch::LocalHost:
        return Find(settings.localHost);
    case Branch::Test:
        return Find(settings.test);
    default:
        return live;
    }
}

ServerSetupPointer VekServerSetupFactory::Find(const std::string& origin) const {
    // A new setup has the same address four times, so its Fallback has no effect. After UseServer
    // every environment matches here and shares the live setup.
    return origin == live->OriginAdress ? live : std::make_shared<VekServerSetup>(origin);
}

// Compares the exact text: an origin with ":443" differs from the same one without a port.
bool VekServerSetupFactory::IsKnown(std::string_view origin) const {
    const std::array known = {settings.liveContent,    settings.liveOrigin, settings.liveOriginIpv6,
                              settings.liveOriginIpv4, settings.dev,        settings.stage,
                              settings.test,           settings.localHost};
    return std::ranges::find(known, origin) != known.end();
}

}
