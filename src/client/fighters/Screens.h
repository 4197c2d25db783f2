#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

struct ExceedingTickets;
struct FighterChoice;
class FighterInfo;
struct FighterVisit;
struct MovesShown;
struct SkillExplained;
struct StaminaRefill;
struct TalentData;
struct TalentsVisit;

namespace Screens {
inline constexpr Screen<std::optional<FighterChoice>> CampaignFighterSelect{3};
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_FighterSelect{21};
inline constexpr Screen<FighterVisit> Fighter_History{35};
inline constexpr Screen<FighterVisit> Fighter_Information{36};
inline constexpr Screen<FighterVisit> Fighter_Skills{37};
inline constexpr Screen<FighterVisit> Fighter_Tactics_Tactics{38};
inline constexpr Screen<TalentsVisit> Talents_TalentsCategoryScreen{39};
inline constexpr Screen<std::optional<FighterChoice>> Roster_Index{42};
inline constexpr Screen<std::optional<FighterChoice>> Roster_FighterSelect{43};
inline constexpr Screen<> AllHistory{68};
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_FriendlyFighterSelect{70};
inline constexpr Screen<std::int64_t> Fighter_Profile{73};
inline constexpr Screen<std::optional<FighterChoice>> VisitFighterSelect{108};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelectTraining{111};
inline constexpr Screen<std::optional<FighterChoice>> ManagerJourneyCustomFightsFighterSelect{128};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelect_TeamChallengeFighterSelect{140};
inline constexpr Screen<std::optional<FighterChoice>> Fight_Quick_SparringFighterSelect{148};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelect_TVTRegistrationFighterSelect{151};
inline constexpr Screen<> SwitchFighterWeightClass_ViewFightersInWeightClassScreen{167};
inline constexpr Screen<std::shared_ptr<FighterInfo>> SwitchFighterWeightClass_WeightClassToSwitchToScreen{168};
inline constexpr Screen<std::optional<FighterChoice>> Fight_GrandChampion_FighterGrandChampionSelect{170};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<FighterInfo>> BaseStatCapReachedPopup{"BaseStatCapReachedPopup"};
inline constexpr Popup<ExceedingTickets> ExceedingTicketsPopup{"ExceedingTicketsPopup"};
inline constexpr Popup<MovesShown> FightMoveUnlockedDisplayPopup{"FightMoveUnlockedDisplayPopup"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> FighterTalentsDetails{"FighterTalentsDetails"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> LevelUpPopup{"LevelUpPopup"};
inline constexpr Popup<StaminaRefill> RefillStaminaPopup{"RefillStaminaPopup"};
inline constexpr Popup<SkillExplained> SkillsExplanationPopup{"SkillsExplanationPopup"};
inline constexpr Popup<std::vector<TalentData>> TalentsUnlockedPopup{"TalentsUnlockedPopup"};
}

}
