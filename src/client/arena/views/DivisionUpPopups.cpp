/*
 * Fills the popups that tell of a fighter's new division. The base Refresh reads the current and
 * previous division from the subject, shows the bonuses side by side and records the popup as
 * seen. Both derived classes call it first and then add their own part. The arena popup also runs
 * a timed sequence: it starts at the old badge, glides to the new one and only then names the
 * result.
 */
#include "client/arena/views/DivisionUpPopups.h"

#include "base/ui/Carousel.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/DailyDivisionReward.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "texts/Arena.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DivisionUpPopupBase, PopupPanel) {
    FIELDS(fighterName, divisionName, divisionProgress, divisionIcon, reward, damage, health, initiative, mitigation,
           figure);
}
DESCRIBE(ArenaDivisionUpPopup, DivisionUpPopupBase) {
    FIELDS(badges, badge, promotion, demotion);
}
DESCRIBE(GCDivisionUpPopup, DivisionUpPopupBase) {
    FIELDS(gcDisclaimer);
}

namespace {

RowPointer<LeagueDivisionsGRSI> DivisionOf(std::int32_t id) {
    const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
    return divisions->Get(divisions->StepsUp(id, 0));
}

// The carousel is addressed by position, not by division id. The position is found by comparing
// row pointers, and a row outside the ladder would give the ladder's size.
int PlaceOnLadder(std::int32_t id) {
    const auto ladder = LeagueDivisionController::LeagueDivisions();
    return static_cast<int>(std::ranges::find(ladder, DivisionOf(id), &LeagueDivisionController::Division::second) -
                            ladder.begin());
}

}

void DivisionUpPopupBase::Refresh() {
    const FighterInfo& fighter = *Subject();
    const auto now = DivisionOf(fighter.Division());
    const auto before = DivisionOf(fighter.fighterSimpleDTO()->PreviousDivision);
    fighterName->SetText(ui::Markup::Escape(fighter.GetFullName()));
    divisionName->SetText(now->Name());
    divisionIcon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*now));
    figure->Show(AppearanceData(*fighter.fighterSimpleDTO()->Info));
    reward->Init(DailyRewardOfDivision(fighter.Division()));
    // Taking a pointer to member lets one lambda serve all four bonuses. If a value rises from 10
    // to 15, both texts appear in the "good" colour; if it stays at 10, only the new text appears,
    // in the plain colour.
    const auto show = [&](ui::Label& label, double LeagueDivisionsGRSI::* value) {
        const double change = (*now).*value - (*before).*value;
        const std::string was = Game_Common::PercentIncrease((*before).*value);
        const std::string is = Game_Common::PercentIncrease((*now).*value);
        label.SetText(change == 0 ? is : Screens_DivisionUp::Change(was, is));
        label.SetColor(ui::Ink::Named(change > 0 ? "good" : change < 0 ? "bad" : "text"));
    };
    show(*damage, &LeagueDivisionsGRSI::Damage);
    show(*health, &LeagueDivisionsGRSI::Hp);
    show(*initiative, &LeagueDivisionsGRSI::Initiative);
    show(*mitigation, &LeagueDivisionsGRSI::DamageMitigation);
    ArenaFightersPrefs::Instance().MarkDivisionUpPopupHasSeen(fighter.ID(), fighter.Division());
}

void ArenaDivisionUpPopup::Refresh() {
    DivisionUpPopupBase::Refresh();
    // Kept in members because the delayed calls below use them after Refresh has returned.
    currentDivision = Subject()->Division();
    prevDivision = Subject()->fighterSimpleDTO()->PreviousDivision;
    // IsUp treats the smaller id as the higher division, so a move from 7 to 6 is a promotion.
    promotion->SetActive(IsUp());
    demotion->SetActive(!IsUp());
    // The badges are made once, in ladder order, so that a child's index equals PlaceOnLadder.
    // Making them again on a second Refresh would add duplicates.
    if (badges->Object().Children().empty())
        for (const auto& [id, division] : LeagueDivisionController::LeagueDivisions())
            badge.Make(&badges->Object())
                ->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*division));
    badges->CenterOn(PlaceOnLadder(prevDivision), true);
    divisionProgress->SetText("");
    // A repeated Refresh must not leave calls from the previous run pending, or the result could
    // appear before the new glide. The delays follow each other: 1.1 before the glide, then 0.4
    // before the text.
    CancelCall({this, &ArenaDivisionUpPopup::TellProgress});
    CancelCall({this, &ArenaDivisionUpPopup::GlideToDivision});
    CallLater({this, &ArenaDivisionUpPopup::GlideToDivision}, 1.1);
}

void ArenaDivisionUpPopup::GlideToDivision() {
    badges->CenterOn(PlaceOnLadder(currentDivision));
    CallLater({this, &ArenaDivisionUpPopup::TellProgress}, 0.4);
}

void ArenaDivisionUpPopup::TellProgress() {
    divisionProgress->SetText(IsUp() ? Screens_DivisionUp::Promoted : Screens_DivisionUp::Demoted);
}

void GCDivisionUpPopup::Refresh() {
    DivisionUpPopupBase::Refresh();
    divisionProgress->SetText(Screens_DivisionUp::Promoted);
    // Reads the name back from the label, so the base Refresh must have set it before.
    gcDisclaimer->SetText(Screens_DivisionUp::GCDisclamer(divisionName->Text()));
}

}
