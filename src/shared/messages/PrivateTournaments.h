#pragma once

#include "shared/enums/TournamentState.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct FighterSimpleDTO;

struct PrivateTournamentDTO {
    std::int64_t Id = 0;
    std::int64_t UserId = 0;
    std::int64_t TournamentId = 0;
    Nullable<std::string> Name;
    std::int32_t Level = 0;
    std::uint8_t Weightclass = 0;
    bool SplitReward = false;
    std::int32_t Reward = 0;
    std::int32_t Stages = 0;
    std::int32_t Duration = 0;
    RecordList<FighterSimpleDTO> Fighters;
    TournamentState Status{};
    std::int32_t Created = 0;
    std::int32_t Fee = 0;
    std::int32_t ActualReward = 0;
    Nullable<std::string> CreatorName;
    Nullable<std::vector<std::int64_t>> InvitedUserIds;

    DESCRIBED(PrivateTournamentDTO)
};

struct PrivateTournamentListDTO {
    std::int64_t Id = 0;
    Nullable<std::string> Name;
    std::int64_t UserId = 0;
    tolvex::TournamentState TournamentState{};
    std::optional<std::int64_t> FighterId;
    std::int32_t Count = 0;
    std::int32_t Stages = 0;
    Nullable<std::string> CreatorName;

    DESCRIBED(PrivateTournamentListDTO)
};

struct PrivateTournamentEventDTO {
    std::int64_t TournamentId = 0;
    std::optional<std::int64_t> FighterId;
    std::optional<std::int64_t> UserId;

    DESCRIBED(PrivateTournamentEventDTO)
};

struct GetPrivateTournamentsRequest : BaseRequest {
    DESCRIBED(GetPrivateTournamentsRequest)
};

struct GetPrivateTournamentsResponse : BaseResponse {
    RecordList<PrivateTournamentListDTO> PrivateTournaments;

    DESCRIBED(GetPrivateTournamentsResponse)
};

struct GetPrivateTournamentRequest : BaseRequest {
    std::int64_t PrivateTournamentId = 0;

    DESCRIBED(GetPrivateTournamentRequest)
};

struct GetPrivateTournamentResponse : BaseResponse {
    Record<PrivateTournamentDTO> PrivateTournament;

    DESCRIBED(GetPrivateTournamentResponse)
};

struct CreatePrivateTournamentRequest : BaseRequest {
    Nullable<std::string> Name;
    std::int32_t Level = 0;
    std::uint8_t Weightclass = 0;
    bool SplitReward = false;
    std::int32_t Reward = 0;
    std::int32_t Stages = 0;
    std::int32_t Duration = 0;

    DESCRIBED(CreatePrivateTournamentRequest)
};

struct CreatePrivateTournamentResponse : BaseResponse {
    Record<PrivateTournamentDTO> PrivateTournament;

    DESCRIBED(CreatePrivateTournamentResponse)
};

struct StartPrivateTournamentRequest : BaseRequest {
    DESCRIBED(StartPrivateTournamentRequest)
};

struct StartPrivateTournamentResponse : BaseResponse {
    DESCRIBED(StartPrivateTournamentResponse)
};

struct DeletePrivateTournamentRequest : BaseRequest {
    DESCRIBED(DeletePrivateTournamentRequest)
};

struct DeletePrivateTournamentResponse : BaseResponse {
    DESCRIBED(DeletePrivateTournamentResponse)
};

struct InviteToPrivateTournamentRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(InviteToPrivateTournamentRequest)
};

struct InviteToPrivateTournamentResponse : BaseResponse {
    DESCRIBED(InviteToPrivateTournamentResponse)
};

struct JoinPrivateTournamentRequest : BaseRequest {
    std::int64_t PrivateTournamentId = 0;
    std::int64_t FighterId = 0;

    DESCRIBED(JoinPrivateTournamentRequest)
};

struct JoinPrivateTournamentResponse : BaseResponse {
    DESCRIBED(JoinPrivateTournamentResponse)
};

struct LeavePrivateTournamentRequest : BaseRequest {
    std::int64_t PrivateTournamentId = 0;

    DESCRIBED(LeavePrivateTournamentRequest)
};

struct LeavePrivateTournamentResponse : BaseResponse {
    DESCRIBED(LeavePrivateTournamentResponse)
};

}
