#include "shared/messages/PrivateTournaments.h"

#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(PrivateTournamentDTO) {
    MEMBER(1, Id, Optional);
    MEMBER(2, UserId, Optional);
    MEMBER(3, TournamentId, Optional);
    MEMBER(4, Name, Optional);
    MEMBER(5, Level, Optional);
    MEMBER(6, Weightclass, Optional);
    MEMBER(7, SplitReward, Optional);
    MEMBER(8, Reward, Optional);
    MEMBER(9, Stages, Optional);
    MEMBER(10, Duration, Optional);
    MEMBER(11, Fighters, Optional);
    MEMBER(12, Status, Optional);
    MEMBER(13, Created, Optional);
    MEMBER(14, Fee, Optional);
    MEMBER(15, ActualReward, Optional);
    MEMBER(16, CreatorName, Optional);
    MEMBER(17, InvitedUserIds, Optional);
}

DESCRIBE(PrivateTournamentListDTO) {
    MEMBER(1, Id, Optional);
    MEMBER(2, Name, Optional);
    MEMBER(3, UserId, Optional);
    MEMBER(4, TournamentState, Optional);
    MEMBER(5, FighterId, Optional);
    MEMBER(6, Count, Optional);
    MEMBER(7, Stages, Optional);
    MEMBER(8, CreatorName, Optional);
}

DESCRIBE(PrivateTournamentEventDTO) {
    MEMBER(1, TournamentId);
    MEMBER(2, FighterId, Optional);
    MEMBER(3, UserId, Optional);
}

DESCRIBE(GetPrivateTournamentsRequest, BaseRequest) {}

DESCRIBE(GetPrivateTournamentsResponse, BaseResponse) {
    MEMBER(1, PrivateTournaments, Optional);
}

DESCRIBE(GetPrivateTournamentRequest, BaseRequest) {
    MEMBER(1, PrivateTournamentId, Optional);
}

DESCRIBE(GetPrivateTournamentResponse, BaseResponse) {
    MEMBER(1, PrivateTournament);
}

DESCRIBE(CreatePrivateTournamentRequest, BaseRequest) {
    MEMBER(1, Name, Optional);
    MEMBER(2, Level, Optional);
    MEMBER(3, Weightclass, Optional);
    MEMBER(4, SplitReward, Optional);
    MEMBER(5, Reward, Optional);
    MEMBER(6, Stages, Optional);
    MEMBER(7, Duration, Optional);
}

DESCRIBE(CreatePrivateTournamentResponse, BaseResponse) {
    MEMBER(1, PrivateTournament);
}

DESCRIBE(StartPrivateTournamentRequest, BaseRequest) {}

DESCRIBE(StartPrivateTournamentResponse, BaseResponse) {}

DESCRIBE(DeletePrivateTournamentRequest, BaseRequest) {}

DESCRIBE(DeletePrivateTournamentResponse, BaseResponse) {}

DESCRIBE(InviteToPrivateTournamentRequest, BaseRequest) {
    MEMBER(1, UserId, Optional);
}

DESCRIBE(InviteToPrivateTournamentResponse, BaseResponse) {}

DESCRIBE(JoinPrivateTournamentRequest, BaseRequest) {
    MEMBER(1, PrivateTournamentId, Optional);
    MEMBER(2, FighterId, Optional);
}

DESCRIBE(JoinPrivateTournamentResponse, BaseResponse) {}

DESCRIBE(LeavePrivateTournamentRequest, BaseRequest) {
    MEMBER(1, PrivateTournamentId);
}

DESCRIBE(LeavePrivateTournamentResponse, BaseResponse) {}

}
