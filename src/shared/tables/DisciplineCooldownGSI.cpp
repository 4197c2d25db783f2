#include "shared/tables/DisciplineCooldownGSI.h"

namespace tolvex {

DESCRIBE(DisciplineCooldownGRSI) {
    d.Member(0, "Id", &DisciplineCooldownGRSI::Id)
        .Member(1, "FighterLevel", &DisciplineCooldownGRSI::FighterLevel)
        .Member(2, "CooldownCommon", &DisciplineCooldownGRSI::CooldownCommon)
        .Member(3, "CooldownEpic", &DisciplineCooldownGRSI::CooldownEpic)
        .Member(4, "CooldownLegendary", &DisciplineCooldownGRSI::CooldownLegendary);
}
GRID(DisciplineCooldownGSI);

std::int32_t DisciplineCooldownGSI::GetDisciplineCooldown(DisciplineRarity rarity, std::uint8_t fighterLevel) const {
    RowPointer<DisciplineCooldownGRSI> applicable;
    for (const auto& [key, row] : Values())
        if (row->FighterLevel <= fighterLevel && (!applicable || row->FighterLevel > applicable->FighterLevel))
            applicable = row;
    if (!applicable) return 0;
    switch (rarity) {
    case DisciplineRarity::Common:
        return applicable->CooldownCommon;
    case DisciplineRarity::Epic:
        return applicable->CooldownEpic;
    case DisciplineRarity::Legendary:
        return applicable->CooldownLegendary;
    }
    return 0;
}

}
