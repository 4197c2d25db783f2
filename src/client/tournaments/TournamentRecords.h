#pragma once

#include "shared/messages/Tournaments.h"

#include <span>
#include <string>

namespace tolvex {

// What a bracket is to the player.
namespace TournamentBracketDTOExt {

bool IsUserInvolved(const TournamentBracketDTO& bracket);
// The player's own fighter in it, among those whom he has now.
std::optional<std::int64_t> UsersFighter(const TournamentBracketDTO& bracket, std::span<const std::int64_t> owned);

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
