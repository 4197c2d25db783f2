/*
 * Names quest screens by number and quest popups by a string, as typed constants. The type in the
 * angle brackets is the subject that goes with it: CutSceneDisplay, for example, reads its
 * CutScene through Subject(). Empty brackets mean that there is none.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

/* Declarations are enough here because the types serve only as template arguments. */
struct CutScene;
struct FighterChoice;
struct FinishedChapter;
class UserQuest;
enum class Unlocks : std::uint8_t;

namespace Screens {
inline constexpr Screen<> Manager_Achievements{14};
inline constexpr Screen<> IntroEventScreen{102};
inline constexpr Screen<> Manager_DailyObjectives{110};
inline constexpr Screen<std::optional<FighterChoice>> ManagerJourneyCustomFightsFighterSelect{128};
inline constexpr Screen<> ManagerPerks_ManagerPerks{139};
}

namespace Popups {
inline constexpr Popup<CutScene> CutSceneDisplay{"ManagerJourney/CutSceneDisplay"};
inline constexpr Popup<FinishedChapter> MJClaimChapterPopup{"MJClaimChapterPopup"};
inline constexpr Popup<> ManagerJourneyProgressPopup{"ManagerJourneyProgressPopup"};
inline constexpr Popup<std::vector<Unlocks>> ManagerJourneyUnlockedPopup{"ManagerJourneyUnlockedPopup"};
inline constexpr Popup<> OnboardingCompletedPopup{"OnboardingCompletedPopup"};
inline constexpr Popup<std::shared_ptr<UserQuest>> QuestInformationPopup{"QuestInformationPopup"};
}

}
