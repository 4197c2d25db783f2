#pragma once

#include "shared/messages/Tournaments.h"

#include <array>
#include <span>
#include <string>

namespace tolvex {

// What a bracket is to the player.
namespace TournamentBracketDTOExt {

bool IsUserInvolved(const TournamentBracketDTO& bracket);
// The player's own fighter in it, among those whom he has now.
std::optional<std::int64_t> UsersFighter(const TournamentBracketDTO& bracket, std::span<const std::int64_t> owned);
// Who has won each of its fights: 1 for the red corner, 2 for the blue one, 0 where there was none. Draws do not count.
std::array<int, 3> GetScoreArray(const TournamentBracketDTO& bracket);

}

namespace TournamentTeamDTOExt {

// He is neither out nor has he won.
bool IsParticipating(const TournamentTeamDTO& team);

}

// For the log.
namespace TournamentDTOExtensions {

std::string LogString(const TournamentBracketDTO& bracket);
std::string LogString(const TournamentTeamDTO* team);
std::string LogString(const TournamentDTO& tournament);

}

}
