#pragma once

#include "base/core/Event.h"
#include "shared/messages/Disciplines.h"

#include <map>
#include <span>

namespace tolvex {

// The player's discipline cards by their ids, among them those that the store offers him.
class UserDisciplines {
public:
    using Cards = std::map<std::int64_t, Record<DisciplineDTO>>;

    Event<> OnDisciplinesUpdated;

    const Cards& Disciplines() const { return disciplines; }
    void UpdateDisciplines(std::span<const Record<DisciplineDTO>> records);
    void RemoveAllNonPurchasedStoreCards();

private:
    Cards disciplines;
};

}
