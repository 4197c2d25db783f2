#include "client/fighters/views/FighterTalentsDetails.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterInfoSlot.h"

namespace tolvex {

DESCRIBE(FighterInfoTalentDetails) {
    d.Base<ui::ListRow>()
        .Field("shine", &FighterInfoTalentDetails::shine)
        .Field("icon", &FighterInfoTalentDetails::icon)
        .Field("name", &FighterInfoTalentDetails::name)
        .Field("description", &FighterInfoTalentDetails::description);
}
DESCRIBE(FighterTalentsDetails) {
    d.Base<PopupPanel>().Field("talents", &FighterTalentsDetails::talents);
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
