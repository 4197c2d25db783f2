/*
 * Shows the talents that TalentsController reports as equipped for the popup's fighter: the list
 * gets them all at once, and a row writes one talent, with its shine coloured by the talent's
 * type.
 */
#include "client/fighters/views/FighterTalentsDetails.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterInfoSlot.h"

namespace tolvex {

DESCRIBE(FighterInfoTalentDetails, ui::ListRow) {
    FIELDS(shine, icon, name, description);
}
DESCRIBE(FighterTalentsDetails, PopupPanel) {
    FIELDS(talents);
}

void FighterInfoTalentDetails::Fill(const TalentData& talent) {
    shine->SetColor(ui::Ink::Named(RarityColor(talent.Type)));
    icon->SetSpriteName(talent.SpriteName());
    name->SetText(talent.Name);
    description->SetText(talent.Description);
}

void FighterTalentsDetails::Refresh() {
    talents->Show(TalentsController::GetEquippedTalents(*Subject()));
}

}
