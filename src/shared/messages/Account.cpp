#include "shared/messages/Account.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(LoginInfoDTO) {
    d.Member(1, "Id", &LoginInfoDTO::Id)
        .Member(2, "Kind", &LoginInfoDTO::Kind)
        .Member(3, "SocialId", &LoginInfoDTO::SocialId);
}

DESCRIBE(WorldDTO) {
    d.Member(1, "Name", &WorldDTO::Name, Optional)
        .Member(2, "ManagerName", &WorldDTO::ManagerName, Optional)
        .Member(3, "UserId", &WorldDTO::UserId, Optional)
        .Member(4, "ManagerScore", &WorldDTO::ManagerScore, Optional)
        .Member(5, "Recommended", &WorldDTO::Recommended, Optional)
        .Member(6, "WorldGroup", &WorldDTO::WorldGroup, Optional)
        .Member(7, "WorldId", &WorldDTO::WorldId, Optional);
}

DESCRIBE(GetAccountInfoRequest) {
    d.Base<BaseRequest>().Member(1, "ClientAuthenticationParams", &GetAccountInfoRequest::ClientAuthenticationParams);
}

DESCRIBE(GetAccountInfoResponse) {
    d.Base<BaseResponse>()
        .Member(1, "UserId", &GetAccountInfoResponse::UserId)
        .Member(2, "StorageGymTypeId", &GetAccountInfoResponse::StorageGymTypeId)
        .Member(3, "CountableItems", &GetAccountInfoResponse::CountableItems)
        .Member(4, "GymName", &GetAccountInfoResponse::GymName);
}

DESCRIBE(SyncAccountRequest) {
    d.Base<BaseRequest>().Member(1, "ClientAuthenticationParams", &SyncAccountRequest::ClientAuthenticationParams);
}

DESCRIBE(SyncAccountResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetEmailOtpRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Email", &GetEmailOtpRequest::Email)
        .Member(2, "ClientAuthenticationParams", &GetEmailOtpRequest::ClientAuthenticationParams);
}

DESCRIBE(GetEmailOtpResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(VerifyEmailWithOtpRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Email", &VerifyEmailWithOtpRequest::Email)
        .Member(2, "ClientAuthenticationParams", &VerifyEmailWithOtpRequest::ClientAuthenticationParams)
        .Member(3, "Otp", &VerifyEmailWithOtpRequest::Otp);
}

DESCRIBE(VerifyEmailWithOtpResponse) {
    d.Base<BaseResponse>().Member(1, "EmailToken", &VerifyEmailWithOtpResponse::EmailToken);
}

DESCRIBE(GetZazeLinkCodeRequest) {
    d.Base<BaseRequest>().Member(1, "LinkCodeId", &GetZazeLinkCodeRequest::LinkCodeId, Optional);
}

DESCRIBE(GetZazeLinkCodeResponse) {
    d.Base<BaseResponse>().Member(1, "Code", &GetZazeLinkCodeResponse::Code);
}

DESCRIBE(VerifyZazeLinkCodeRequest) {
    d.Base<BaseRequest>().Member(1, "Code", &VerifyZazeLinkCodeRequest::Code);
}

DESCRIBE(VerifyZazeLinkCodeResponse) {
    d.Base<BaseResponse>().Member(1, "Reward", &VerifyZazeLinkCodeResponse::Reward);
}

DESCRIBE(GetWorldsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetWorldsResponse) {
    d.Base<BaseResponse>().Member(1, "Worlds", &GetWorldsResponse::Worlds, Optional);
}

DESCRIBE(SetCohortsRequest) {
    d.Base<BaseRequest>().Member(1, "Cohorts", &SetCohortsRequest::Cohorts);
}

DESCRIBE(SetCohortsResponse) {
    d.Base<BaseResponse>().Member(1, "Cohorts", &SetCohortsResponse::Cohorts);
}

DESCRIBE(UserDeviceRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DeviceId", &UserDeviceRequest::DeviceId)
        .Member(3, "FirebaseRegistrationToken", &UserDeviceRequest::FirebaseRegistrationToken)
        .Member(4, "DevicePlatform", &UserDeviceRequest::DevicePlatform, Optional);
}

DESCRIBE(UserDeviceResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ZenDeskAccessTokenRequest) {
    d.Base<BaseRequest>()
        .Member(1, "ActionId", &ZenDeskAccessTokenRequest::ActionId)
        .Member(2, "ZenDeskAccessToken", &ZenDeskAccessTokenRequest::ZenDeskAccessToken)
        .Member(3, "ZenDeskSupportStorage", &ZenDeskAccessTokenRequest::ZenDeskSupportStorage, Optional)
        .Member(4, "ZenDeskUserId", &ZenDeskAccessTokenRequest::ZenDeskUserId, Optional);
}

DESCRIBE(ZenDeskAccessTokenResponse) {
    d.Base<BaseResponse>()
        .Member(1, "ZenDeskAccessToken", &ZenDeskAccessTokenResponse::ZenDeskAccessToken)
        .Member(2, "ZenDeskSupportStorage", &ZenDeskAccessTokenResponse::ZenDeskSupportStorage, Optional)
        .Member(3, "ZenDeskUserId", &ZenDeskAccessTokenResponse::ZenDeskUserId, Optional);
}

DESCRIBE(ResetGameDataRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &ResetGameDataRequest::UserId, Optional);
}

DESCRIBE(ResetGameDataResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(AdminAccountRequest) {
    d.Base<BaseRequest>()
        .Member(1, "UserCreatedAt", &AdminAccountRequest::UserCreatedAt)
        .Member(2, "ForceNewDayForUser", &AdminAccountRequest::ForceNewDayForUser);
}

DESCRIBE(AdminAccountResponse) {
    d.Base<BaseResponse>();
}

}
