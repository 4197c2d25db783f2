/*
 * Pairs a popup, whose subject is one fighter, with the row that displays a single TalentData; the
 * popup has no field for the talents themselves, since Refresh asks for them again and passes them
 * to the list.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/fighters/TalentsController.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class FighterInfoTalentDetails : public ui::RowOf<TalentData> {
public:
    DESCRIBED(FighterInfoTalentDetails)

protected:
    void Fill(const TalentData& talent) override;

private:
    Ref<ui::Sprite> shine;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Label> description;
};

// Explains a fighter's talents while the player plans a fight.
class FighterTalentsDetails : public PopupOf<FighterPointer> {
public:
    void Refresh() override;

    DESCRIBED(FighterTalentsDetails)

private:
    Ref<ui::ListView> talents;
};

}
