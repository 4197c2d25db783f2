#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(LeagueDivisionsGRSI) {
    d.Member(0, "LocKey", &LeagueDivisionsGRSI::LocKey)
        .Member(1, "Tier", &LeagueDivisionsGRSI::Tier)
        .Member(2, "Trophies", &LeagueDivisionsGRSI::Trophies)
        .Member(3, "Damage", &LeagueDivisionsGRSI::Damage)
        .Member(4, "Hp", &LeagueDivisionsGRSI::Hp)
        .Member(5, "DamageMitigation", &LeagueDivisionsGRSI::DamageMitigation)
        .Member(6, "Initiative", &LeagueDivisionsGRSI::Initiative)
        .Member(7, "MinSkills", &LeagueDivisionsGRSI::MinSkills)
        .Member(8, "MaxSkills", &LeagueDivisionsGRSI::MaxSkills)
        .Member(9, "ArenaEloPoints", &LeagueDivisionsGRSI::ArenaEloPoints);
}
GRID(LeagueDivisionsGSI);

RowPointer<LeagueDivisionsGRSI> LeagueDivisionsGSI::GetFighterDivision(double trophies) const {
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
    return std::clamp((division == 0 ? Lowest() : division) - steps, Highest(), Lowest());
}

int LeagueDivisionsGSI::GetArenaEloPointsSum(int division) const {
    int sum = 0;
    for (const auto& [key, row] : Values())
        if (key >= division) sum += row->ArenaEloPoints;
    return sum;
}

}
