/*
 * Describes the members of the account messages declared in the header, so that they can be
 * converted to and from messages. Each entry ties a number to a member, and Optional marks those
 * that may be absent. Requests and responses also name their base, whose members belong to the
 * message too. An empty description means that the message adds nothing to its base.
 */
#include "shared/messages/Account.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(LoginInfoDTO) {
    MEMBER(1, Id);
    MEMBER(2, Kind);
    MEMBER(3, SocialId);
}

DESCRIBE(WorldDTO) {
    // All members of a world are Optional, but only the two names are Nullable; the numbers and
    // the flag have plain defaults in the header.
    MEMBER(1, Name, Optional);
    MEMBER(2, ManagerName, Optional);
    MEMBER(3, UserId, Optional);
    MEMBER(4, ManagerScore, Optional);
    MEMBER(5, Recommended, Optional);
    MEMBER(6, WorldGroup, Optional);
    MEMBER(7, WorldId, Optional);
}

DESCRIBE(GetAccountInfoRequest, BaseRequest) {
    MEMBER(1, ClientAuthenticationParams);
}

DESCRIBE(GetAccountInfoResponse, BaseResponse) {
    MEMBER(1, UserId);
    MEMBER(2, StorageGymTypeId);
    MEMBER(3, CountableItems);
    MEMBER(4, GymName);
    MEMBER(5, World, Optional);
}

DESCRIBE(SyncAccountRequest, BaseRequest) {
    MEMBER(1, ClientAuthenticationParams);
}

DESCRIBE(SyncAccountResponse, BaseResponse) {}

DESCRIBE(GetEmailOtpRequest, BaseRequest) {
    MEMBER(1, Email);
    MEMBER(2, ClientAuthenticationParams);
}

DESCRIBE(GetEmailOtpResponse, BaseResponse) {}

DESCRIBE(VerifyEmailWithOtpRequest, BaseRequest) {
    MEMBER(1, Email);
    MEMBER(2, ClientAuthenticationParams);
    MEMBER(3, Otp);
}

DESCRIBE(VerifyEmailWithOtpResponse, BaseResponse) {
    MEMBER(1, EmailToken);
}

DESCRIBE(GetZazeLinkCodeRequest, BaseRequest) {
    MEMBER(1, LinkCodeId, Optional);
}

DESCRIBE(GetZazeLinkCodeResponse, BaseResponse) {
    MEMBER(1, Code);
}

DESCRIBE(VerifyZazeLinkCodeRequest, BaseRequest) {
    MEMBER(1, Code);
}

DESCRIBE(VerifyZazeLinkCodeResponse, BaseResponse) {
    MEMBER(1, Reward);
}

DESCRIBE(GetWorldsRequest, BaseRequest) {}

DESCRIBE(GetWorldsResponse, BaseResponse) {
    MEMBER(1, Worlds, Optional);
}

DESCRIBE(SetCohortsRequest, BaseRequest) {
    MEMBER(1, Cohorts);
}

DESCRIBE(SetCohortsResponse, BaseResponse) {
    MEMBER(1, Cohorts);
}

DESCRIBE(UserDeviceRequest, BaseRequest) {
    MEMBER(1, DeviceId);
    // The numbers go from 1 to 3 here. Keep the gap, because closing it would give the later
    // members other numbers than the other side expects.
    MEMBER(3, FirebaseRegistrationToken);
    MEMBER(4, DevicePlatform, Optional);
}

DESCRIBE(UserDeviceResponse, BaseResponse) {}

DESCRIBE(ZenDeskAccessTokenRequest, BaseRequest) {
    MEMBER(1, ActionId);
    // Not Optional, so the token belongs to the request even when ActionId is 2 and only asks for
    // the stored one.
    MEMBER(2, ZenDeskAccessToken);
    MEMBER(3, ZenDeskSupportStorage, Optional);
    MEMBER(4, ZenDeskUserId, Optional);
}

DESCRIBE(ZenDeskAccessTokenResponse, BaseResponse) {
    MEMBER(1, ZenDeskAccessToken);
    MEMBER(2, ZenDeskSupportStorage, Optional);
    MEMBER(3, ZenDeskUserId, Optional);
}

DESCRIBE(ResetGameDataRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
}

DESCRIBE(ResetGameDataResponse, BaseResponse) {}

DESCRIBE(AdminAccountRequest, BaseRequest) {
    MEMBER(1, UserCreatedAt);
    MEMBER(2, ForceNewDayForUser);
}

DESCRIBE(AdminAccountResponse, BaseResponse) {}

}
