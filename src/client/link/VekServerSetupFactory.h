#pragma once

#include "base/core/Describe.h"
#include "client/link/VekServerSetup.h"

#include <vector>

namespace tolvex {

// Where the servers of this deployment are: the resource "Deployment", or what the command line says.
struct DeploymentSettings {
    std::string liveContent = "https://content.hollowgrip.example";
    std::string liveOrigin = "https://origin.hollowgrip.example";
    std::string liveOriginIpv6 = "https://[2001:db8::10]";
    std::string liveOriginIpv4 = "https://192.0.2.10";
    std::string dev = "https://dev.hollowgrip.example";
    std::string stage = "https://stage.hollowgrip.example";
    std::string test = "https://test.hollowgrip.example";
    std::string localHost = "https://localhost";
    std::string operationPath = "GameRequest";
    std::string trusted; // certificates (PEM) to trust in place of the system's authorities
    std::string administratorSecret; // that the server asks of its administrators; only developers know one
    // Seconds that every answer may take, however quickly the same one comes from the servers of a release.
    double patience = 0;
    // Who is asked for the real time: hosts, and pages in case one of these is silent.
    std::vector<std::string> timeServers;
    std::vector<std::string> timePages;
    // What the player agrees to.
    std::string termsOfServiceURL;
    std::string privacyPolicyURL;
    std::string updateURL; // where newer versions of the game are
    // The game's pages elsewhere.
    std::string discordURL;
    std::string facebookURL;
    std::string instagramURL;
    std::string twitterURL;
    std::string messengerURL;

    // This program's own. Whoever changes them does so before the link is made.
    static DeploymentSettings& Current();
    // One server plays all environments. It often shares a busy machine with the game.
    void UseServer(const std::string& origin, std::string certificate);

    DESCRIBED(DeploymentSettings)
};

// Finds the setup of an environment. The live one is made once, so that everybody shares its fallback.
class VekServerSetupFactory {
public:
    explicit VekServerSetupFactory(DeploymentSettings settings);

    ServerSetupPointer Find(Branch branch) const;
    ServerSetupPointer Find(const std::string& origin) const;
    // Credentials go only to hosts that the deployment names.
    bool IsKnown(std::string_view origin) const;
    const DeploymentSettings& Settings() const { return settings; }

private:
    DeploymentSettings settings;
    ServerSetupPointer live;
};

}
