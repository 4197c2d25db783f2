/*
 * Pairs the numbers of the screens for choosing and viewing fights with the type of data each is
 * opened with.
 */
#pragma once

#include "client/screens/Screen.h"

#include <optional>

namespace tolvex {

struct FighterChoice;
struct HistoryFight;
struct Pairing;

namespace Screens {
inline constexpr Screen<Pairing> Fight_Quick_QuickfightFound{18};
/* The optional lets this screen be opened without a prepared choice of fighters. */
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_FighterSelect{21};
inline constexpr Screen<> Fight_Quick_FriendToFightScreen{69};
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_FriendlyFighterSelect{70};
inline constexpr Screen<> Fight_Quick_FightOpponentTypeSelect{88};
inline constexpr Screen<HistoryFight> Fight_HistoryFightInfo{93};
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_SparringFighterSelect{148};
}

}
