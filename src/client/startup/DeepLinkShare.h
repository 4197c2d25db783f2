#pragma once

#include "client/startup/DeepLinkData.h"

#include <cstdint>

// Links that open something of the game for whoever follows them.
namespace tolvex::DeepLinkShare {

std::string Url(DeepLinkType destination, const std::string& key, std::int64_t id);

// It lies in the clipboard then, and the player is told so.
void Share(const std::string& url);

void ShareFightHistory(std::int64_t fightId);
void ShareTeamInvite(std::int64_t teamId);
void SharePrivateTournament(std::int64_t tournamentId);
void ShareFighter(std::int64_t fighterId);
void ShareGym(std::int64_t userId); // of the manager whose gym it is
void ShareFriend(std::int64_t userId);

}
