#pragma once

#include "base/core/DateTime.h"
#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "client/arena/ArenaRankingData.h"

#include <optional>

namespace tolvex {

// The state of one fighter that the player has last seen.
struct ArenaFighterPlayerPrefsData {
    std::optional<std::int32_t> LastSeenFighterDivisionID; // in the roster
    std::optional<DateTime> EndDateForLastSeenSeason;
    std::optional<DateTime> LastTimeGamePlanLockedInDate;
    std::optional<std::int32_t> LastSeenFighterDivisionIDForDivisionUpPopup;
    std::optional<std::int32_t> LastSeenFighterRankForLobbyAnimation;
    std::optional<DateTime> EndDateForCurrentSeasonForLobbyAnimation;
    std::optional<std::int32_t> LastSeenFighterScoreForLobbyAnimation;

    DESCRIBED(ArenaFighterPlayerPrefsData)
};

// By fighter id.
struct ArenaFightersSeen {
    OrderedMap<std::int64_t, ArenaFighterPlayerPrefsData> fighterLastArenaFighterData;
    DESCRIBED(ArenaFightersSeen)
};

// Remembers on this device what the player has seen of each fighter, so that the arena can show changes.
class ArenaFightersPrefs {
public:
    static ArenaFightersPrefs& Instance();
    ArenaFightersPrefs();

    // The red dot for a game plan that can still be changed; it disappears when the player opens the plan.
    bool HasLastTimeUnSeenRedDotForSetGamePlanForFighter(std::int64_t fighterID,
                                                         std::optional<DateTime> nextFight) const;
    bool HaveAnyLastTimeUnseenRedDotForSetGamePlan(std::optional<DateTime> nextFight) const;
    void MarkTheLastSetGameplanForFighterRedDotAsSeen(std::int64_t fighterID, std::optional<DateTime> nextFight);

    std::optional<std::int32_t> GetLastSeenFighterDivisionID(std::int64_t fighterID) const;
    bool HasNotSeenRosterDivisionAnimation(std::int64_t fighterID, std::int32_t currentDivision) const;
    void MarkRosterLastSeenDivisionAsSeen(std::int64_t fighterID, std::int32_t currentDivision);

    // The first known division doesn't count as a change.
    bool HasNotSeenDivisionUpPopup(std::int64_t fighterID, std::int32_t currentDivision, bool setCurrentDivision);
    void MarkDivisionUpPopupHasSeen(std::int64_t fighterID, std::int32_t currentDivision);

    // Returns whether the season was new there.
    bool MarkSeasonInLobbyAsSeen(std::int64_t fighterID);
    // Returns the row with the last seen values, and saves the current ones for the next call.
    ArenaRankingData CreateCopyOfRankingDataWithLastSeenValues(std::int64_t fighterID, const ArenaRankingData& current);

private:
    const ArenaFighterPlayerPrefsData& Of(std::int64_t fighterID) const;
    ArenaFighterPlayerPrefsData& Change(std::int64_t fighterID);
    void Save() const;

    ArenaFightersSeen stored;
};

}
