/*
 * Draws a fighter's division badge, with an arrow for an unseen change and a rank in the highest
 * division. SetupIcon can be called again for another fighter, so it cancels the delayed badge
 * swap and remembers the fighter in `shown`, which the later callbacks and OnTap read.
 */
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/FighterRanks.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/arena/Screens.h"
#include "client/player/DisplayTexts.h"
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
    FIELDS(icon, change, rankLabel);
    HANDLERS(OnTap);
}

void AdvancedLeagueDivisionIcon::SetupIcon(const FighterPointer& fighter, std::optional<std::int64_t> knownRank) {
    CancelCall({this, &AdvancedLeagueDivisionIcon::ShowDivision}); // the next fighter may have no change to show
    shown = fighter;
    // ShowDivision dereferences the division data, so a fighter without any must not get past this
    // check.
    const bool isKnown =
        fighter->CurrentDivisionData() && UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague);
    Object().SetActive(isKnown);
    if (!isKnown) return;
    // The current badge comes first because ShowChange may cover it with the old one for a while.
    ShowDivision();
    rankLabel->SetText("");
    ShowChange();
    if (!fighter->IsHighestDivision() || !GrandChampionship::IsGrandChampionshipOngoing()) return;
    if (knownRank) return ShowRank(*knownRank);
    // The answer may arrive after the icon has moved on to another fighter; comparing the IDs
    // drops such a late rank.
    const auto arrived = [this](const RankDTO& rank) {
        if (rank.Id == shown->ID()) ShowRank(rank.RestrictedWeightRank);
    };
    FighterRanks::Instance().GetFighterRank(fighter->ID(), {this, arrived});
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
    // Lower numbers are higher divisions: going from 3 to 2 shows "division_up", from 2 to 3
    // "division_down".
    change->SetSpriteName(now < before ? "division_up" : now > before ? "division_down" : "division_unchanged");
    // Without a change of division, or without data for the old one, the current badge simply
    // stays.
    const auto old = now == before ? nullptr : LeagueDivisionController::GetDivisionData(before);
    if (!old) return;
    icon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*old));
    // After 0.7 seconds the current badge returns, read from `shown` at that moment.
    CallLater({this, &AdvancedLeagueDivisionIcon::ShowDivision}, 0.7);
}

void AdvancedLeagueDivisionIcon::ShowRank(std::int64_t rank) {
    // Both 0 and the highest one mean that the fighter has none.
    if (rank > 0 && rank < Util::highestDisplayedRank) rankLabel->SetText(Game_Common::RankPositionHash(rank));
}

void AdvancedLeagueDivisionIcon::OnTap() {
    // `shown` is null until SetupIcon has run, and other players' fighters don't react to taps.
    if (!shown || !shown->IsInMyGym()) return;
    if (shown->IsHighestDivision())
        ScreensManager::Instance().Open(Screens::Manager_HighScore_TopFighter, shown);
    else
        ScreensManager::Instance().Open(Screens::Division_DivisionOverview, shown);
}

}
