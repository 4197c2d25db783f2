#include "client/disciplines/widgets/GameplanDisciplineSlotsDisplay.h"

#include "client/disciplines/DisciplineHooks.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/player/UserController.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

DESCRIBE(GameplanDisciplineSlotsDisplay) {
    d.Base<Component>()
        .Field("cards", &GameplanDisciplineSlotsDisplay::cards)
        .Handler("Press", &GameplanDisciplineSlotsDisplay::Press);
}

void GameplanDisciplineSlotsDisplay::Shown() {
    DisciplinesController::OnEquippedDisciplinesChanged() += {this, &GameplanDisciplineSlotsDisplay::Refresh};
    Refresh();
}

void GameplanDisciplineSlotsDisplay::Hidden() {
    DisciplinesController::OnEquippedDisciplinesChanged() -= {this, &GameplanDisciplineSlotsDisplay::Refresh};
}

FighterPointer GameplanDisciplineSlotsDisplay::Fighter() const {
    const auto* const screen = Object().GetComponentInParent<ScreenOf<FighterVisit>>();
    return screen ? screen->Subject().fighter : nullptr;
}

// Of another manager's card no more is known than its face.
void GameplanDisciplineSlotsDisplay::Refresh() {
    const FighterPointer fighter = Fighter();
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const FighterDisciplineSlot* worn = nullptr;
        if (fighter)
            if (const auto slot = fighter->Disciplines().find(static_cast<std::int32_t>(i));
                slot != fighter->Disciplines().end() && slot->second.DisciplineId)
                worn = &slot->second;
        cards[i]->Object().SetActive(worn != nullptr);
        if (!worn) continue;
        auto card = UserController::UserDisciplines().GetDiscipline(worn->DisciplineId);
        if (!card) card = GladiatorDiscipline(*worn->DisciplineId);
        if (card)
            cards[i]->Display(*card);
        else
            cards[i]->DisplayTypeAndRarity(static_cast<std::int32_t>(worn->DisciplineStorageId.value_or(0)),
                                           static_cast<DisciplineRarity>(worn->Rarity.value_or(1)));
    }
}

void GameplanDisciplineSlotsDisplay::Press() {
    const FighterPointer fighter = Fighter();
    if (fighter && fighter->IsInMyGym())
        ScreensManager::Instance().Open(VekScreen_Type::Disciplines_DisciplinesEquipScreen, fighter);
}

}
