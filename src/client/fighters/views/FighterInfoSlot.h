#pragma once

#include "base/ui/Sprite.h"
#include "client/fighters/FighterSlots.h"

namespace tolvex {

// A fighter's slot for a talent or card. An empty slot shows a plus, a locked one a lock.
class FighterInfoSlot : public Component {
public:
    Event<FighterInfoSlot&> OnPressed;

    void ShowTalent(const FighterTalentSlot& slot, bool isOwn);
    void ShowDiscipline(const FighterDisciplineSlot& slot, bool isOwn);
    void ShowLocked();
    void ShowSecret(); // the slot is filled, but its content is hidden
    void Press() { OnPressed(*this); }

    DESCRIBED(FighterInfoSlot)

private:
    void Show(const std::string& sign, const char* signColor, const char* rarity);
    void ShowFree(bool isOwn);

    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> shine;
    Ref<ui::Sprite> edge;
    Ref<SceneObject> freeChange;
    Ref<SceneObject> redDot; // the player can fill the slot
};

// The palette name of a rarity's colour.
const char* RarityColor(TalentType rarity);

}
