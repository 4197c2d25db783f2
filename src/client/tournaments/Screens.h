/*
 * Ties each tournament screen number and popup name to the type of subject it is opened with. The
 * two extended bracket screens take the same kind of record under separate numbers, and the
 * fighter slots screen names no subject type.
 */
#pragma once

#include "client/screens/Screen.h"
#include "shared/protocol/Record.h"

#include <cstdint>

namespace tolvex {

struct TournamentBracketDTO;
struct TournamentClaim;
struct TournamentEntrance;

namespace Screens {
inline constexpr Screen<std::int64_t> Fight_Tournament_TournamentBracketsScreen{114};
inline constexpr Screen<> Fight_Tournament_TournamentFighterSlotsScreen{115};
inline constexpr Screen<Record<TournamentBracketDTO>> Fight_Tournament_ExtendedBracketInfo{117};
inline constexpr Screen<Record<TournamentBracketDTO>> PrivateTournament_PrivateTournamentExtendedBracketInfo{185};
}

namespace Popups {
inline constexpr Popup<TournamentEntrance> JoinTournamentPopup{"JoinTournamentPopup"};
inline constexpr Popup<TournamentClaim> TournamentClaimFX{"TournamentClaimFX"};
}

}
