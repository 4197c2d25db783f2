#include "shared/messages/ServerInfo.h"

namespace tolvex {

DESCRIBE(ClientServerInfoRequestDTO) {
    d.Field("MajorVersion", &ClientServerInfoRequestDTO::MajorVersion)
        .Field("MinorVersion", &ClientServerInfoRequestDTO::MinorVersion)
        .Field("PatchVersion", &ClientServerInfoRequestDTO::PatchVersion)
        .Field("BuildNumber", &ClientServerInfoRequestDTO::BuildNumber)
        .Field("Platform", &ClientServerInfoRequestDTO::Platform)
        .Field("Branch", &ClientServerInfoRequestDTO::Branch);
}

DESCRIBE(ClientServerInfoResponseDTO) {
    d.Field("branch", &ClientServerInfoResponseDTO::Branch)
        .Field("status", &ClientServerInfoResponseDTO::Status)
        .Field("host", &ClientServerInfoResponseDTO::Host)
        .Field("estimateTime", &ClientServerInfoResponseDTO::EstimateTime)
        .Field("versionStatus", &ClientServerInfoResponseDTO::VersionStatus)
        .Field("servers", &ClientServerInfoResponseDTO::Servers);
}

DESCRIBE(ClientReqEmailOtpDTO) {
    d.Field("Email", &ClientReqEmailOtpDTO::Email);
}

DESCRIBE(ClientVerifyEmailOtpDTO) {
    d.Field("Email", &ClientVerifyEmailOtpDTO::Email).Field("Otp", &ClientVerifyEmailOtpDTO::Otp);
}

DESCRIBE(ClientEmailTokenDTO) {
    d.Field("EmailToken", &ClientEmailTokenDTO::EmailToken);
}

DESCRIBE(PlatformDTO) {
    d.Field("Type", &PlatformDTO::Type).Field("Version", &PlatformDTO::Version);
}

DESCRIBE(CustomLogDataDTO) {
    d.Field("Name", &CustomLogDataDTO::Name).Field("Content", &CustomLogDataDTO::Content);
}

DESCRIBE(LogEntryDTO) {
    d.Field("Level", &LogEntryDTO::Level)
        .Field("Platform", &LogEntryDTO::Platform)
        .Field("Version", &LogEntryDTO::Version)
        .Field("Date", &LogEntryDTO::Date)
        .Field("Text", &LogEntryDTO::Text)
        .Field("DeviceName", &LogEntryDTO::DeviceName)
        .Field("Branch", &LogEntryDTO::Branch)
        .Field("FullLogData", &LogEntryDTO::FullLogData)
        .Field("UserId", &LogEntryDTO::UserId)
        .Field("EngineCloudId", &LogEntryDTO::EngineCloudId)
        .Field("Category", &LogEntryDTO::Category)
        .Field("CustomEntries", &LogEntryDTO::CustomEntries);
}

DESCRIBE(ConnectedPeerDTO) {
    d.Field("UserIpAddress", &ConnectedPeerDTO::UserIpAddress).Field("UserId", &ConnectedPeerDTO::UserId);
}

}
