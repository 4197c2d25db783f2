#pragma once

#include "base/core/Event.h"
#include "client/player/UserDiscipline.h"

#include <span>
#include <vector>

namespace tolvex {

// The player's discipline cards, those that the store offers him, and those among which he still has to choose.
class UserDisciplines {
public:
    using Cards = std::vector<DisciplinePointer>;

    Event<> OnDisciplinesUpdated;                           // by the server
    Event<std::int64_t, std::int64_t> OnDisciplineReplaced; // the old one and the new one, before that

    // A card that is there stays the same object.
    void UpdateDisciplines(std::span<const Record<DisciplineDTO>> records);
    // The same, and what they do not name is gone.
    void ReplaceDisciplines(std::span<const Record<DisciplineDTO>> records);
    void RemoveDisciplines(std::span<const std::int64_t> ids);
    // He has chosen among a card and those that he might have in its place.
    void KeepDiscipline(std::int64_t keepId, std::int64_t discardId);

    // Null when there is none.
    DisciplinePointer GetDiscipline(std::optional<std::int64_t> id) const;
    // By their ids, as they came.
    Cards GetUserOwnedDisciplines() const;
    Cards GetAllRerollDisciplines() const;
    // Also those that he has bought, as long as the store shows them.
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
