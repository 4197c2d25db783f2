#pragma once

#include "base/core/ServerDateTime.h"
#include "client/events/GameEventData.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <memory>
#include <optional>
#include <string>

namespace tolvex {

// One part of the season as the player hears of it.
struct TVTPhaseInformation {
    TeamVsTeamPhase PhaseEnum{};
    std::int32_t AmountOfStages = 0;
    std::optional<DateTime> PhaseStartTime; // nothing without a season
    std::optional<DateTime> PhaseEndTime;

    static std::string GetPhaseName(TeamVsTeamPhase phase);
    std::string Name() const { return GetPhaseName(PhaseEnum); }
    std::optional<TimeSpan> Duration() const;
    bool IsInLastStageOfPhase(std::int32_t currentStage) const;
};

// When what happens in the season of teams. It is an event of the game, cut into stages of equal length, which are counted from
// 0; a few of them make a phase. What lies before the season counts as its registration.
class SeasonClock {
public:
    // The season that is on, or else the last one; null when the player sees none.
    static std::shared_ptr<GameEventData> TeamVsTeamEventData();
    static bool IsBetaTestSeason(); // without rewards

    static TeamVsTeamPhase GetCurrentPhase(std::optional<DateTime> at = {});
    static std::int32_t GetCurrentStage(DateTime at = CustomDate::ServerNow());
    static std::int32_t GetStageInPhase(DateTime at, TeamVsTeamPhase phase);
    static std::optional<DateTime> GetStartTimeForStage(std::int32_t stage);
    static std::optional<DateTime> GetPhaseStartTime(TeamVsTeamPhase phase);
    // That of the season break is the next season's start.
    static std::optional<DateTime> GetPhaseEndTime(TeamVsTeamPhase phase);
    static std::optional<DateTime> GetCurrentPhaseEndTime();
    static TVTPhaseInformation GetPhaseInformation(TeamVsTeamPhase phase);

    // What both teams can still do before their match.
    static DateTime WhenDoesActiveRosterLock(DateTime fightStart);
    static DateTime WhenDoesGameplanLock(DateTime fightStart);
    static bool StillAllowedToSetActiveRoster(DateTime fightStart);
    static bool StillAllowedToSetGameplan(DateTime fightStart);

    // Whether something has changed that the player did not see, and that still matters.
    static bool FighterHasRedDotStatusChange(DateTime lastSignificantUpdate, DateTime lastTimeChecked);
};

}
