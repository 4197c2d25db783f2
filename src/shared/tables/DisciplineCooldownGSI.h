#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/DisciplineRarity.h"

namespace tolvex {

// How many minutes a card can't be used after it was unequipped, starting at a fighter level.
struct DisciplineCooldownGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineCooldownGRSI)

    std::uint8_t Id = 0;
    std::uint8_t FighterLevel = 0;
    std::int32_t CooldownCommon = 0;
    std::int32_t CooldownEpic = 0;
    std::int32_t CooldownLegendary = 0;
};

class DisciplineCooldownGSI : public ByteStaticGSI<StorageKeyType::DisciplineCooldown, DisciplineCooldownGRSI> {
public:
    // In minutes; 0 when no row applies.
    std::int32_t GetDisciplineCooldown(DisciplineRarity rarity, std::uint8_t fighterLevel) const;
};

}
