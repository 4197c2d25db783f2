/*
 * Gives the members of the service messages their JSON names. Most types list their members with
 * FIELDS, which receives nothing but the identifiers, so renaming a member there affects the
 * message too. ClientServerInfoResponseDTO writes its names out as text instead.
 */
#include "shared/messages/ServerInfo.h"

namespace tolvex {

DESCRIBE(ClientServerInfoRequestDTO) {
    FIELDS(MajorVersion, MinorVersion, PatchVersion, BuildNumber, Platform, Branch);
}

DESCRIBE(ClientServerInfoResponseDTO) {
    // The names start with a small letter and the members with a capital, as in "estimateTime" for
    // EstimateTime, so they are given by hand.
    d.Field("branch", &ClientServerInfoResponseDTO::Branch)
        .Field("status", &ClientServerInfoResponseDTO::Status)
        .Field("host", &ClientServerInfoResponseDTO::Host)
        .Field("estimateTime", &ClientServerInfoResponseDTO::EstimateTime)
        .Field("versionStatus", &ClientServerInfoResponseDTO::VersionStatus)
        .Field("servers", &ClientServerInfoResponseDTO::Servers);
}

DESCRIBE(ClientReqEmailOtpDTO) {
    FIELDS(Email);
}

DESCRIBE(ClientVerifyEmailOtpDTO) {
    FIELDS(Email, Otp);
}

DESCRIBE(ClientEmailTokenDTO) {
    FIELDS(EmailToken);
}

DESCRIBE(PlatformDTO) {
    FIELDS(Type, Version);
}

DESCRIBE(CustomLogDataDTO) {
    FIELDS(Name, Content);
}

DESCRIBE(LogEntryDTO) {
    FIELDS(Level, Platform, Version, Date, Text, DeviceName, Branch, FullLogData, UserId, EngineCloudId, Category,
           CustomEntries);
}

DESCRIBE(ConnectedPeerDTO) {
    FIELDS(UserIpAddress, UserId);
}

}
