/*
 * Draws a single talent or card slot in one of its states: filled, free, locked or secret. The
 * public methods choose a sign, its colour and a rarity, and all go through Show, which first puts
 * the slot into a plain state. Extras such as the free change mark are added after that.
 */
#include "client/fighters/views/FighterInfoSlot.h"

#include "base/ui/Ink.h"
#include "client/fighters/TalentsController.h"
#include "client/player/UserDiscipline.h"

namespace tolvex {

DESCRIBE(FighterInfoSlot, Component) {
    FIELDS(icon, shine, edge, freeChange, redDot);
    HANDLERS(Press);
}

const char* RarityColor(TalentType rarity) {
    switch (rarity) {
    case TalentType::rare:
        return "rare";
    case TalentType::epic:
        return "epic";
    case TalentType::legendary:
        return "legendary";
    default:
        return "common";
    }
}

void FighterInfoSlot::ShowTalent(const FighterTalentSlot& slot, bool isOwn) {
    if (slot.IsEmpty()) return ShowFree(isOwn);
    Show(TalentSpriteName(slot.Type, slot.TalentID), "text", RarityColor(slot.Type));
    freeChange->SetActive(isOwn && slot.FreeChange > 0);
}

void FighterInfoSlot::ShowDiscipline(const FighterDisciplineSlot& slot, bool isOwn) {
    if (!slot.DisciplineId || !slot.DisciplineStorageId) return ShowFree(isOwn);
    // A card without a stored rarity is treated as rarity 1.
    Show("DisciplineIcon_" + std::to_string(*slot.DisciplineStorageId), "text",
         RarityColor(static_cast<DisciplineRarity>(slot.Rarity.value_or(1))));
    // Must follow Show, which sets the smaller size for plain signs.
    icon->SetSize({94, 108}); // the size of a picture, which fills the slot
}

void FighterInfoSlot::ShowLocked() {
    Show("Locked", "disabled", nullptr);
}

void FighterInfoSlot::ShowFree(bool isOwn) {
    Show(isOwn ? "Plus" : "", isOwn ? "text" : "disabled", nullptr);
    redDot->SetActive(isOwn);
}

void FighterInfoSlot::ShowSecret() {
    Show("Help", "secondary", nullptr);
}

// Resets the size and both marks, so a slot that is drawn again keeps nothing from its earlier
// state. Callers must set their extras afterwards.
void FighterInfoSlot::Show(const std::string& sign, const char* signColor, const char* rarity) {
    icon->SetSpriteName(sign);
    icon->SetSize({58, 58});
    icon->SetColor(ui::Ink::Named(signColor));
    // Without a rarity the glow and edge become fully transparent.
    const Color light = rarity ? ui::Ink::Named(rarity) : Color{0, 0, 0, 0};
    shine->SetColor(light);
    edge->SetColor(light);
    freeChange->SetActive(false);
    redDot->SetActive(false);
}

}
