/*
 * Finds server-made opponents whose skill points are closest to a given strength. It takes the
 * nearest from above and below in each weight class that counts, then sorts them all by distance.
 */
#include "server/people/Rivals.h"

#include "server/foundation/Transaction.h"
#include "server/tables/Fighter.h"
#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

std::int32_t StrengthOf(const Fighter& fighter) {
    return fighter.SumSkills + fighter.UnassignedFighterSkillPoints.value_or(0);
}

std::vector<const Fighter*> RivalsNear(Transaction& tx, std::uint8_t weightClass, std::int32_t strength,
                                       std::string_view busy, std::int64_t onEachSide) {
    const auto classes = Storage::GetGrid<WeightClassGSI>()->Keys();
    // The extra one makes up for rounding down, so each class gives at least one on each side.
    // With 8 classes, 24 would become 4.
    const std::int64_t each = weightClass == 0 ? onEachSide / std::ssize(classes) + 1 : onEachSide;
    std::vector<const Fighter*> found;
    for (const std::uint8_t one : classes) {
        if (weightClass != 0 && one != weightClass) continue;
        // Equal points belong to the first half only, so nobody is found twice.
        for (const auto* order : {">= ?3 ORDER BY SumSkills", "< ?3 ORDER BY SumSkills DESC"})
            for (const Fighter* rival :
                 tx.ReadAll<Fighter>("WHERE Role = ?1 AND WeightClass = ?2 AND Seed <> 0 AND Id NOT IN (" +
                                         std::string(busy) + ") AND SumSkills " + order + " LIMIT ?4",
                                     FighterRole::User, std::int64_t{one}, std::int64_t{strength}, each))
                found.push_back(rival);
    }
    // At equal distance, the order of the queries remains, so within a class the stronger comes
    // first.
    std::ranges::stable_sort(found, {}, [&](const Fighter* rival) { return std::abs(rival->SumSkills - strength); });
    return found;
}

}
