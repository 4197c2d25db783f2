/*
 * Keeps the roster of offered fighters and answers questions about it. Records enter either as a
 * full list, which rebuilds the roster, or one at a time, and a known fighter's object is updated
 * rather than replaced. The filtering queries run over that one list and return new lists that
 * share the fighter objects. Lookups for a member's sole fighter in a weight class build on these
 * queries and also depend on the phase that SeasonClock reports.
 */
#include "client/seasons/TeamVsTeamData.h"

#include "client/seasons/SeasonClock.h"

#include <algorithm>

namespace tolvex {

namespace {

using enum TeamVsTeamFighterStatus;

// Before the fights, while members can still apply.
bool IsRosterOpen() {
    const TeamVsTeamPhase phase = SeasonClock::GetCurrentPhase();
    return phase == TeamVsTeamPhase::Registration || phase == TeamVsTeamPhase::Approval;
}

}

// Copies pointers, not fighters, so a caller may keep or reorder the result without touching the
// roster, while changes to a fighter show in both.
template<class Fits>
TeamFighters TeamVsTeamData::Where(Fits fits) const {
    TeamFighters found;
    std::ranges::copy_if(teamVsTeamFightersData, std::back_inserter(found),
                         [&](const auto& fighter) { return fits(*fighter); });
    return found;
}

void TeamVsTeamData::FillTVTFightersData(const RecordList<TeamVsTeamFighterDTO>& records) {
    teamVsTeamFightersData = UpdatedRoster(teamVsTeamFightersData, records);
}

void TeamVsTeamData::UpdateTVTFighter(const Record<TeamVsTeamFighterDTO>& record) {
    // Updating in place keeps the fighter's position and the pointers that others hold.
    if (const TeamFighterPointer known = GetTVTFighterData(record->Fighter->Id)) return known->Update(record);
    teamVsTeamFightersData.push_back(std::make_shared<TeamVsTeamFighterData>(record));
}

void TeamVsTeamData::RemoveTVTFighter(std::int64_t fighterID) {
    std::erase_if(teamVsTeamFightersData, [&](const auto& fighter) { return fighter->ID() == fighterID; });
}

TeamFighterPointer TeamVsTeamData::GetTVTFighterData(std::int64_t fighterID) const {
    const auto found = std::ranges::find(teamVsTeamFightersData, fighterID, &TeamVsTeamFighterData::ID);
    return found == teamVsTeamFightersData.end() ? nullptr : *found;
}

TeamFighters TeamVsTeamData::GetTVTFightersWithWeightClass(std::uint8_t weightClass) const {
    return Where([&](const auto& fighter) { return fighter.WeightClass() == weightClass; });
}

TeamFighters TeamVsTeamData::GetTVTFightersWithWeightClassAndStatus(std::uint8_t weightClass,
                                                                    TeamVsTeamFighterStatus status) const {
    return Where([&](const auto& fighter) { return fighter.WeightClass() == weightClass && fighter.Status == status; });
}

// Applied means not Unavailable, so fighters already accepted or assigned count as well.
TeamFighters TeamVsTeamData::GetTVTAppliedFightersWithWeightClass(std::uint8_t weightClass) const {
    return Where([&](const auto& fighter) { return fighter.WeightClass() == weightClass && fighter.IsRegistered(); });
}

TeamFighters TeamVsTeamData::GetMemberTVTFightersData(std::int64_t memberID) const {
    // ManagerId() gives 0 for a fighter without a UserId, so a memberID of 0 would match those
    // fighters; it gets an empty list instead.
    return Where([&](const auto& fighter) { return memberID != 0 && fighter.ManagerId() == memberID; });
}

TeamFighterPointer TeamVsTeamData::GetOwnedAvailableFighter(std::uint8_t weightClass) const {
    for (const auto& fighter : GetTVTFightersWithWeightClassAndStatus(weightClass, Available))
        if (fighter->FighterInfo()->IsInMyGym()) return fighter;
    return nullptr;
}

TeamFighterPointer TeamVsTeamData::GetTheOnlyRegisteredFighter(std::int64_t memberID) const {
    for (const auto& fighter : GetMemberTVTFightersData(memberID))
        if (CheckIfFighterIsTheOnlyFighterInItsWeightClass(fighter->ID())) return fighter;
    return nullptr;
}

// Assigned fighters are already in the line-up; this looks at the reserves.
TeamFighterPointer TeamVsTeamData::GetTheOnlyAcceptedFighter(std::int64_t memberID) const {
    const TeamVsTeamPhase phase = SeasonClock::GetCurrentPhase();
    if (phase != TeamVsTeamPhase::Qualification && phase != TeamVsTeamPhase::Championship) return nullptr;
    // The count includes the fighter itself, so 1 means that there is no second reserve. With two
    // Accepted fighters in the class, neither is returned.
    for (const auto& fighter : GetMemberTVTFightersData(memberID))
        if (fighter->Status == Accepted &&
            GetTVTFightersWithWeightClassAndStatus(fighter->WeightClass(), Accepted).size() == 1)
            return fighter;
    return nullptr;
}

bool TeamVsTeamData::CheckIfFighterIsTheOnlyFighterInItsWeightClass(std::int64_t fighterID) const {
    // An unknown ID gives null and thus false. With one Available and one Unavailable fighter in a
    // class, the applied count is 1, so the Available one passes while the roster is open.
    const TeamFighterPointer fighter = GetTVTFighterData(fighterID);
    return fighter && fighter->IsRegistered() && IsRosterOpen() &&
           GetTVTAppliedFightersWithWeightClass(fighter->WeightClass()).size() == 1;
}

bool TeamVsTeamData::IsTeamRegistrationQualified() const {
    // The classes run from 1 to 8 inclusive; a single empty one, say class 5, already gives false.
    for (std::uint8_t weightClass = 1; weightClass <= WeightClasses; ++weightClass)
        if (GetTVTAppliedFightersWithWeightClass(weightClass).empty()) return false;
    return true;
}

}
