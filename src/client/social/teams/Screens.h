/*
 * Declares the team feature's screens and popups as constants typed by the data they are opened
 * with. The data types are mostly only declared here, so code that opens such a screen must
 * include their definitions. Teams_JoinTeam and Manager_HighScore_TopTeam take no data.
 */
#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace tolvex {

struct FlagChoice;
struct TeamBadgeCustomizationSession;
class TeamData;
struct TeamList;

namespace Screens {
inline constexpr Screen<std::optional<std::int64_t>> Teams_TeamInfoScreen{131};
inline constexpr Screen<std::optional<std::shared_ptr<TeamData>>> Teams_CreateTeamScreen{132};
inline constexpr Screen<> Teams_JoinTeam{133};
inline constexpr Screen<> Manager_HighScore_TopTeam{134};
inline constexpr Screen<TeamList> Teams_TeamMembersScreen{135};
}

namespace Popups {
inline constexpr Popup<TeamBadgeCustomizationSession> TeamBadgeCustomization{"TeamBadgeCustomization"};
inline constexpr Popup<FlagChoice> TeamFlagSelection{"TeamFlagSelection"};
inline constexpr Popup<Delegate<>> TeamInviteFriendsPopup{"TeamInviteFriendsPopup"};
}

}
