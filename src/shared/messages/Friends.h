/*
 * Declares the messages for listing friends, for asking, accepting, declining and removing them,
 * and for reading their fighters. FriendsResponse delivers FriendRelationDTO records, each with a
 * status and a user id, and a FriendDTO for the details. The requests that change a friendship
 * name the other user by UserId, and their answers add no field to BaseResponse.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/FriendStatusType.h"
#include "shared/enums/UserAction.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct FighterSimpleDTO;

struct FriendDTO {
    // A small number, not a list like the field of the same name in FriendsFightersResponse.
    std::uint8_t Fighters = 0;
    std::string GymName;
    std::string ManagerName;
    std::int32_t Popularity = 0;
    std::uint8_t StorageGymTypeId = 0;
    std::optional<std::int32_t> SelectedAvatarId;
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    std::int32_t LastSeen = 0;
    std::int16_t Country = 0; // -1 marks an ignored user
    std::int32_t ManagerScore = 0;
    Nullable<std::string> TeamName;
    std::optional<std::int64_t> Id;
    bool IsAlreadyInvited = false;

    // Empty for a country that is not in the table of nationalities.
    std::string CountryName() const;
    // Tests the full 16-bit value. The byte that CountryName derives from it would not do, since a
    // byte can't hold -1.
    bool IsIgnoredUser() const { return Country == -1; }

    DESCRIBED(FriendDTO)
};

struct FriendRelationDTO {
    // Marked Optional, so test it before use. Name and UserId stand outside it and can be read
    // without the details.
    Record<FriendDTO> Info;
    std::string Name;
    As<FriendStatusType, std::int16_t> Status;
    std::int64_t UserId = 0;
    std::int32_t Changed = 0;

    DESCRIBED(FriendRelationDTO)
};

struct SocialsChangedDTO {
    // Null and an empty map are different states, so test for null before looking up a key.
    Nullable<OrderedMap<std::uint8_t, std::uint8_t>> Socials;

    DESCRIBED(SocialsChangedDTO)
};

// Answered by FriendsResponse with the list of relations. The similar FriendsRequestRequest
// belongs to FriendsRequestResponse, which returns no list.
struct FriendsRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(FriendsRequest)
};

struct FriendsResponse : BaseResponse {
    RecordList<FriendRelationDTO> List;

    DESCRIBED(FriendsResponse)
};

struct FriendsRequestRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(FriendsRequestRequest)
};

struct FriendsRequestResponse : BaseResponse {
    DESCRIBED(FriendsRequestResponse)
};

struct FriendsAcceptRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(FriendsAcceptRequest)
};

struct FriendsAcceptResponse : BaseResponse {
    DESCRIBED(FriendsAcceptResponse)
};

struct FriendsDeclineRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(FriendsDeclineRequest)
};

struct FriendsDeclineResponse : BaseResponse {
    DESCRIBED(FriendsDeclineResponse)
};

struct FriendsRemoveRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(FriendsRemoveRequest)
};

struct FriendsRemoveResponse : BaseResponse {
    DESCRIBED(FriendsRemoveResponse)
};

struct FriendsFightersRequest : BaseRequest {
    Nullable<std::vector<std::int64_t>> UserIds;

    DESCRIBED(FriendsFightersRequest)
};

struct FriendsFightersResponse : BaseResponse {
    RecordList<FighterSimpleDTO> Fighters;
    bool IsPrivate = false;

    DESCRIBED(FriendsFightersResponse)
};

struct JoinSocialRequest : BaseRequest {
    As<UserAction, std::int16_t> JoinType;

    DESCRIBED(JoinSocialRequest)
};

struct JoinSocialResponse : BaseResponse {
    DESCRIBED(JoinSocialResponse)
};

}
