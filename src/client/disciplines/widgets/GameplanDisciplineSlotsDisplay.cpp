/*
 * Shows the cards that a fighter wears, one display for each slot, and opens their details on a
 * press. Show sets the fighter, and while the widget is shown it also refreshes when equipped
 * cards change. Both drawing and pressing find the slots through Worn and the cards through
 * CardOf.
 */
#include "client/disciplines/widgets/GameplanDisciplineSlotsDisplay.h"

#include "client/disciplines/DisciplineHooks.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

DESCRIBE(GameplanDisciplineSlotsDisplay, Component) {
    FIELDS(cards);
    HANDLERS(Press);
}

namespace {

// The player's card, or the gladiator's.
DisciplinePointer CardOf(const FighterDisciplineSlot& slot) {
    const DisciplinePointer own = UserController::UserDisciplines().GetDiscipline(slot.DisciplineId);
    // Reads the id without a check, so the slot must come from Worn, which returns only slots that
    // have one.
    return own ? own : GladiatorDiscipline(*slot.DisciplineId);
}

}

void GameplanDisciplineSlotsDisplay::Show(const FighterPointer& wearer) {
    fighter = wearer;
    Refresh();
}

void GameplanDisciplineSlotsDisplay::Shown() {
    DisciplinesController::OnEquippedDisciplinesChanged() += {this, &GameplanDisciplineSlotsDisplay::Refresh};
    // Changes made while the widget was hidden were not heard, so it catches up here.
    Refresh();
}

void GameplanDisciplineSlotsDisplay::Hidden() {
    DisciplinesController::OnEquippedDisciplinesChanged() -= {this, &GameplanDisciplineSlotsDisplay::Refresh};
}

const FighterDisciplineSlot* GameplanDisciplineSlotsDisplay::Worn(std::size_t place) const {
    if (!fighter) return nullptr;
    const auto& slots = fighter->Disciplines();
    const auto slot = slots.find(static_cast<std::int32_t>(place));
    // A slot that exists but holds no discipline counts as empty, just like one missing from the
    // map.
    return slot != slots.end() && slot->second.DisciplineId ? &slot->second : nullptr;
}

// For another manager's card, only the front is known.
void GameplanDisciplineSlotsDisplay::Refresh() {
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const FighterDisciplineSlot* const worn = Worn(i);
        cards[i]->Object().SetActive(worn != nullptr);
        if (!worn) continue;
        // Without a full card, the slot's own type and rarity are drawn, with 0 and 1 in place of
        // absent values. No stars appear then.
        if (const DisciplinePointer card = CardOf(*worn))
            cards[i]->Display(*card);
        else
            cards[i]->DisplayTypeAndRarity(static_cast<std::int32_t>(worn->DisciplineStorageId.value_or(0)),
                                           static_cast<DisciplineRarity>(worn->Rarity.value_or(1)));
    }
}

void GameplanDisciplineSlotsDisplay::Press() {
    UserDisciplines::Cards worn;
    // Walks from the last slot to the first: two cards give places 1 and 0. The test comes before
    // the decrement, so an empty list ends at once despite the unsigned index. Cards of which only
    // the front is known are left out.
    for (std::size_t i = cards.size(); i-- > 0;)
        if (const FighterDisciplineSlot* const slot = Worn(i))
            if (DisciplinePointer card = CardOf(*slot)) worn.push_back(std::move(card));
    if (!worn.empty()) PopupSystem::Instance().Show(Popups::FighterInfoDisciplineDetails, worn);
}

}
