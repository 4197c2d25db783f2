/*
 * Keeps one shared object per card id and brings it up to date in place, so that holders of a
 * DisciplinePointer see the changes. Full and partial lists from the server both go through
 * UpdateDisciplines, and the getters filter the same map by the state of each card.
 */
#include "client/player/UserDisciplines.h"

#include <set>

namespace tolvex {

void UserDisciplines::UpdateDisciplines(std::span<const Record<DisciplineDTO>> records) {
    for (const auto& record : records) {
        const DisciplinePointer card = GetDiscipline(record->Id);
        if (!card) {
            disciplines[record->Id] = std::make_shared<UserDiscipline>(*record);
            continue;
        }
        // Update() overwrites DeleteId, so the old one is read first. If card 12 was offered for
        // card 5 and now arrives as no longer temporary, the event carries 5 and 12.
        const auto replaced = card->DeleteId;
        card->Update(*record);
        if (replaced && card->IsUserOwned()) OnDisciplineReplaced(*replaced, card->Id);
    }
    OnDisciplinesUpdated();
}

void UserDisciplines::ReplaceDisciplines(std::span<const Record<DisciplineDTO>> records) {
    std::set<std::int64_t> named;
    for (const auto& record : records)
        named.insert(record->Id);
    // Cards named in the records must stay in the map, or UpdateDisciplines would create new
    // objects for them.
    std::erase_if(disciplines, [&](const auto& card) { return !named.contains(card.first); });
    UpdateDisciplines(records);
}

void UserDisciplines::RemoveDisciplines(std::span<const std::int64_t> ids) {
    for (const std::int64_t id : ids)
        disciplines.erase(id);
    OnDisciplinesUpdated();
}

DisciplinePointer UserDisciplines::GetDiscipline(std::optional<std::int64_t> id) const {
    const auto found = id ? disciplines.find(*id) : disciplines.end();
    return found == disciplines.end() ? nullptr : found->second;
}

UserDisciplines::Cards UserDisciplines::GetUserOwnedDisciplines() const {
    return Those([](const UserDiscipline& card) { return card.IsUserOwned(); });
}

UserDisciplines::Cards UserDisciplines::GetAllRerollDisciplines() const {
    return Those([](const UserDiscipline& card) { return card.IsRerollingDiscipline(); });
}

UserDisciplines::Cards UserDisciplines::GetStoreDiscipline(DisciplineRarity rarity) const {
    return Those([&](const UserDiscipline& card) { return card.IsStoreCard && card.Rarity == rarity; });
}

}
