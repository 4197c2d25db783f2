/*
 * Declares the messages about a player's account: its data, worlds, cohorts, device, support token
 * and administration. Each request has a response of the matching name, and the two derive from
 * BaseRequest and BaseResponse. Some exchanges build on each other: a code from one is passed on
 * in the next. A member added here also needs an entry in the description in Account.cpp.
 */
#pragma once

#include "shared/enums/DevicePlatformType.h"
#include "shared/enums/LoginInfoKind.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// Declared without its definition, which is enough for the lists below; code that works with the
// items needs Items.h.
struct CountableItemDTO;

struct LoginInfoDTO {
    std::int64_t Id = 0;
    LoginInfoKind Kind{};
    std::string SocialId;

    DESCRIBED(LoginInfoDTO)
};

struct WorldDTO {
    // Nullable keeps a missing name apart from an empty one, unlike the plain numbers below, where
    // a missing value can't be told from 0.
    Nullable<std::string> Name;
    Nullable<std::string> ManagerName;
    std::int64_t UserId = 0;
    std::int64_t ManagerScore = 0;
    bool Recommended = false;
    std::int32_t WorldGroup = 0;
    std::int64_t WorldId = 0;

    DESCRIBED(WorldDTO)
};

struct GetAccountInfoRequest : BaseRequest {
    std::string ClientAuthenticationParams; // an AuthData as text

    DESCRIBED(GetAccountInfoRequest)
};

struct GetAccountInfoResponse : BaseResponse {
    std::int64_t UserId = 0;
    std::uint8_t StorageGymTypeId = 0;
    RecordList<CountableItemDTO> CountableItems;
    std::string GymName;
    // Optional in its description but not Nullable, so this member can't hold null; it starts as
    // an empty text.
    std::string World;

    DESCRIBED(GetAccountInfoResponse)
};

struct SyncAccountRequest : BaseRequest {
    std::string ClientAuthenticationParams; // an AuthData as text

    DESCRIBED(SyncAccountRequest)
};

struct SyncAccountResponse : BaseResponse {
    DESCRIBED(SyncAccountResponse)
};

// First step of confirming an email address: it asks for the one-time password that
// VerifyEmailWithOtpRequest then sends back in Otp, together with the address.
struct GetEmailOtpRequest : BaseRequest {
    std::string Email;
    std::string ClientAuthenticationParams; // the device's AuthData as text

    DESCRIBED(GetEmailOtpRequest)
};

struct GetEmailOtpResponse : BaseResponse {
    DESCRIBED(GetEmailOtpResponse)
};

struct VerifyEmailWithOtpRequest : BaseRequest {
    std::string Email;
    std::string ClientAuthenticationParams; // the device's AuthData as text
    std::string Otp;

    DESCRIBED(VerifyEmailWithOtpRequest)
};

struct VerifyEmailWithOtpResponse : BaseResponse {
    // The result of a successful check of the address and its one-time password.
    std::string EmailToken;

    DESCRIBED(VerifyEmailWithOtpResponse)
};

struct GetZazeLinkCodeRequest : BaseRequest {
    Nullable<std::string> LinkCodeId;

    DESCRIBED(GetZazeLinkCodeRequest)
};

// The code from here is what VerifyZazeLinkCodeRequest carries; that second exchange answers with
// the reward.
struct GetZazeLinkCodeResponse : BaseResponse {
    std::string Code;

    DESCRIBED(GetZazeLinkCodeResponse)
};

struct VerifyZazeLinkCodeRequest : BaseRequest {
    std::string Code;

    DESCRIBED(VerifyZazeLinkCodeRequest)
};

struct VerifyZazeLinkCodeResponse : BaseResponse {
    RecordList<CountableItemDTO> Reward;

    DESCRIBED(VerifyZazeLinkCodeResponse)
};

struct GetWorldsRequest : BaseRequest {
    DESCRIBED(GetWorldsRequest)
};

struct GetWorldsResponse : BaseResponse {
    RecordList<WorldDTO> Worlds;

    DESCRIBED(GetWorldsResponse)
};

struct SetCohortsRequest : BaseRequest {
    std::vector<std::string> Cohorts;

    DESCRIBED(SetCohortsRequest)
};

struct SetCohortsResponse : BaseResponse {
    // The response has the same list as the request, so the sender can read the resulting cohorts
    // from it.
    std::vector<std::string> Cohorts;

    DESCRIBED(SetCohortsResponse)
};

struct UserDeviceRequest : BaseRequest {
    std::string DeviceId;
    std::string FirebaseRegistrationToken;
    // Starts as the value 0 and is Optional in its description, so 0 can't be told from a platform
    // that was left out.
    DevicePlatformType DevicePlatform{};

    DESCRIBED(UserDeviceRequest)
};

struct UserDeviceResponse : BaseResponse {
    DESCRIBED(UserDeviceResponse)
};

struct ZenDeskAccessTokenRequest : BaseRequest {
    std::uint8_t ActionId = 0; // 1 stores the token for the player, 2 requests the stored one
    std::string ZenDeskAccessToken;
    Nullable<std::string> ZenDeskSupportStorage;
    Nullable<std::string> ZenDeskUserId;

    DESCRIBED(ZenDeskAccessTokenRequest)
};

struct ZenDeskAccessTokenResponse : BaseResponse {
    std::string ZenDeskAccessToken;
    Nullable<std::string> ZenDeskSupportStorage;
    Nullable<std::string> ZenDeskUserId;

    DESCRIBED(ZenDeskAccessTokenResponse)
};

struct ResetGameDataRequest : BaseRequest {
    // Optional in its description; a plain number, so a missing id can't be told from 0.
    std::int64_t UserId = 0;

    DESCRIBED(ResetGameDataRequest)
};

struct ResetGameDataResponse : BaseResponse {
    DESCRIBED(ResetGameDataResponse)
};

struct AdminAccountRequest : BaseRequest {
    // Neither member is Optional in the description, so both belong to each request, even if only
    // one of them matters to the sender.
    std::int32_t UserCreatedAt = 0;
    bool ForceNewDayForUser = false;

    DESCRIBED(AdminAccountRequest)
};

struct AdminAccountResponse : BaseResponse {
    DESCRIBED(AdminAccountResponse)
};

}
