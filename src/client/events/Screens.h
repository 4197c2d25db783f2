/*
 * Names the screens and popups of events and the fight pass. The template argument is the type of
 * data that goes with each, so the compiler can check what a caller passes.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>

namespace tolvex {

/* Names are enough here; code that creates an offer needs the full definition. */
struct FightPassOffer;
class GameEventData;

namespace Screens {
inline constexpr Screen<std::shared_ptr<GameEventData>> GameEvents_GameEventDetails{129};
inline constexpr Screen<> GameEvents_GameEventsOverview{130};
inline constexpr Screen<> FightPass_FightPassScreen{146};
}

namespace Popups {
inline constexpr Popup<> FightPassObjectivesPopup{"FightPassObjectivesPopup"};
inline constexpr Popup<FightPassOffer> FightPassPromotionPopup{"FightPassPromotionPopup"};
inline constexpr Popup<FightPassOffer> FightPassSummaryPopup{"FightPassSummaryPopup"};
inline constexpr Popup<std::shared_ptr<GameEventData>> GameEventLeaderboard{"GameEventLeaderboard"};
inline constexpr Popup<std::shared_ptr<GameEventData>> MinorGameEventDetails{"MinorGameEventDetails"};
}

}
