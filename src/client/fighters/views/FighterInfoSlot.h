#pragma once

#include "base/ui/Sprite.h"
#include "client/fighters/FighterSlots.h"

namespace tolvex {

// A fighter's place for a talent or a card. A free one shows a plus, a shut one a lock.
class FighterInfoSlot : public Component {
public:
    Event<FighterInfoSlot&> OnPressed;

    void ShowTalent(const FighterTalentSlot& slot, bool isOwn);
    void ShowDiscipline(const FighterDisciplineSlot& slot, bool isOwn);
    void ShowLocked();
    void ShowSecret(); // he has one, and nobody may know which
    void Press() { OnPressed(*this); }

    DESCRIBED(FighterInfoSlot)

private:
    void Show(const std::string& sign, const char* signColor, const char* rarity);
    void ShowFree(bool isOwn);

    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> shine;
    Ref<ui::Sprite> edge;
    Ref<SceneObject> freeChange;
    Ref<SceneObject> redDot; // it waits for the player to fill it
};

// The colour of a talent's or a card's rarity, by its name in the palette.
const char* RarityColor(TalentType rarity);

}
