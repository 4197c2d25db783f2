#pragma once

#include "base/core/Describe.h"
#include "shared/protocol/Nullable.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The data from external sign-in services, and the notices of the support desk. Stored and sent as JSON.
namespace tolvex {

struct AppleIdAuthDataDTO {
    Nullable<std::string> User;
    std::string IdentityToken;     // bytes
    std::string AuthorizationCode; // bytes
    Nullable<std::string> State;
    std::vector<std::string> AuthorizedScopes;
    Nullable<std::string> Email;
    std::int32_t RealUserStatus = 0;
    Nullable<std::string> Name;

    std::string Serialize() const;
    // Throws a FormatError for an invalid text.
    static AppleIdAuthDataDTO Deserialize(std::string_view text);
};

struct iOSAuthDataDTO {
    std::string PublicKeyURL;
    std::string Signature;
    std::string Salt;
    std::string BundleId;
    std::string PlayerId;
    std::int64_t Timestamp = 0;

    DESCRIBED(iOSAuthDataDTO)
};

struct ZenDeskDeviceDto {
    std::string Identifier;
    std::string Type;

    DESCRIBED(ZenDeskDeviceDto)
};

struct ZenDeskMessageDto {
    std::string Title;
    std::string Body;
    std::string TicketId;

    DESCRIBED(ZenDeskMessageDto)
};

struct ZenDeskNotificationDto {
    std::vector<ZenDeskDeviceDto> Devices;
    ZenDeskMessageDto Notification;

    DESCRIBED(ZenDeskNotificationDto)
};

}
