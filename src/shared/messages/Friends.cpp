#include "shared/messages/Friends.h"

#include "shared/data/Storage.h"
#include "shared/messages/FighterRecords.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(FriendDTO) {
    d.Member(1, "Fighters", &FriendDTO::Fighters)
        .Member(2, "GymName", &FriendDTO::GymName)
        .Member(3, "ManagerName", &FriendDTO::ManagerName)
        .Member(4, "Popularity", &FriendDTO::Popularity)
        .Member(5, "StorageGymTypeId", &FriendDTO::StorageGymTypeId)
        .Member(6, "SelectedAvatarId", &FriendDTO::SelectedAvatarId, Optional)
        .Member(7, "TeamId", &FriendDTO::TeamId, Optional)
        .Member(8, "TeamTag", &FriendDTO::TeamTag, Optional)
        .Member(9, "LastSeen", &FriendDTO::LastSeen, Optional)
        .Member(10, "Country", &FriendDTO::Country, Optional)
        .Member(11, "ManagerScore", &FriendDTO::ManagerScore, Optional)
        .Member(12, "TeamName", &FriendDTO::TeamName, Optional)
        .Member(13, "Id", &FriendDTO::Id, Optional)
        .Member(14, "IsAlreadyInvited", &FriendDTO::IsAlreadyInvited, Optional);
}

std::string FriendDTO::CountryName() const {
    const auto nationality = Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(Country));
    return nationality ? nationality->Name() : std::string();
}

DESCRIBE(FriendRelationDTO) {
    d.Member(1, "Info", &FriendRelationDTO::Info, Optional)
        .Member(2, "Name", &FriendRelationDTO::Name)
        .Member(3, "Status", &FriendRelationDTO::Status)
        .Member(4, "UserId", &FriendRelationDTO::UserId)
        .Member(5, "Changed", &FriendRelationDTO::Changed, Optional);
}

DESCRIBE(SocialsChangedDTO) {
    d.Member(1, "Socials", &SocialsChangedDTO::Socials, Optional);
}

DESCRIBE(FriendsRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &FriendsRequest::UserId, Optional);
}

DESCRIBE(FriendsResponse) {
    d.Base<BaseResponse>().Member(1, "List", &FriendsResponse::List, Optional);
}

DESCRIBE(FriendsRequestRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &FriendsRequestRequest::UserId);
}

DESCRIBE(FriendsRequestResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FriendsAcceptRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &FriendsAcceptRequest::UserId, Optional);
}

DESCRIBE(FriendsAcceptResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FriendsDeclineRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &FriendsDeclineRequest::UserId, Optional);
}

DESCRIBE(FriendsDeclineResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FriendsRemoveRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &FriendsRemoveRequest::UserId);
}

DESCRIBE(FriendsRemoveResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FriendsFightersRequest) {
    d.Base<BaseRequest>().Member(1, "UserIds", &FriendsFightersRequest::UserIds, Optional);
}

DESCRIBE(FriendsFightersResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fighters", &FriendsFightersResponse::Fighters)
        .Member(2, "IsPrivate", &FriendsFightersResponse::IsPrivate, Optional);
}

DESCRIBE(JoinSocialRequest) {
    d.Base<BaseRequest>().Member(1, "JoinType", &JoinSocialRequest::JoinType, Optional);
}

DESCRIBE(JoinSocialResponse) {
    d.Base<BaseResponse>();
}

}
