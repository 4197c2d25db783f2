/*
 * Remembers up to which moment the player has seen the status of each fighter, and compares those
 * moments with the time of a change to tell whether something new is waiting. Load reads the whole
 * object from the player's preferences, and AddNewEntry writes it back when it takes over a time.
 * The query over all fighters also writes: its first call sets the default time, which then stands
 * in for any fighter without an entry.
 */
#include "client/seasons/LastFighterStatusUpdateDatePrefs.h"

#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/TeamVsTeamData.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(LastFighterStatusUpdateDatePrefs) {
    FIELDS(fighterLastStatusUpdateCheck, lastTimeCheckDefault);
}

namespace {

// Officers pick fighters after the registration, and choose some of them for each match.
bool StillMatters(const TeamVsTeamFighterData& fighter) {
    // Relies on the order of the phases: from Qualification on, only an assigned fighter counts,
    // before it the whole passive roster does.
    return SeasonClock::GetCurrentPhase() >= TeamVsTeamPhase::Qualification
               ? fighter.Status == TeamVsTeamFighterStatus::Assigned
               : fighter.IsInPassiveRoster();
}

}

LastFighterStatusUpdateDatePrefs LastFighterStatusUpdateDatePrefs::Load() {
    return UserPlayerPrefs::GetObject<LastFighterStatusUpdateDatePrefs>(
        Constant::PlayerPref::IsYourTVTFighterStatusChanged);
}

void LastFighterStatusUpdateDatePrefs::Save() const {
    UserPlayerPrefs::SetObject(Constant::PlayerPref::IsYourTVTFighterStatusChanged, *this);
}

void LastFighterStatusUpdateDatePrefs::AddNewEntry(std::int64_t fighterID, DateTime lastFighterStatusCheck) {
    const DateTime* const held = fighterLastStatusUpdateCheck.Find(fighterID);
    // The time for a fighter never moves backwards, so a late call with an older time can't make
    // seen changes look new again. An equal time passes and is saved once more.
    if (held && *held > lastFighterStatusCheck) return;
    fighterLastStatusUpdateCheck[fighterID] = lastFighterStatusCheck;
    Save();
}

bool LastFighterStatusUpdateDatePrefs::HaveUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team,
                                                                         std::int64_t fighterID,
                                                                         DateTime lastSignificantUpdate) const {
    const TeamFighterPointer fighter = team.GetTVTFighterData(fighterID);
    // A fighter that the team data doesn't hold is not filtered out here, but goes on to the
    // comparison of times.
    if (fighter && !StillMatters(*fighter)) return false;
    const DateTime* const check = fighterLastStatusUpdateCheck.Find(fighterID);
    return SeasonClock::FighterHasRedDotStatusChange(lastSignificantUpdate, check ? *check : lastTimeCheckDefault);
}

bool LastFighterStatusUpdateDatePrefs::HaveAnyUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team,
                                                                            DateTime receivedDateTime) {
    // A default-constructed time means that no default was set yet. Setting it to the present
    // makes changes from before the first call count as seen, instead of marking all of them as
    // new.
    if (lastTimeCheckDefault == DateTime()) {
        lastTimeCheckDefault = CustomDate::ServerNow();
        Save();
    }
    // any_of over an empty map would be false and hide every change, so the default time is
    // compared directly, without a look at any fighter's status.
    if (fighterLastStatusUpdateCheck.Empty())
        return SeasonClock::FighterHasRedDotStatusChange(receivedDateTime, lastTimeCheckDefault);
    return std::ranges::any_of(fighterLastStatusUpdateCheck, [&](const auto& entry) {
        return HaveUnSeenLastFighterStatusUpdate(team, entry.first, receivedDateTime);
    });
}

}
