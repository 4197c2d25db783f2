#pragma once

#include "client/startup/DeepLinkData.h"

#include <cstdint>

// Creates links to places in the game, for sharing.
namespace tolvex::DeepLinkShare {

std::string Url(DeepLinkType destination, const std::string& key, std::int64_t id);

// Copies the link to the clipboard and tells the player.
void Share(const std::string& url);

void ShareFightHistory(std::int64_t fightId);
void ShareTeamInvite(std::int64_t teamId);
void SharePrivateTournament(std::int64_t tournamentId);
void ShareFighter(std::int64_t fighterId);
void ShareGym(std::int64_t userId); // the gym's manager
void ShareFriend(std::int64_t userId);

}
