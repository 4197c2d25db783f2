/*
 * Numbers the kinds of inbox messages from 101 to 112 without gaps, so a zeroed value matches none
 * of them.
 */
#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>

namespace tolvex {

ENUMERATION(InboxMessageType, std::int32_t, TournmentTicket = 101, Reward = 102, Update = 103, TeamJoinRequest = 104,
            TeamUpdate = 105, Subscription = 106, EventReward = 107, ShareTeamLink = 108, GrandChampionUpdate = 109,
            ConnectReminder = 110, PrivateTournamentInvite = 111, PrivateTournamentResult = 112);

}
