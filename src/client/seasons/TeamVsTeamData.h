#pragma once

#include "client/seasons/TeamVsTeamFighterData.h"

namespace tolvex {

// The fighters that the members of the player's team have offered for the season, by weight class.
class TeamVsTeamData {
public:
    static constexpr std::uint8_t WeightClasses = 8; // the first one is 1

    // Replaces all fighters.
    void FillTVTFightersData(const RecordList<TeamVsTeamFighterDTO>& records);
    void UpdateTVTFighter(const Record<TeamVsTeamFighterDTO>& record);
    void RemoveTVTFighter(std::int64_t fighterID);
    void ClearTeamVsTeamData() { teamVsTeamFightersData.clear(); }

    // Null when the fighter isn't offered.
    TeamFighterPointer GetTVTFighterData(std::int64_t fighterID) const;
    const TeamFighters& AllFighters() const { return teamVsTeamFightersData; }
    TeamFighters GetTVTFightersWithWeightClass(std::uint8_t weightClass) const;
    TeamFighters GetTVTFightersWithWeightClassAndStatus(std::uint8_t weightClass, TeamVsTeamFighterStatus status) const;
    TeamFighters GetTVTAppliedFightersWithWeightClass(std::uint8_t weightClass) const;
    TeamFighters GetMemberTVTFightersData(std::int64_t memberID) const;
    // The fighter whom the player offers in this class; null without one.
    TeamFighterPointer GetOwnedAvailableFighter(std::uint8_t weightClass) const;

    // The member's fighter who is the only one in their class, and whom the team would lose with the member. Null when
    // there is none, and in other phases.
    TeamFighterPointer GetTheOnlyRegisteredFighter(std::int64_t memberID) const;
    TeamFighterPointer GetTheOnlyAcceptedFighter(std::int64_t memberID) const;
    bool CheckIfFighterIsTheOnlyFighterInItsWeightClass(std::int64_t fighterID) const;
    // Every weight class has a fighter.
    bool IsTeamRegistrationQualified() const;

private:
    template<class Fits>
    TeamFighters Where(Fits fits) const;

    TeamFighters teamVsTeamFightersData; // in the order in which they were added
};

}
