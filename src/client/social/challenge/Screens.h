#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>

namespace tolvex {

class GameEventData;

namespace Screens {
inline constexpr Screen<> Teams_TeamChallenge_TeamChallengeScreen{136};
inline constexpr Screen<std::uint8_t> Teams_TeamChallenge_TeamChallengeRewardsScreen{137};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<GameEventData>> TeamContribuationPopup{"TeamContribuationPopup"};
}

}
