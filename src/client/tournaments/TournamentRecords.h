#pragma once

#include "shared/messages/Tournaments.h"

#include <span>
#include <string>

namespace tolvex {

// The player's relation to a bracket.
namespace TournamentBracketDTOExt {

bool IsUserInvolved(const TournamentBracketDTO& bracket);
// The player's fighter in the bracket, from the current roster.
std::optional<std::int64_t> UsersFighter(const TournamentBracketDTO& bracket, std::span<const std::int64_t> owned);

}

namespace TournamentTeamDTOExt {

// Neither eliminated nor the winner.
bool IsParticipating(const TournamentTeamDTO& team);

}

// For the log.
namespace TournamentDTOExtensions {

std::string LogString(const TournamentBracketDTO& bracket);
std::string LogString(const TournamentTeamDTO* team);
std::string LogString(const TournamentDTO& tournament);

}

}
