#include "shared/messages/DeviceFeatures.h"

#include "base/core/Format.h"

namespace tolvex {

DESCRIBE(VersionDTO) {
    d.Field("MajorVersion", &VersionDTO::MajorVersion)
        .Field("MinorVersion", &VersionDTO::MinorVersion)
        .Field("PatchVersion", &VersionDTO::PatchVersion)
        .Field("BuildNumber", &VersionDTO::BuildNumber);
}

std::string VersionDTO::ToString() const {
    return Format("{0}.{1}.{2}_{3}", MajorVersion, MinorVersion, PatchVersion, BuildNumber);
}

DESCRIBE(ClientDeviceInfoRequestV2DTO) {
    d.Field("OperatingSystem", &ClientDeviceInfoRequestV2DTO::OperatingSystem)
        .Field("DeviceModel", &ClientDeviceInfoRequestV2DTO::DeviceModel)
        .Field("Branch", &ClientDeviceInfoRequestV2DTO::Branch)
        .Field("ClientVersion", &ClientDeviceInfoRequestV2DTO::ClientVersion)
        .Field("GooglePlayStoreAvailable", &ClientDeviceInfoRequestV2DTO::GooglePlayStoreAvailable);
}

DESCRIBE(DeviceFeaturesResponseV2) {
    d.Field("BlockedFeatures", &DeviceFeaturesResponseV2::BlockedFeatures);
}

}
