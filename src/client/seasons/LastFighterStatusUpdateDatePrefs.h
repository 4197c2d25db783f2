#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"

namespace tolvex {

class TeamVsTeamData;

// When the player last viewed the season status of each of their fighters. Every change is saved to disk before the
// call returns.
class LastFighterStatusUpdateDatePrefs {
public:
    static LastFighterStatusUpdateDatePrefs Load(); // the current player's

    void AddNewEntry(std::int64_t fighterID, DateTime lastFighterStatusCheck);

    // False for a fighter whose status no longer matters in the current phase.
    bool HaveUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team, std::int64_t fighterID,
                                           DateTime lastSignificantUpdate) const;
    // For any of the player's fighters: the server doesn't say which one changed.
    bool HaveAnyUnSeenLastFighterStatusUpdate(const TeamVsTeamData& team, DateTime receivedDateTime);
    DateTime GetLastTimeCheckDefault() const { return lastTimeCheckDefault; }

    DESCRIBED(LastFighterStatusUpdateDatePrefs)

private:
    void Save() const;

    OrderedMap<std::int64_t, DateTime> fighterLastStatusUpdateCheck;
    DateTime lastTimeCheckDefault; // for fighters without an entry
};

}
