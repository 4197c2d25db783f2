#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Secrets.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LocalUserData.h"

// The login data that reports contain, and the secrets that they must not contain.
namespace tolvex {

FILL_HOOK(LoginForReport, [] {
    const ICredential& active = CredentialsManager::ActiveCredential();
    const std::string id = active.Auth().LoginId;
    return ReportedLogin{active.LoginInfoKind(), id.empty() ? active.LoginId() : id};
});

// Before there is a network service, no secrets have been used.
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
