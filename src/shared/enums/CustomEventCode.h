#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Codes of the events that the server pushes.
ENUMERATION(CustomEventCode, std::int32_t, NoCodeSet = 0, Join = 255, Leave = 254, PropertiesChanged = 253,
            GameList = 230, GameListUpdate = 229, QueueState = 228, AppStats = 226, GameServerOffline = 225,
            CastleStats = 100, ChatMessage = 90, GymVsGymMatchFound = 80, MatchOpponentUpdate = 79, MatchUpdate = 78,
            MatchInfo = 77, MatchCompleted = 76, MatchmakingUserRestriction = 75, TournamentError = 72,
            TournamentJoined = 71, TournamentLeft = 70, FeedEvent = 91, TournamentEvent = 92,
            TournamentDisbandment = 93, FighterStatusUpdateEvent = 94, TeamStatusUpdateEvent = 95, FriendRequest = 96,
            UserDequeued = 97, UserRequeued = 98, ServerMessage = 99, IronSourceOfferwallCommission = 101,
            CustomPropertiesChanged = 252, TournamentTeamUpdateEvent = 102, NewInboxMessage = 103, AnalyticsEvent = 104,
            TeamChatMessage = 105, GameEventStart = 106, GameEventEnd = 107, TeamJoin = 108, TeamLeave = 109,
            TeamRemoveMember = 110, TeamAcceptMember = 111, TeamRejectMember = 112, TeamRequestJoin = 113,
            TeamPromoteMember = 114, RemoveInvalidApplicants = 115, TeamChallengeUpdated = 116, NewPrivateChannel = 117,
            NewTeamShareLink = 118, TeamVsTeamRosterChanged = 119, TeamVsTeamBrackedUpdated = 120,
            GameEventUpdated = 121, GameEventRewardsUpdated = 121, TeamVsTeamRosterFighterRemoved = 122,
            ArenaMatchupChanged = 123, ArenaSeasonEnded = 124, ZenDeskTicketReplay = 125, TempDealsChanged = 126,
            SocialsChanged = 127, PrivateTournamentJoined = 128, PrivateTournamentLeft = 129,
            PrivateTournamentStarted = 130, PrivateTournamentDeleted = 131, TournamentUpdated = 132);

}
