/*
 * Gives the device a random ID, keeps it in the credential storage and reports it to the server
 * through hooks. One `DeviceIdentity` per process holds the ID and whether it is saved. If an
 * earlier ID seems to be lost, the new one stays in memory until `KeepIdentity` or
 * `ForgetIdentity` writes it.
 */
#include "client/startup/LocalUserData.h"

#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/partners/push/PushHooks.h"
#include "client/player/UserOperations.h"
#include "client/startup/CredentialStorage.h"

#include <map>

namespace tolvex {

namespace {

constexpr const char* DeviceIdName = "DeviceId";
constexpr std::size_t DeviceIdBytes = 16;

const StringPlayerPrefs legacyToken("Token");
const IntPlayerPrefs startupComplete("StartupComplete");

// The initialisers depend on each other, so the order of the fields matters: `isKept` needs `id`,
// and `isForgotten` needs `isKept`.
struct DeviceIdentity {
    std::string id = CredentialStorage::Read(DeviceIdName);
    bool isKept = !id.empty();
    bool isForgotten = !isKept && (CredentialStorage::IsLost(DeviceIdName) || startupComplete.GetValue() > 0);

    DeviceIdentity() {
        if (isKept) return;
        id = SecureRandom::Hex(DeviceIdBytes);
        if (!isForgotten) Keep();
    }
    void Renew() {
        id = SecureRandom::Hex(DeviceIdBytes);
        Keep();
    }
    void Keep() {
        // Cleared even if writing fails; `isKept` alone tells whether the ID is stored.
        isForgotten = false;
        isKept = CredentialStorage::Write(DeviceIdName, id);
    }
};

}

std::string LocalUserData::deviceID() {
    return Process::Get<DeviceIdentity>().id;
}

bool LocalUserData::IsForgotten() {
    return Process::Get<DeviceIdentity>().isForgotten;
}

bool LocalUserData::KeepIdentity() {
    auto& identity = Process::Get<DeviceIdentity>();
    // Tries again after a failed write, but doesn't rewrite an ID that is already stored.
    if (!identity.isKept) identity.Keep();
    return identity.isKept;
}

void LocalUserData::ForgetIdentity() {
    // An old token takes precedence in `legacyGUIDToken`, so the device would still be recognised
    // by it if it stayed.
    legacyToken.Remove();
    Process::Get<DeviceIdentity>().Renew();
}

std::string LocalUserData::legacyGUIDToken() {
    const auto token = legacyToken.GetValue();
    if (token && !Text::IsBlank(*token)) return *token;
    if (token) legacyToken.Remove();
    return deviceID();
}

DevicePlatformType LocalUserData::CurrentPlatform() {
    static const std::map<TargetPlatform, DevicePlatformType> platforms{
        {TargetPlatform::iOS, DevicePlatformType::Ios},
        {TargetPlatform::Android, DevicePlatformType::Android},
        {TargetPlatform::WebGL, DevicePlatformType::Zaze},
    };
    const auto found = platforms.find(Constant::Platform().currentPlatform);
    // A platform that isn't in the map yields the enumeration's zero value.
    return found == platforms.end() ? DevicePlatformType{} : found->second;
}

FILL_HOOK(CurrentDevicePlatform, &LocalUserData::CurrentPlatform);
FILL_HOOK(DeviceIdForServer, &LocalUserData::deviceID);
FILL_HOOK(DeviceToken, &LocalUserData::legacyGUIDToken);

}
