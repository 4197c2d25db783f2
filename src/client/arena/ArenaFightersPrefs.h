#pragma once

#include "base/core/DateTime.h"
#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "client/arena/ArenaRankingData.h"

#include <optional>

namespace tolvex {

// What the player has last seen of one fighter.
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

// By fighter.
struct ArenaFightersSeen {
    OrderedMap<std::int64_t, ArenaFighterPlayerPrefsData> fighterLastArenaFighterData;
    DESCRIBED(ArenaFightersSeen)
};

// The arena shows what has changed since the player last looked. This remembers it, on this device, for each fighter.
class ArenaFightersPrefs {
public:
    static ArenaFightersPrefs& Instance();
    ArenaFightersPrefs();

    // The red dot for a game plan that can still be changed, until he has looked at it.
    bool HasLastTimeUnSeenRedDotForSetGamePlanForFighter(std::int64_t fighterID,
                                                         std::optional<DateTime> nextFight) const;
    bool HaveAnyLastTimeUnseenRedDotForSetGamePlan(std::optional<DateTime> nextFight) const;
    void MarkTheLastSetGameplanForFighterRedDotAsSeen(std::int64_t fighterID, std::optional<DateTime> nextFight);

    std::optional<std::int32_t> GetLastSeenFighterDivisionID(std::int64_t fighterID) const;
    bool HasNotSeenRosterDivisionAnimation(std::int64_t fighterID, std::int32_t currentDivision) const;
    void MarkRosterLastSeenDivisionAsSeen(std::int64_t fighterID, std::int32_t currentDivision);

    // The first division that he is seen in is not news.
    bool HasNotSeenDivisionUpPopup(std::int64_t fighterID, std::int32_t currentDivision, bool setCurrentDivision);
    void MarkDivisionUpPopupHasSeen(std::int64_t fighterID, std::int32_t currentDivision);

    bool IsUnseenSeasonInLobby(std::int64_t fighterID, bool saveCurrentSeasonDate);
    // The same row as it was seen last; the next time it will be this one.
    ArenaRankingData CreateCopyOfRankingDataWithLastSeenValues(std::int64_t fighterID, const ArenaRankingData& current);

private:
    const ArenaFighterPlayerPrefsData& Of(std::int64_t fighterID) const;
    ArenaFighterPlayerPrefsData& Change(std::int64_t fighterID);
    void Save() const;

    ArenaFightersSeen stored;
};

}
