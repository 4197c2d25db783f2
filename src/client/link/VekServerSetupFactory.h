#pragma once

#include "base/core/Describe.h"
#include "client/link/VekServerSetup.h"

#include <vector>

namespace tolvex {

// The server addresses of this deployment, from the resource "Deployment" or the command line.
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
    std::string trusted;             // certificates (PEM) to trust instead of the system's authorities
    std::string administratorSecret; // the server requires it from administrators; only developers have one
    // Shortest timeout of any request in seconds, for servers that are slower than those of a release.
    double patience = 0;
    // Sources of the real time: hosts, and web pages as a fallback.
    std::vector<std::string> timeServers;
    std::vector<std::string> timePages;
    // The documents that the player agrees to.
    std::string termsOfServiceURL;
    std::string privacyPolicyURL;
    std::string updateURL; // download page for new versions of the game
    // The game's pages on other sites.
    std::string discordURL;
    std::string facebookURL;
    std::string instagramURL;
    std::string twitterURL;
    std::string messengerURL;

    // This program's settings. Change them only before the link is created.
    static DeploymentSettings& Current();
    // Uses one server for all environments. It often shares a busy machine with the game.
    void UseServer(const std::string& origin, std::string certificate);

    DESCRIBED(DeploymentSettings)
};

// Finds the setup of an environment. The live one is created once, so that its fallback applies everywhere.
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
