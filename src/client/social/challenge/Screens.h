/*
 * Ties each challenge screen and its popup to the type of argument it is opened with: nothing, a
 * weight class number, an optional fighter choice or shared event data.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace tolvex {

struct FighterChoice;
class GameEventData;

namespace Screens {
inline constexpr Screen<> Teams_TeamChallenge_TeamChallengeScreen{136};
inline constexpr Screen<std::uint8_t> Teams_TeamChallenge_TeamChallengeRewardsScreen{137};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelect_TeamChallengeFighterSelect{140};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<GameEventData>> TeamContribuationPopup{"TeamContribuationPopup"};
}

}
