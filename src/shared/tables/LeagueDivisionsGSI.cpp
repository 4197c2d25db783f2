/*
 * Picks and steps through league divisions, where a smaller key means a higher division.
 */
#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(LeagueDivisionsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Tier);
    MEMBER(2, Trophies);
    MEMBER(3, Damage);
    MEMBER(4, Hp);
    MEMBER(5, DamageMitigation);
    MEMBER(6, Initiative);
    MEMBER(7, MinSkills);
    MEMBER(8, MaxSkills);
    MEMBER(9, ArenaEloPoints);
}
GRID(LeagueDivisionsGSI);

RowPointer<LeagueDivisionsGRSI> LeagueDivisionsGSI::GetFighterDivision(double trophies) const {
    // Trophies must fall as the key grows, since the first row within reach wins.
    const auto reached = First([&](const LeagueDivisionsGRSI& row) { return row.Trophies <= trophies; });
    return reached ? reached : Get(1);
}

std::int32_t LeagueDivisionsGSI::Highest() const {
    return Count() == 0 ? 0 : Keys().front();
}

std::int32_t LeagueDivisionsGSI::Lowest() const {
    return Count() == 0 ? 0 : Keys().back();
}

std::int32_t LeagueDivisionsGSI::StepsUp(std::int32_t division, int steps) const {
    // With divisions 1 to 10, two steps up from 0 give 10 - 2 = 8, and five steps up from 2 give
    // -3, raised to 1.
    return std::clamp((division == 0 ? Lowest() : division) - steps, Highest(), Lowest());
}

// Lower divisions have larger keys.
int LeagueDivisionsGSI::GetArenaEloPointsSum(int division) const {
    int sum = 0;
    for (const auto& [key, row] : Values())
        if (key >= division) sum += row->ArenaEloPoints;
    return sum;
}

}
