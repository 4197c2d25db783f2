/*
 * Gives the navigation its constants for the private tournament screens, of which the lobby and
 * the brackets open with a shared tournament record and the other three open without an argument.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>

namespace tolvex {

class PrivateTournamentData;

namespace Screens {
inline constexpr Screen<> PrivateTournament_PrivateTournamentOverviewScreen{179};
inline constexpr Screen<std::shared_ptr<PrivateTournamentData>> privateTournament_privateTournamentLobbyScreen{180};
inline constexpr Screen<> PrivateTournament_PrivateTournamentInviteScreen{181};
inline constexpr Screen<> PrivateTournament_PrivateTournamentCreateScreen{182};
inline constexpr Screen<std::shared_ptr<PrivateTournamentData>> PrivateTournament_PrivateTournamentBracketsScreen{184};
}

}
