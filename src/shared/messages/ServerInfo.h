/*
 * Holds what a client exchanges with the services around the game: a version check that is
 * answered with a host and a status, a sign-in by email code, and log entries. LogEntryDTO nests a
 * PlatformDTO, a version and a list of CustomLogDataDTO.
 */
#pragma once

#include "base/core/DateTime.h"
#include "shared/enums/Branch.h"
#include "shared/enums/LogLevel.h"
#include "shared/enums/PlatformType.h"
#include "shared/enums/ServerStatus.h"
#include "shared/enums/VersionStatus.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/protocol/NumberOf.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The JSON messages of the services besides the game server.
namespace tolvex {

struct ClientServerInfoRequestDTO {
    // Each of the three version parts is a byte and ends at 255; BuildNumber has the room of an
    // int32.
    std::uint8_t MajorVersion = 0;
    std::uint8_t MinorVersion = 0;
    std::uint8_t PatchVersion = 0;
    std::int32_t BuildNumber = 0;
    NumberOf<PlatformType> Platform;
    // Qualified because the member hides the enum of the same name. Being optional, it can also be
    // left out, which differs from sending the branch with number 0.
    std::optional<NumberOf<tolvex::Branch>> Branch;

    DESCRIBED(ClientServerInfoRequestDTO)
};

struct ClientServerInfoResponseDTO {
    NumberOf<tolvex::Branch> Branch;
    NumberOf<ServerStatus> Status;
    std::string Host;
    // Has no value when no time is given, so check before use.
    std::optional<DateTime> EstimateTime;
    NumberOf<tolvex::VersionStatus> VersionStatus;
    std::vector<std::string> Servers;

    DESCRIBED(ClientServerInfoResponseDTO)
};

struct ClientReqEmailOtpDTO {
    std::string Email;

    DESCRIBED(ClientReqEmailOtpDTO)
};

struct ClientVerifyEmailOtpDTO {
    std::string Email;
    // Kept as text so that leading zeros survive: "0042" stays four characters, while a number
    // would become 42.
    std::string Otp;

    DESCRIBED(ClientVerifyEmailOtpDTO)
};

struct ClientEmailTokenDTO {
    std::string EmailToken;

    DESCRIBED(ClientEmailTokenDTO)
};

struct PlatformDTO {
    // The only NumberOf member here with a written default; a PlatformDTO that nobody fills in
    // counts as the editor.
    NumberOf<PlatformType> Type = PlatformType::EngineEditor;
    std::string Version;

    DESCRIBED(PlatformDTO)
};

struct CustomLogDataDTO {
    std::string Name;
    std::string Content;

    DESCRIBED(CustomLogDataDTO)
};

struct LogEntryDTO {
    NumberOf<LogLevel> Level;
    PlatformDTO Platform;
    VersionDTO Version;
    DateTime Date;
    std::string Text;
    std::string DeviceName;
    NumberOf<tolvex::Branch> Branch;
    std::string FullLogData;
    // Empty for an entry without a user, so that such an entry is not taken for one of user 0.
    std::optional<std::int64_t> UserId;
    std::string EngineCloudId;
    std::string Category;
    std::vector<CustomLogDataDTO> CustomEntries;

    DESCRIBED(LogEntryDTO)
};

struct ConnectedPeerDTO {
    std::string UserIpAddress;
    std::int64_t UserId = 0;

    DESCRIBED(ConnectedPeerDTO)
};

}
