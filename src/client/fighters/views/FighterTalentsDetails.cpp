#include "client/fighters/views/FighterTalentsDetails.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterInfoSlot.h"

namespace tolvex {

DESCRIBE(TalentInfoItem) {
    d.Base<ui::ListRow>()
        .Field("shine", &TalentInfoItem::shine)
        .Field("icon", &TalentInfoItem::icon)
        .Field("name", &TalentInfoItem::name)
        .Field("description", &TalentInfoItem::description);
}
DESCRIBE(FighterTalentsDetails) {
    d.Base<PopupPanel>().Field("talents", &FighterTalentsDetails::talents);
}

void TalentInfoItem::Fill(const TalentData& talent) {
    shine->SetColor(ui::Ink::Named(RarityColor(talent.Type)));
    icon->SetSpriteName(talent.SpriteName());
    name->SetText(talent.Name);
    description->SetText(talent.Description);
}

void FighterTalentsDetails::Refresh() {
    talents->Show(TalentsController::GetEquippedTalents(*Subject()));
}

}
