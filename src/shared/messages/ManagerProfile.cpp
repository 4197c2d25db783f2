#include "shared/messages/ManagerProfile.h"

namespace tolvex {

DESCRIBE(ManagerProfileInfoDTO) {
    d.Base<BaseResponse>()
        .Member(1, "ManagerName", &ManagerProfileInfoDTO::ManagerName)
        .Member(2, "GymName", &ManagerProfileInfoDTO::GymName)
        .Member(3, "Nationality", &ManagerProfileInfoDTO::Nationality)
        .Member(4, "Cash", &ManagerProfileInfoDTO::Cash)
        .Member(5, "Prestige", &ManagerProfileInfoDTO::Prestige)
        .Member(6, "Members", &ManagerProfileInfoDTO::Members)
        .Member(7, "Trophies", &ManagerProfileInfoDTO::Trophies)
        .Member(8, "MaxTrophies", &ManagerProfileInfoDTO::MaxTrophies)
        .Member(9, "Fighters", &ManagerProfileInfoDTO::Fighters)
        .Member(10, "GymType", &ManagerProfileInfoDTO::GymType)
        .Member(11, "AuthorizationLevel", &ManagerProfileInfoDTO::AuthorizationLevel)
        .Member(12, "NameColor", &ManagerProfileInfoDTO::NameColor, Optional)
        .Member(13, "MutualFriends", &ManagerProfileInfoDTO::MutualFriends)
        .Member(14, "UserId", &ManagerProfileInfoDTO::UserId)
        .Member(16, "SelectedAvatarId", &ManagerProfileInfoDTO::SelectedAvatarId, Optional)
        .Member(17, "VipBadgeId", &ManagerProfileInfoDTO::VipBadgeId, Optional)
        .Member(18, "TeamId", &ManagerProfileInfoDTO::TeamId, Optional)
        .Member(19, "TeamTag", &ManagerProfileInfoDTO::TeamTag, Optional)
        .Member(20, "BadgeIds", &ManagerProfileInfoDTO::BadgeIds, Optional)
        .Member(21, "WorldName", &ManagerProfileInfoDTO::WorldName, Optional);
}

DESCRIBE(ManagerPerkDTO) {
    d.Member(1, "PerkId", &ManagerPerkDTO::PerkId, Optional)
        .Member(2, "LevelId", &ManagerPerkDTO::LevelId, Optional)
        .Member(3, "ManagerId", &ManagerPerkDTO::ManagerId)
        .Member(4, "Tier", &ManagerPerkDTO::Tier, Optional);
}

DESCRIBE(ManagerProfileInfoRequest) {
    d.Base<BaseRequest>()
        .Member(1, "UserId", &ManagerProfileInfoRequest::UserId, Optional)
        .Member(2, "Query", &ManagerProfileInfoRequest::Query, Optional);
}

DESCRIBE(ManagerProfileInfoResponse) {
    d.Base<ManagerProfileInfoDTO>().Member(100, "ManagerProfileInfos",
                                           &ManagerProfileInfoResponse::ManagerProfileInfos);
}

ManagerProfileInfoResponse ManagerProfileInfoResponse::For(RecordList<ManagerProfileInfoDTO> profiles) {
    ManagerProfileInfoResponse response;
    if (profiles.empty())
        response.NameColor = 0;
    else
        static_cast<ManagerProfileInfoDTO&>(response) = *profiles.front();
    response.ManagerProfileInfos = std::move(profiles);
    return response;
}

DESCRIBE(UpdateUserInfoRequest) {
    d.Base<BaseRequest>()
        .Member(1, "GymName", &UpdateUserInfoRequest::GymName, Optional)
        .Member(2, "ManagerName", &UpdateUserInfoRequest::ManagerName, Optional);
}

UpdateUserInfoRequest UpdateUserInfoRequest::For(const std::string& managerName, const std::string& gymName) {
    UpdateUserInfoRequest request;
    if (!managerName.empty()) request.ManagerName = managerName;
    if (!gymName.empty()) request.GymName = gymName;
    return request;
}

DESCRIBE(UpdateUserInfoResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UpdateUserAvatarRequest) {
    d.Base<BaseRequest>().Member(1, "AvatarId", &UpdateUserAvatarRequest::AvatarId);
}

DESCRIBE(UpdateUserAvatarResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetManagerScoreRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetManagerScoreResponse) {
    d.Base<BaseResponse>().Member(1, "factors", &GetManagerScoreResponse::factors);
}

DESCRIBE(GetManagerPerksRequest) {
    d.Base<BaseRequest>().Member(1, "ManagerId", &GetManagerPerksRequest::ManagerId);
}

DESCRIBE(GetManagerPerksResponse) {
    d.Base<BaseResponse>().Member(1, "ManagerPerks", &GetManagerPerksResponse::ManagerPerks, Optional);
}

DESCRIBE(AddorUpgradeManagerPerkRequest) {
    d.Base<BaseRequest>()
        .Member(1, "StoragePerkId", &AddorUpgradeManagerPerkRequest::StoragePerkId)
        .Member(2, "ManagerId", &AddorUpgradeManagerPerkRequest::ManagerId);
}

DESCRIBE(AddorUpgradeManagerPerkResponse) {
    d.Base<BaseResponse>().Member(1, "Perk", &AddorUpgradeManagerPerkResponse::Perk, Optional);
}

DESCRIBE(ClaimVipRewardRequest) {
    d.Base<BaseRequest>().Member(1, "VipLevel", &ClaimVipRewardRequest::VipLevel);
}

DESCRIBE(ClaimVipRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ShowVipStatusRequest) {
    d.Base<BaseRequest>().Member(1, "ShowVipStatus", &ShowVipStatusRequest::ShowVipStatus);
}

DESCRIBE(ShowVipStatusResponse) {
    d.Base<BaseResponse>();
}

}
