/*
 * Lists the serialized members of the manager profile, perk, score and VIP messages, and builds
 * the two messages that need more than field assignment. Each DESCRIBE block names a struct, its
 * base if it has one, and a number for each member. The numbers identify members independently of
 * their order, so an existing one must keep its meaning.
 */
#include "shared/messages/ManagerProfile.h"

namespace tolvex {

DESCRIBE(ManagerProfileInfoDTO, BaseResponse) {
    MEMBER(1, ManagerName);
    MEMBER(2, GymName);
    MEMBER(3, Nationality);
    MEMBER(4, Cash);
    MEMBER(5, Prestige);
    MEMBER(6, Members);
    MEMBER(7, Trophies);
    MEMBER(8, MaxTrophies);
    MEMBER(9, Fighters);
    MEMBER(10, GymType);
    MEMBER(11, AuthorizationLevel);
    MEMBER(12, NameColor, Optional);
    MEMBER(13, MutualFriends);
    MEMBER(14, UserId);
    // The numbering goes from 14 to 16, so position in the block does not give the number.
    MEMBER(16, SelectedAvatarId, Optional);
    // VipBadgeId and TeamId are Optional here but plain integers in the struct, starting at 0, so
    // a reader cannot tell a missing value from 0.
    MEMBER(17, VipBadgeId, Optional);
    MEMBER(18, TeamId, Optional);
    MEMBER(19, TeamTag, Optional);
    MEMBER(20, BadgeIds, Optional);
    MEMBER(21, WorldName, Optional);
}

DESCRIBE(ManagerPerkDTO) {
    MEMBER(1, PerkId, Optional);
    MEMBER(2, LevelId, Optional);
    MEMBER(3, ManagerId);
    MEMBER(4, Tier, Optional);
}

DESCRIBE(ManagerProfileInfoRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
    MEMBER(2, Query, Optional);
}

DESCRIBE(ManagerProfileInfoResponse, ManagerProfileInfoDTO) {
    // Numbered from 100 to stay clear of the inherited profile members, which run up to 21.
    MEMBER(100, ManagerProfileInfos);
}

ManagerProfileInfoResponse ManagerProfileInfoResponse::For(RecordList<ManagerProfileInfoDTO> profiles) {
    ManagerProfileInfoResponse response;
    // With no profiles there is nothing to copy, so NameColor is set to an explicit 0 rather than
    // left unset. Otherwise the cast assigns just the profile part of the response: for profiles A
    // and B, its own fields equal A and the list holds A and B. The first element must not be
    // null.
    if (profiles.empty())
        response.NameColor = 0;
    else
        static_cast<ManagerProfileInfoDTO&>(response) = *profiles.front();
    // Must come after the copy above, because the move takes the contents out of profiles.
    response.ManagerProfileInfos = std::move(profiles);
    return response;
}

DESCRIBE(UpdateUserInfoRequest, BaseRequest) {
    MEMBER(1, GymName, Optional);
    MEMBER(2, ManagerName, Optional);
}

UpdateUserInfoRequest UpdateUserInfoRequest::For(const std::string& managerName, const std::string& gymName) {
    UpdateUserInfoRequest request;
    // An unset member means no change. With an empty manager name and gym name "Iron", just
    // GymName is set; with both empty, neither is.
    if (!managerName.empty()) request.ManagerName = managerName;
    if (!gymName.empty()) request.GymName = gymName;
    return request;
}

DESCRIBE(UpdateUserInfoResponse, BaseResponse) {}

DESCRIBE(UpdateUserAvatarRequest, BaseRequest) {
    MEMBER(1, AvatarId);
}

DESCRIBE(UpdateUserAvatarResponse, BaseResponse) {}

DESCRIBE(GetManagerScoreRequest, BaseRequest) {}

DESCRIBE(GetManagerScoreResponse, BaseResponse) {
    MEMBER(1, factors);
}

DESCRIBE(GetManagerPerksRequest, BaseRequest) {
    MEMBER(1, ManagerId);
}

DESCRIBE(GetManagerPerksResponse, BaseResponse) {
    MEMBER(1, ManagerPerks, Optional);
}

DESCRIBE(AddorUpgradeManagerPerkRequest, BaseRequest) {
    MEMBER(1, StoragePerkId);
    MEMBER(2, ManagerId);
}

DESCRIBE(AddorUpgradeManagerPerkResponse, BaseResponse) {
    MEMBER(1, Perk, Optional);
}

DESCRIBE(ClaimVipRewardRequest, BaseRequest) {
    MEMBER(1, VipLevel);
}

DESCRIBE(ClaimVipRewardResponse, BaseResponse) {}

DESCRIBE(ShowVipStatusRequest, BaseRequest) {
    MEMBER(1, ShowVipStatus);
}

DESCRIBE(ShowVipStatusResponse, BaseResponse) {}

}
