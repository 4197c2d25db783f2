/*
 * Describes the messages about friends by member number and looks up the name of a friend's
 * country. That lookup reads the grid of NationalityGSI from Storage, so the table has to be there
 * before a name is asked for.
 */
#include "shared/messages/Friends.h"

#include "shared/data/Storage.h"
#include "shared/messages/FighterRecords.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(FriendDTO) {
    MEMBER(1, Fighters);
    MEMBER(2, GymName);
    MEMBER(3, ManagerName);
    MEMBER(4, Popularity);
    MEMBER(5, StorageGymTypeId);
    MEMBER(6, SelectedAvatarId, Optional);
    MEMBER(7, TeamId, Optional);
    MEMBER(8, TeamTag, Optional);
    MEMBER(9, LastSeen, Optional);
    MEMBER(10, Country, Optional);
    MEMBER(11, ManagerScore, Optional);
    MEMBER(12, TeamName, Optional);
    MEMBER(13, Id, Optional);
    MEMBER(14, IsAlreadyInvited, Optional);
}

std::string FriendDTO::CountryName() const {
    // The cast turns the 16-bit Country into a byte for the lookup: 40 stays 40, but the -1 of an
    // ignored user becomes 255. Ask IsIgnoredUser first where that case matters.
    const auto nationality = Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(Country));
    return nationality ? nationality->Name() : std::string();
}

DESCRIBE(FriendRelationDTO) {
    MEMBER(1, Info, Optional);
    MEMBER(2, Name);
    MEMBER(3, Status);
    MEMBER(4, UserId);
    MEMBER(5, Changed, Optional);
}

DESCRIBE(SocialsChangedDTO) {
    MEMBER(1, Socials, Optional);
}

DESCRIBE(FriendsRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
}

DESCRIBE(FriendsResponse, BaseResponse) {
    MEMBER(1, List, Optional);
}

// UserId is required here and in FriendsRemoveRequest, while the requests to accept and to decline
// mark it Optional.
DESCRIBE(FriendsRequestRequest, BaseRequest) {
    MEMBER(1, UserId);
}

DESCRIBE(FriendsRequestResponse, BaseResponse) {}

DESCRIBE(FriendsAcceptRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
}

DESCRIBE(FriendsAcceptResponse, BaseResponse) {}

DESCRIBE(FriendsDeclineRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
}

DESCRIBE(FriendsDeclineResponse, BaseResponse) {}

DESCRIBE(FriendsRemoveRequest, BaseRequest) {
    MEMBER(1, UserId);
}

DESCRIBE(FriendsRemoveResponse, BaseResponse) {}

DESCRIBE(FriendsFightersRequest, BaseRequest) {
    MEMBER(1, UserIds, Optional);
}

DESCRIBE(FriendsFightersResponse, BaseResponse) {
    MEMBER(1, Fighters);
    MEMBER(2, IsPrivate, Optional);
}

DESCRIBE(JoinSocialRequest, BaseRequest) {
    MEMBER(1, JoinType, Optional);
}

DESCRIBE(JoinSocialResponse, BaseResponse) {}

}
