#pragma once

#include "shared/enums/TalentType.h"

#include <cstdint>
#include <optional>

namespace tolvex {

struct FighterDisciplineDTO;
struct FighterTalentDTO;

// A fighter's talent, or an empty slot for one.
struct FighterTalentSlot {
    std::int16_t TalentID = 0; // 0: none yet
    TalentType Type{};
    std::int64_t FighterID = 0;
    std::int64_t FreeChange = 0; // number of free changes

    FighterTalentSlot() = default;
    explicit FighterTalentSlot(const FighterTalentDTO& record);
    bool IsEmpty() const { return TalentID == 0; }
};

// The same for one of the manager's discipline cards.
struct FighterDisciplineSlot {
    std::int64_t FighterId = 0;
    std::int32_t SlotId = 0;
    std::optional<std::int64_t> DisciplineId; // the card; nothing for an empty slot
    std::optional<std::int64_t> DisciplineStorageId;
    std::optional<std::int32_t> Rarity;

    FighterDisciplineSlot() = default;
    explicit FighterDisciplineSlot(const FighterDisciplineDTO& record);
};

}
