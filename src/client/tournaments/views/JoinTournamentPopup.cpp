/*
 * Fills the popup from the subject's fighter, whose level decides the reward shown, and runs the
 * subject's action when the player confirms.
 */
#include "client/tournaments/views/JoinTournamentPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/tournaments/OfficialTournaments.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "texts/Tournaments.h"

namespace tolvex {

using TournamentController::OfficialTournaments;

DESCRIBE(JoinTournamentPopup, PopupPanel) {
    FIELDS(fighterName, maxLengthDaysLabel, priceLabel, winnerGetsDisplay);
    HANDLERS(OnTapJoin);
}

void JoinTournamentPopup::Refresh() {
    const FighterPointer& fighter = Subject().fighter;
    // Escaped, so that markup characters in a name appear as plain text.
    fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    winnerGetsDisplay->Init(OfficialTournaments::GetTournamentWinRewards(fighter->Level()));
    // One day more than there are stages: 4 stages would be shown as 5 days.
    maxLengthDaysLabel->SetText(
        ScriptLocalization::Screens_OfficialTournaments::xDays(OfficialTournaments::MaxStagesAmount + 1));
    priceLabel->SetText(GlobalizationServiceFormatter::NumberToString(OfficialTournaments::TicketsToJoin()));
}

void JoinTournamentPopup::OnTapJoin() {
    // Copied before hiding, so the call doesn't depend on the popup still holding its subject.
    const Delegate<> join = Subject().onJoin;
    Hide();
    join();
}

}
