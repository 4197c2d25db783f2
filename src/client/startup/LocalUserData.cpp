#include "client/startup/LocalUserData.h"

#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/player/UserOperations.h"
#include "client/startup/CredentialStorage.h"

#include <map>

namespace tolvex {

namespace {

constexpr const char* DeviceIdName = "DeviceId";
constexpr std::size_t DeviceIdBytes = 16;

const StringPlayerPrefs legacyToken("Token");

struct DeviceIdentity {
    std::string id = CredentialStorage::Read(DeviceIdName);

    DeviceIdentity() {
        if (id.size() == 2 * DeviceIdBytes) return;
        id = SecureRandom::Hex(DeviceIdBytes);
        try {
            CredentialStorage::Write(DeviceIdName, id);
        } catch (const Error& error) {
            Log::ex("The identity of this device could not be kept.", error, LogGroup::Login);
        }
    }
};

}

std::string LocalUserData::deviceID() {
    return Process::Get<DeviceIdentity>().id;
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
    return found == platforms.end() ? DevicePlatformType{} : found->second;
}

FILL_HOOK(CurrentDevicePlatform, &LocalUserData::CurrentPlatform);
FILL_HOOK(DeviceToken, &LocalUserData::legacyGUIDToken);

}
