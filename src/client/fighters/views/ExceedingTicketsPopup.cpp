/*
 * Lists the fighters who would pass the ticket limit, one escaped name per line, and runs the
 * caller's delegate when the player goes on.
 */
#include "client/fighters/views/ExceedingTicketsPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

namespace tolvex {

DESCRIBE(ExceedingTicketsPopup, PopupPanel) {
    FIELDS(disclaimerLabel, fighterListLabel);
    HANDLERS(OnProceed);
}

void ExceedingTicketsPopup::Refresh() {
    disclaimerLabel->SetText(ScriptLocalization::Screens_Popup_ExceedingTicketsPopup::Disclaimer(
        ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit)));
    std::string names;
    for (const FighterPointer& fighter : Subject().fighters)
        names += (names.empty() ? "" : "\n") + ui::Markup::Escape(fighter->GetFullName());
    fighterListLabel->SetText(names);
}

void ExceedingTicketsPopup::OnProceed() {
    // Copied before Hide, so the call after it doesn't depend on what the hidden popup still
    // holds.
    const Delegate<> confirmed = Subject().onConfirm;
    Hide();
    confirmed();
}

}
