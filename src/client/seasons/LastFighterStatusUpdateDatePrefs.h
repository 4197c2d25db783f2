#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"

namespace tolvex {

class TeamVsTeamData;

// When the player last looked at what the team made of each of his fighters. Every change is on the disk when the call returns.
class LastFighterStatusUpdateDatePrefs {
public:
    static LastFighterStatusUpdateDatePrefs Load(); // the player's own

    void AddNewEntry(std::int64_t fighterID, DateTime lastFighterStatusCheck);

    // A fighter who dropped out of what the season is about now has nothing new to tell.
    bool HaveUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team, std::int64_t fighterID,
                                           DateTime lastSignificantUpdate) const;
    // Of any of his fighters, whom the server does not name.
    bool HaveAnyUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team, DateTime receivedDateTime);
    DateTime GetLastTimeCheckDefault() const { return lastTimeCheckDefault; }

    DESCRIBED(LastFighterStatusUpdateDatePrefs)

private:
    void Save() const;

    OrderedMap<std::int64_t, DateTime> fighterLastStatusUpdateCheck;
    DateTime lastTimeCheckDefault; // for whoever has no entry
};

}
