#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/FighterRanks.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/arena/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/highscores/Screens.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AdvancedLeagueDivisionIcon, Component) {
    FIELDS(clickable, icon, change, rankLabel);
    HANDLERS(OnTap);
}

void AdvancedLeagueDivisionIcon::SetupIcon(const FighterPointer& fighter) {
    CancelCall({this, &AdvancedLeagueDivisionIcon::ShowDivision}); // the next fighter may have no change to show
    shown = fighter;
    const bool isKnown =
        fighter->CurrentDivisionData() && UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague);
    Object().SetActive(isKnown);
    if (!isKnown) return;
    ShowDivision();
    rankLabel->SetText("");
    ShowChange();
    if (fighter->IsHighestDivision() && GrandChampionship::IsGrandChampionshipOngoing())
        FighterRanks::Instance().GetFighterRank(fighter->ID(), {this, &AdvancedLeagueDivisionIcon::ShowRank});
}

void AdvancedLeagueDivisionIcon::ShowDivision() {
    icon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*shown->CurrentDivisionData()));
}

// Replaces the old badge with the new one.
void AdvancedLeagueDivisionIcon::ShowChange() {
    const ArenaFightersPrefs& seen = ArenaFightersPrefs::Instance();
    const std::int32_t now = shown->Division();
    const bool isNews = shown->IsInMyGym() && seen.HasNotSeenRosterDivisionAnimation(shown->ID(), now);
    change->Object().SetActive(isNews);
    if (!isNews) return;
    const std::int32_t before = *seen.GetLastSeenFighterDivisionID(shown->ID());
    change->SetSpriteName(now < before ? "division_up" : now > before ? "division_down" : "division_unchanged");
    const auto old = now == before ? nullptr : LeagueDivisionController::GetDivisionData(before);
    if (!old) return;
    icon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*old));
    CallLater({this, &AdvancedLeagueDivisionIcon::ShowDivision}, 0.7);
}

void AdvancedLeagueDivisionIcon::ShowRank(const RankDTO& rank) {
    if (shown && rank.Id == shown->ID() && rank.RestrictedWeightRank > 0)
        rankLabel->SetText(Game_Common::RankPositionHash(rank.RestrictedWeightRank));
}

void AdvancedLeagueDivisionIcon::OnTap() {
    if (!clickable || !shown || !shown->IsInMyGym()) return;
    if (shown->IsHighestDivision())
        ScreensManager::Instance().Open(Screens::Manager_HighScore_TopFighter, shown);
    else
        ScreensManager::Instance().Open(Screens::Division_DivisionOverview, shown);
}

}
