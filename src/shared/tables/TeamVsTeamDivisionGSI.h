#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A division of teams, based on their score.
struct TeamVsTeamDivisionGRSI : GridRowStorageItem {
    DESCRIBED(TeamVsTeamDivisionGRSI)

    std::int32_t Requirement = 0; // the lowest score
    ItemIdCounts Rewards;
    std::string LocKey;
    std::int32_t Jumpstart = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class TeamVsTeamDivisionGSI : public IntStaticGSI<StorageKeyType::TeamVsTeamDivisions, TeamVsTeamDivisionGRSI> {
public:
    // The best division for a score, else the lowest; null or 0 without divisions.
    RowPointer<TeamVsTeamDivisionGRSI> GetDivision(double score) const;
    std::int32_t GetDivisionId(double score) const;
};

}
