/*
 * Names what a red dot can point to, such as the inbox, friend requests or rewards; None is 0.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(RedDotType, std::uint8_t, None = 0, CampaignProgress = 1, Inbox = 2, PrivateChannels = 3, TeamsChannels = 4,
            TournamentTeams = 5, DailyRankingRewards = 6, TeamChallengeRewards = 7, FriendRequests = 8,
            TeamChallengeFreeAttempts = 9, FightClubRewards = 10, TvtFighterStatus = 11, TvtFight = 12,
            ArenaNextFightStart = 13, OfficialTournamentRewards = 14);

}
