/*
 * Ties further fighter screens and popups to the type of subject each one takes. Screens are
 * identified by a number, popups by a string equal to the constant's name. The structs and the
 * class are only declared here, so code that builds or reads a subject needs its full definition.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>

namespace tolvex {

struct ExceedingTickets;
class FighterInfo;
struct MovesShown;
struct SkillExplained;
struct StaminaRefill;

namespace Screens {
inline constexpr Screen<> AllHistory{68};
inline constexpr Screen<std::int64_t> Fighter_Profile{73};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<FighterInfo>> BaseStatCapReachedPopup{"BaseStatCapReachedPopup"};
inline constexpr Popup<ExceedingTickets> ExceedingTicketsPopup{"ExceedingTicketsPopup"};
inline constexpr Popup<MovesShown> FightMoveUnlockedDisplayPopup{"FightMoveUnlockedDisplayPopup"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> LevelUpPopup{"LevelUpPopup"};
inline constexpr Popup<StaminaRefill> RefillStaminaPopup{"RefillStaminaPopup"};
inline constexpr Popup<SkillExplained> SkillsExplanationPopup{"SkillsExplanationPopup"};
}

}
