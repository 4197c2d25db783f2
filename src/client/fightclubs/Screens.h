/*
 * Ties each fight club screen and popup to the type of its subject, so that a caller can't open
 * one with the wrong data: a bool chooses between regular and event clubs, and the last screen
 * takes the club itself.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>

namespace tolvex {

class FightClubTournament;
struct FightClubEntrance;

namespace Screens {
inline constexpr Screen<> Fight_FightClub_FightClubLobby{104};
inline constexpr Screen<bool> Fight_FightClub_FightClubSelectionWatch{105}; // true: the clubs of the game event
inline constexpr Screen<bool> Fight_FightClub_FightClubSelectionJoin{106};  // the same
inline constexpr Screen<std::shared_ptr<FightClubTournament>> Fight_FightClub_FightClubVoid{107};
}

namespace Popups {
inline constexpr Popup<std::uint8_t> FightClubEventTicketPopup{"FightClubEventTicketPopup"};
inline constexpr Popup<FightClubEntrance> JoinFightClubPopup{"JoinFightClubPopup"};
}

}
