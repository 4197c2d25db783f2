#pragma once

#include "base/core/ServerDateTime.h"
#include "client/events/GameEventData.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <memory>
#include <optional>
#include <string>

namespace tolvex {

// One phase of the season, as shown to the player.
struct TVTPhaseInformation {
    TeamVsTeamPhase PhaseEnum{};
    std::int32_t AmountOfStages = 0;
    std::optional<DateTime> PhaseStartTime; // nullopt without a season
    std::optional<DateTime> PhaseEndTime;

    static std::string GetPhaseName(TeamVsTeamPhase phase);
    std::string Name() const { return GetPhaseName(PhaseEnum); }
    std::optional<TimeSpan> Duration() const;
    bool IsInLastStageOfPhase(std::int32_t currentStage) const;
};

// The schedule of the team season. The season is a game event, divided into stages of equal length that are counted
// from 0; each phase has a few stages. The time before the season counts as registration.
class SeasonClock {
public:
    // The current season, or else the last one; null when the player can see none.
    static std::shared_ptr<GameEventData> TeamVsTeamEventData();
    static bool IsBetaTestSeason(); // without rewards

    static TeamVsTeamPhase GetCurrentPhase(std::optional<DateTime> at = {});
    static std::int32_t GetCurrentStage(DateTime at = CustomDate::ServerNow());
    static std::int32_t GetStageInPhase(DateTime at, TeamVsTeamPhase phase);
    static std::optional<DateTime> GetStartTimeForStage(std::int32_t stage);
    static std::optional<DateTime> GetPhaseStartTime(TeamVsTeamPhase phase);
    // The season break ends when the next season starts.
    static std::optional<DateTime> GetPhaseEndTime(TeamVsTeamPhase phase);
    static std::optional<DateTime> GetCurrentPhaseEndTime();
    static TVTPhaseInformation GetPhaseInformation(TeamVsTeamPhase phase);

    // Both teams can change their rosters and game plans until these times before the match.
    static DateTime WhenDoesActiveRosterLock(DateTime fightStart);
    static DateTime WhenDoesGameplanLock(DateTime fightStart);
    static bool StillAllowedToSetActiveRoster(DateTime fightStart);
    static bool StillAllowedToSetGameplan(DateTime fightStart);

    // Whether a change is still relevant and the player hasn't seen it.
    static bool FighterHasRedDotStatusChange(DateTime lastSignificantUpdate, DateTime lastTimeChecked);
};

}
