#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Secrets.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LocalUserData.h"

// What reports tell about the way in which the player signs in, and what they must not tell.
namespace tolvex {

FILL_HOOK(LoginForReport, [] {
    const ICredential& active = CredentialsManager::ActiveCredential();
    const std::string id = active.Auth().LoginId;
    return ReportedLogin{active.LoginInfoKind(), id.empty() ? active.LoginId() : id};
});

// Nobody has used them before there is a server to talk to.
FILL_HOOK(SecretsOfPlayer, []() -> std::vector<std::string> {
    if (!Service::ContainsService<INetworkService>()) return {};
    std::vector<std::string> secrets{LocalUserData::deviceID(), LocalUserData::legacyGUIDToken(),
                                     DeploymentSettings::Current().administratorSecret};
    for (const ICredential* const credential : CredentialsManager::AvailableCredentials()) {
        secrets.push_back(credential->LoginId());
        secrets.push_back(credential->Token());
    }
    return secrets;
});

}
