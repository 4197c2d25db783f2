#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the division; 1 is the highest.
struct LeagueDivisionsGRSI : GridRowStorageItem {
    DESCRIBED(LeagueDivisionsGRSI)

    std::string LocKey;
    std::uint8_t Tier = 0;
    double Trophies = 0; // trophies required for this division
    double Damage = 0;
    double Hp = 0;
    double DamageMitigation = 0;
    double Initiative = 0;
    std::int32_t MinSkills = 0;
    std::int32_t MaxSkills = 0;
    std::int32_t ArenaEloPoints = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }
};

class LeagueDivisionsGSI : public IntStaticGSI<StorageKeyType::LeagueDivisions, LeagueDivisionsGRSI> {
public:
    // The best division for this number of trophies; the first one when there are not enough. Null without divisions.
    RowPointer<LeagueDivisionsGRSI> GetFighterDivision(double trophies) const;
    std::int32_t Highest() const;
    std::int32_t Lowest() const;
    // Limited to the existing divisions; up means towards the highest. 0 is treated as the lowest.
    std::int32_t StepsUp(std::int32_t division, int steps) const;
    // The sum for this division and all lower ones.
    int GetArenaEloPointsSum(int division) const;
};

}
