#include "shared/messages/PrivateTournaments.h"

#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(PrivateTournamentDTO) {
    d.Member(1, "Id", &PrivateTournamentDTO::Id, Optional)
        .Member(2, "UserId", &PrivateTournamentDTO::UserId, Optional)
        .Member(3, "TournamentId", &PrivateTournamentDTO::TournamentId, Optional)
        .Member(4, "Name", &PrivateTournamentDTO::Name, Optional)
        .Member(5, "Level", &PrivateTournamentDTO::Level, Optional)
        .Member(6, "Weightclass", &PrivateTournamentDTO::Weightclass, Optional)
        .Member(7, "SplitReward", &PrivateTournamentDTO::SplitReward, Optional)
        .Member(8, "Reward", &PrivateTournamentDTO::Reward, Optional)
        .Member(9, "Stages", &PrivateTournamentDTO::Stages, Optional)
        .Member(10, "Duration", &PrivateTournamentDTO::Duration, Optional)
        .Member(11, "Fighters", &PrivateTournamentDTO::Fighters, Optional)
        .Member(12, "Status", &PrivateTournamentDTO::Status, Optional)
        .Member(13, "Created", &PrivateTournamentDTO::Created, Optional)
        .Member(14, "Fee", &PrivateTournamentDTO::Fee, Optional)
        .Member(15, "ActualReward", &PrivateTournamentDTO::ActualReward, Optional)
        .Member(16, "CreatorName", &PrivateTournamentDTO::CreatorName, Optional)
        .Member(17, "InvitedUserIds", &PrivateTournamentDTO::InvitedUserIds, Optional);
}

DESCRIBE(PrivateTournamentListDTO) {
    d.Member(1, "Id", &PrivateTournamentListDTO::Id, Optional)
        .Member(2, "Name", &PrivateTournamentListDTO::Name, Optional)
        .Member(3, "UserId", &PrivateTournamentListDTO::UserId, Optional)
        .Member(4, "TournamentState", &PrivateTournamentListDTO::TournamentState, Optional)
        .Member(5, "FighterId", &PrivateTournamentListDTO::FighterId, Optional)
        .Member(6, "Count", &PrivateTournamentListDTO::Count, Optional)
        .Member(7, "Stages", &PrivateTournamentListDTO::Stages, Optional)
        .Member(8, "CreatorName", &PrivateTournamentListDTO::CreatorName, Optional);
}

DESCRIBE(PrivateTournamentEventDTO) {
    d.Member(1, "TournamentId", &PrivateTournamentEventDTO::TournamentId)
        .Member(2, "FighterId", &PrivateTournamentEventDTO::FighterId, Optional)
        .Member(3, "UserId", &PrivateTournamentEventDTO::UserId, Optional);
}

DESCRIBE(GetPrivateTournamentsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetPrivateTournamentsResponse) {
    d.Base<BaseResponse>().Member(1, "PrivateTournaments", &GetPrivateTournamentsResponse::PrivateTournaments,
                                  Optional);
}

DESCRIBE(GetPrivateTournamentRequest) {
    d.Base<BaseRequest>().Member(1, "PrivateTournamentId", &GetPrivateTournamentRequest::PrivateTournamentId, Optional);
}

DESCRIBE(GetPrivateTournamentResponse) {
    d.Base<BaseResponse>().Member(1, "PrivateTournament", &GetPrivateTournamentResponse::PrivateTournament);
}

DESCRIBE(CreatePrivateTournamentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Name", &CreatePrivateTournamentRequest::Name, Optional)
        .Member(2, "Level", &CreatePrivateTournamentRequest::Level, Optional)
        .Member(3, "Weightclass", &CreatePrivateTournamentRequest::Weightclass, Optional)
        .Member(4, "SplitReward", &CreatePrivateTournamentRequest::SplitReward, Optional)
        .Member(5, "Reward", &CreatePrivateTournamentRequest::Reward, Optional)
        .Member(6, "Stages", &CreatePrivateTournamentRequest::Stages, Optional)
        .Member(7, "Duration", &CreatePrivateTournamentRequest::Duration, Optional);
}

DESCRIBE(CreatePrivateTournamentResponse) {
    d.Base<BaseResponse>().Member(1, "PrivateTournament", &CreatePrivateTournamentResponse::PrivateTournament);
}

DESCRIBE(StartPrivateTournamentRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(StartPrivateTournamentResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DeletePrivateTournamentRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(DeletePrivateTournamentResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(InviteToPrivateTournamentRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &InviteToPrivateTournamentRequest::UserId, Optional);
}

DESCRIBE(InviteToPrivateTournamentResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(JoinPrivateTournamentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "PrivateTournamentId", &JoinPrivateTournamentRequest::PrivateTournamentId, Optional)
        .Member(2, "FighterId", &JoinPrivateTournamentRequest::FighterId, Optional);
}

DESCRIBE(JoinPrivateTournamentResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(LeavePrivateTournamentRequest) {
    d.Base<BaseRequest>().Member(1, "PrivateTournamentId", &LeavePrivateTournamentRequest::PrivateTournamentId);
}

DESCRIBE(LeavePrivateTournamentResponse) {
    d.Base<BaseResponse>();
}

}
