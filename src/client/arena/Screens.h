/*
 * Gives the arena's screens and popups typed constants: a screen is known by a number, a popup by
 * a string, and the template argument is the type of the value handed over when it opens.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace tolvex {

/* Declared only by name, so code that builds one of these structs as a parameter must include its
   full definition. */
struct FighterChoice;
class FighterInfo;
struct GrandChampionWinners;
/* The underlying type has to match the enum's definition, or the two declarations conflict. */
enum class GameEventType : std::int32_t;

namespace Screens {
inline constexpr Screen<std::shared_ptr<FighterInfo>> Division_DivisionOverview{126};
inline constexpr Screen<> Fight_ArenaFightMode_ArenaLandingScreen{162};
inline constexpr Screen<std::shared_ptr<FighterInfo>> Fight_ArenaFightMode_ArenaLobbyScreen{163};
inline constexpr Screen<std::shared_ptr<FighterInfo>> Fight_ArenaFightMode_ArenaSeasonHistory{164};
inline constexpr Screen<> Fight_GrandChampion_GrandChampionRegistrationScreen{169};
inline constexpr Screen<std::optional<FighterChoice>> Fight_GrandChampion_FighterGrandChampionSelect{170};
inline constexpr Screen<GrandChampionWinners> GrandChampionWinnersScreen{171};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<FighterInfo>> ArenaDivisionUpPopup{"ArenaDivisionUpPopup"};
inline constexpr Popup<GameEventType> FighterRewardInfo{"FighterRewardInfo"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> GCDivisionUpPopup{"GCDivisionUpPopup"};
inline constexpr Popup<std::uint8_t> GrandChampionRegistrationPopup{"GrandChampionRegistrationPopup"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> JoinGrandChampionPopup{"JoinGrandChampionPopup"};
}

}
