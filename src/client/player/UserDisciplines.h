#pragma once

#include "base/core/Event.h"
#include "client/player/UserDiscipline.h"

#include <span>
#include <vector>

namespace tolvex {

// The player's discipline cards, the offers of the store, and the cards that the player still has to choose from.
class UserDisciplines {
public:
    using Cards = std::vector<DisciplinePointer>;

    Event<> OnDisciplinesUpdated; // by the server
    // The player has chosen the replacement for a card: the old and the new id. Raised before OnDisciplinesUpdated.
    Event<std::int64_t, std::int64_t> OnDisciplineReplaced;

    // An existing card stays the same object.
    void UpdateDisciplines(std::span<const Record<DisciplineDTO>> records);
    // The same, but removes cards that are missing in `records`.
    void ReplaceDisciplines(std::span<const Record<DisciplineDTO>> records);
    void RemoveDisciplines(std::span<const std::int64_t> ids);

    // Null when there is none.
    DisciplinePointer GetDiscipline(std::optional<std::int64_t> id) const;
    // Sorted by id, which is the order of arrival.
    Cards GetUserOwnedDisciplines() const;
    Cards GetAllRerollDisciplines() const;
    // Includes bought cards as long as the store shows them.
    Cards GetStoreDiscipline(DisciplineRarity rarity) const;

private:
    template<class Condition>
    Cards Those(Condition condition) const {
        Cards found;
        for (const auto& [id, card] : disciplines)
            if (condition(*card)) found.push_back(card);
        return found;
    }

    std::map<std::int64_t, DisciplinePointer> disciplines;
};

}
