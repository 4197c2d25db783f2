/*
 * Gathers the bonuses of four tables into one named list, so that tests can try them one after
 * another in fights. The names serve only to tell which bonus failed.
 */
#pragma once

#include "server/combat/Bonus.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/TalentV2EffectGSI.h"

#include <string>
#include <utility>
#include <vector>

namespace tolvex::server {

// Each talent, card and stat of a card at its best, and each mental ability, by name.
inline std::vector<std::pair<std::string, Bonus>> AllBonuses() {
    std::vector<std::pair<std::string, Bonus>> bonuses;
    for (const auto& [key, row] : Storage::GetGrid<TalentV2EffectGSI>()->Values())
        bonuses.emplace_back(row->LocKey, *row);
    for (const auto& [key, row] : Storage::GetGrid<DisciplineEffectGSI>()->Values())
        if (row->DisciplineLevel == 5) bonuses.emplace_back(row->LocKey, *row);
    // A stat has a range instead of a fixed value, so the middle stands for it: a range of 4 to 8
    // gives 6.
    for (const auto& [key, row] : Storage::GetGrid<DisciplineStatGSI>()->Values())
        bonuses.emplace_back(row->LocKey, Bonus(*row, (row->LegendaryMin + row->LegendaryMax) / 2));
    for (const auto& [key, row] : Storage::GetGrid<FighterAbilityLevelsGSI>()->Values())
        if (row->Level == 10) bonuses.emplace_back("ability " + std::to_string(row->AbilityId), *row);
    return bonuses;
}

}
