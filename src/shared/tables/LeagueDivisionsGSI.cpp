#include "shared/tables/LeagueDivisionsGSI.h"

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

int LeagueDivisionsGSI::GetArenaEloPointsSum(int division) const {
    int sum = 0;
    for (const auto& [key, row] : Values())
        if (key >= division) sum += row->ArenaEloPoints;
    return sum;
}

}
