/*
 * Typed handles for the campaign's screens; opening CampaignFighterSelect can take a
 * FighterChoice.
 */
#pragma once

#include "client/screens/Screen.h"

#include <optional>

namespace tolvex {

struct FighterChoice;

namespace Screens {
inline constexpr Screen<std::optional<FighterChoice>> CampaignFighterSelect{3};
inline constexpr Screen<> Fight_Campaign_Index{17};
}

}
