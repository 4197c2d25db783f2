/*
 * Lists the members of the device feature messages by name, without number codes, and formats a
 * version as text with an underscore before the build number.
 */
#include "shared/messages/DeviceFeatures.h"

#include "base/core/Format.h"

namespace tolvex {

DESCRIBE(VersionDTO) {
    FIELDS(MajorVersion, MinorVersion, PatchVersion, BuildNumber);
}

std::string VersionDTO::ToString() const {
    return Format("{0}.{1}.{2}_{3}", MajorVersion, MinorVersion, PatchVersion, BuildNumber);
}

DESCRIBE(ClientDeviceInfoRequestV2DTO) {
    FIELDS(OperatingSystem, DeviceModel, Branch, ClientVersion, GooglePlayStoreAvailable);
}

DESCRIBE(DeviceFeaturesResponseV2) {
    FIELDS(BlockedFeatures);
}

}
