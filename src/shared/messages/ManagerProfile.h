/*
 * Describes the messages for viewing and editing manager profiles, and for perks, score, avatar
 * and VIP settings. Profile data lives in one DTO that is used both as a list element and as the
 * base of the lookup response, so a field added there appears in both. Two static For functions
 * build messages whose fields follow a rule; the rest are filled in directly.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/Badges.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Derives from BaseResponse because ManagerProfileInfoResponse inherits from it and must itself be
// a response. Elements of the profile list therefore carry the response base as well.
struct ManagerProfileInfoDTO : BaseResponse {
    std::string ManagerName;
    std::string GymName;
    std::int16_t Nationality = 0;
    std::int32_t Cash = 0;
    std::int32_t Prestige = 0;
    std::int32_t Members = 0;
    std::int32_t Trophies = 0;
    std::int32_t MaxTrophies = 0;
    std::int32_t Fighters = 0;
    std::uint8_t GymType = 0;
    As<UserAuthorizationLevel, std::uint8_t> AuthorizationLevel;
    // Optional, so no colour differs from colour 0; ManagerProfileInfoResponse::For sets 0 when it
    // has no profile.
    std::optional<std::int32_t> NameColor;
    std::int32_t MutualFriends = 0;
    std::int64_t UserId = 0;
    std::optional<std::int32_t> SelectedAvatarId;
    std::int32_t VipBadgeId = 0;
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    // Can be null as well as empty, so check for null before reading the badges.
    Nullable<std::vector<Badges>> BadgeIds;
    Nullable<std::string> WorldName;

    DESCRIBED(ManagerProfileInfoDTO)
};

struct ManagerPerkDTO {
    // The perk's identifier, level and tier start at 0, and their descriptions mark them Optional,
    // so 0 may simply mean that nothing was sent.
    std::int32_t PerkId = 0;
    std::int32_t LevelId = 0;
    std::int64_t ManagerId = 0;
    std::int32_t Tier = 0;

    DESCRIBED(ManagerPerkDTO)
};

struct ManagerProfileInfoRequest : BaseRequest {
    // A lookup can carry a user id, a text query, both or neither; the struct does not enforce a
    // choice.
    std::optional<std::int64_t> UserId;
    Nullable<std::string> Query;

    DESCRIBED(ManagerProfileInfoRequest)
};

struct ManagerProfileInfoResponse : ManagerProfileInfoDTO {
    // Holds the full list, including the profile that is copied into the inherited fields, so
    // counting both would count the first one twice.
    RecordList<ManagerProfileInfoDTO> ManagerProfileInfos;

    // The response itself also contains the data of the first profile.
    static ManagerProfileInfoResponse For(RecordList<ManagerProfileInfoDTO> profiles);

    DESCRIBED(ManagerProfileInfoResponse)
};

// Both names are strings and For takes the manager name first, although GymName is declared first.
// Swapped arguments would still compile.
struct UpdateUserInfoRequest : BaseRequest {
    Nullable<std::string> GymName;
    Nullable<std::string> ManagerName;

    // An empty name keeps the current one.
    static UpdateUserInfoRequest For(const std::string& managerName, const std::string& gymName);

    DESCRIBED(UpdateUserInfoRequest)
};

struct UpdateUserInfoResponse : BaseResponse {
    DESCRIBED(UpdateUserInfoResponse)
};

struct UpdateUserAvatarRequest : BaseRequest {
    std::int32_t AvatarId = 0;

    DESCRIBED(UpdateUserAvatarRequest)
};

struct UpdateUserAvatarResponse : BaseResponse {
    DESCRIBED(UpdateUserAvatarResponse)
};

struct GetManagerScoreRequest : BaseRequest {
    DESCRIBED(GetManagerScoreRequest)
};

struct GetManagerScoreResponse : BaseResponse {
    // Scores keyed by a one-byte factor number, so at most 256 factors.
    OrderedMap<std::uint8_t, std::int32_t> factors;

    DESCRIBED(GetManagerScoreResponse)
};

struct GetManagerPerksRequest : BaseRequest {
    std::int64_t ManagerId = 0;

    DESCRIBED(GetManagerPerksRequest)
};

struct GetManagerPerksResponse : BaseResponse {
    RecordList<ManagerPerkDTO> ManagerPerks;

    DESCRIBED(GetManagerPerksResponse)
};

struct AddorUpgradeManagerPerkRequest : BaseRequest {
    // Named differently from PerkId in ManagerPerkDTO, so do not assume that the two identifiers
    // are interchangeable.
    std::int32_t StoragePerkId = 0;
    std::int64_t ManagerId = 0;

    DESCRIBED(AddorUpgradeManagerPerkRequest)
};

struct AddorUpgradeManagerPerkResponse : BaseResponse {
    // A single record, whereas GetManagerPerksResponse returns a list; its description marks it
    // Optional, so it may be absent.
    Record<ManagerPerkDTO> Perk;

    DESCRIBED(AddorUpgradeManagerPerkResponse)
};

struct ClaimVipRewardRequest : BaseRequest {
    std::int32_t VipLevel = 0;

    DESCRIBED(ClaimVipRewardRequest)
};

struct ClaimVipRewardResponse : BaseResponse {
    DESCRIBED(ClaimVipRewardResponse)
};

struct ShowVipStatusRequest : BaseRequest {
    // The desired setting, so true and false are both meaningful requests. The default is false.
    bool ShowVipStatus = false;

    DESCRIBED(ShowVipStatusRequest)
};

struct ShowVipStatusResponse : BaseResponse {
    DESCRIBED(ShowVipStatusResponse)
};

}
