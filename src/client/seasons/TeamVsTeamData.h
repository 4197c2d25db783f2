#pragma once

#include "client/seasons/TeamVsTeamFighterData.h"

namespace tolvex {

// Whom the members of the player's team have offered for the season, by weight class.
class TeamVsTeamData {
public:
    static constexpr std::uint8_t WeightClasses = 8; // from 1 on

    // All of them as they are now.
    void FillTVTFightersData(const RecordList<TeamVsTeamFighterDTO>& records);
    void UpdateTVTFighter(const Record<TeamVsTeamFighterDTO>& record);
    void RemoveTVTFighter(std::int64_t fighterID);
    void ClearTeamVsTeamData() { teamVsTeamFightersData.clear(); }

    // Null when he is not among them.
    TeamFighterPointer GetTVTFighterData(std::int64_t fighterID) const;
    const TeamFighters& AllFighters() const { return teamVsTeamFightersData; }
    TeamFighters GetTVTFightersWithWeightClass(std::uint8_t weightClass) const;
    TeamFighters GetTVTFightersWithWeightClassAndStatus(std::uint8_t weightClass, TeamVsTeamFighterStatus status) const;
    TeamFighters GetTVTAppliedFightersWithWeightClass(std::uint8_t weightClass) const;
    TeamFighters GetMemberTVTFightersData(std::int64_t memberID) const;
    // The one whom the player offers in this class; null without one.
    TeamFighterPointer GetOwnedAvailableFighter(std::uint8_t weightClass) const;

    // Whom the team would miss if this member went: his fighter is the only one in his class. Null when there is none, and in
    // other phases of the season.
    TeamFighterPointer GetTheOnlyRegisteredFighter(std::int64_t memberID) const;
    TeamFighterPointer GetTheOnlyAcceptedFighter(std::int64_t memberID) const;
    bool CheckIfFighterIsTheOnlyFighterInItsWeightClass(std::int64_t fighterID) const;
    // Somebody is there for every class.
    bool IsTeamRegistrationQualified() const;

private:
    template<class Fits>
    TeamFighters Where(Fits fits) const;

    TeamFighters teamVsTeamFightersData; // in the order in which they came
};

}
