/*
 * Names the screens and popups of the gladiator feature and ties each to the type of value it
 * takes, so that the code that opens one and the code that implements it share one definition.
 */
#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"

#include <cstdint>
#include <vector>

namespace tolvex {

/* Declarations suffice because the types serve only as template arguments here. Code that creates
   or reads such a value must include the full definition. */
struct FighterVisit;
struct GladiatorFighter;
struct GladiatorPlace;

namespace Screens {
inline constexpr Screen<> Gladiator_GladiatorScreen{173};
inline constexpr Screen<FighterVisit> Gladiator_GladiatorSlotsScreen{174};
inline constexpr Screen<FighterVisit> Fighter_GladiatorSkills{175};
inline constexpr Screen<> Gladiator_GladiatorStoreScreen{176};
inline constexpr Screen<> Gladiator_GladiatorHistoryScreen{177};
inline constexpr Screen<> Gladiator_GladiatorLeaderboardScreen{178};
}

namespace Popups {
inline constexpr Popup<GladiatorPlace> AssignGladiatorDisciplinePopup{"AssignGladiatorDisciplinePopup"};
inline constexpr Popup<> GetGladiatorSerumPopup{"GetGladiatorSerumPopup"};
inline constexpr Popup<std::int64_t> GladiatorDisciplineDetailsPopup{"GladiatorDisciplineDetailsPopup"};
inline constexpr Popup<Delegate<>> GladiatorEventRewardPopup{"GladiatorEventRewardPopup"};
inline constexpr Popup<> RecruitGladiatorPopup{"RecruitGladiatorPopup"};
inline constexpr Popup<std::vector<GladiatorFighter>> RetiringGladiatorsAnimationPopup{
    "RetiringGladiatorsAnimationPopup"};
}

}
