#include "client/player/UserDisciplines.h"

namespace tolvex {

void UserDisciplines::UpdateDisciplines(std::span<const Record<DisciplineDTO>> records) {
    for (const auto& record : records)
        disciplines[record->Id] = record;
    OnDisciplinesUpdated();
}

void UserDisciplines::RemoveAllNonPurchasedStoreCards() {
    std::erase_if(disciplines, [](const auto& card) { return card.second->Store; });
}

}
