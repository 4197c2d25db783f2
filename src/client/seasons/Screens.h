/*
 * Gives each season screen and popup a typed constant, whose template argument names the data it
 * is opened with and whose value identifies it. The argument types are only declared here, so code
 * that builds such an argument has to include its definition itself.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace tolvex {

struct ClaimedSeasonReward;
struct FighterChoice;
struct RosterChoice;
class SeasonStanding;
class TVTMatchup;

namespace Screens {
/* The numbers jump from 158 to 165 further down, so a screen's number doesn't follow from its
   place in this list. */
inline constexpr Screen<std::optional<std::int64_t>> TeamVsTeam_LandingScreen{149};
inline constexpr Screen<> TeamVsTeam_RegistrationScreen{150};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelect_TVTRegistrationFighterSelect{151};
inline constexpr Screen<> TeamVsTeam_PassiveRosterReviewScreen{152};
inline constexpr Screen<std::uint8_t> TeamVsTeam_ApplicantListScreen{153};
inline constexpr Screen<std::optional<std::int64_t>> TeamVsTeam_TeamRecordScreen{154};
inline constexpr Screen<> TeamVsTeam_DivisionLadderScreen{155};
/* A shared_ptr may name a type that is only declared, which keeps the matchup's header out of this
   one. */
inline constexpr Screen<std::shared_ptr<TVTMatchup>> TeamVsTeam_FaceOffScreen{156};
inline constexpr Screen<RosterChoice> TeamVsTeam_PassiveRosterScreen{157};
inline constexpr Screen<std::optional<std::int64_t>> TeamVsTeam_TournamentBracketsScreen{158};
inline constexpr Screen<> TeamVsTeam_TVTDivisionLeaderboard{165};
inline constexpr Screen<> TeamVsTeam_TVTRosterOverviewScreen{166};
}

namespace Popups {
/* Two of these popups take a SeasonStanding, so only the string tells them apart. */
inline constexpr Popup<SeasonStanding> SeasonRewardTable{"SeasonRewardTable"};
inline constexpr Popup<ClaimedSeasonReward> TVTRewardsPopup{"TVTRewardsPopup"};
inline constexpr Popup<SeasonStanding> TVTTournamentRewardTable{"TVTTournamentRewardTable"};
}

}
