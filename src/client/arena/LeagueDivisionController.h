#pragma once

#include "base/core/Event.h"
#include "client/arena/ArenaSeasonGroup.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

ENUMERATION(ArenaFightState, std::int32_t, None = 0, CanSetGamePlan = 1, GamePlanLockedIn = 2, OngoingFight = 3);

// The arena below the top: its divisions, the rivals of one of the player's fighters, and the way to his next fight.
class LeagueDivisionController : public Trackable {
public:
    static LeagueDivisionController& Instance();
    LeagueDivisionController();

    using Division = std::pair<std::int32_t, RowPointer<LeagueDivisionsGRSI>>;
    static std::vector<Division> LeagueDivisions(); // the lowest first
    static RowPointer<LeagueDivisionsGRSI> GetDivisionData(std::int32_t divisionID);
    static std::optional<Division> GetNextDivision(double trophiesAmount); // none above the highest
    static std::string GetDivisionIconSpriteName(const LeagueDivisionsGRSI& division);

    // A matchup of this fighter has begun or ended, and his group has come anew.
    Event<std::int64_t> OnArenaMatchupChangedForFighter;
    // Of the fighter whose group was last asked for; null when it could not be had.
    const std::shared_ptr<ArenaSeasonGroup>& CurrentArenaSeasonGroup() const { return group; }
    void GetArenaSeasonGroups(const FighterPointer& fighter, const Delegate<>& onComplete);

    static DateTime GetGamePlanLockedInDate(DateTime fightStart);
    static bool IsAllowedToSetGameplan(DateTime fightStart);
    static ArenaFightState GetFightState(DateTime fightStart);
    // Opens the rival's page and the own game plan, with the time that is left for it. `onDone` hears whether they are open;
    // `onTimeUp` runs when it is too late, also when the time runs out on these pages.
    void PrepareForOpponent(const FighterPointer& myFighter, const FighterPointer& opponent, DateTime fightStart,
                            const Delegate<bool>& onDone, const Delegate<>& onTimeUp);

    // When the next fight begins whose plan can still be changed.
    static std::optional<DateTime> NextFightWithOpenPlan();

private:
    void OnArenaMatchupChanged(const ParameterDictionary& parameters);
    static void OnArenaSeasonEnded(const ParameterDictionary& parameters);
    void OpenPages(const FighterPointer& myFighter, const FighterPointer& opponent, DateTime lockIn,
                   const Delegate<bool>& onDone, const Delegate<>& onTimeUp);

    std::shared_ptr<ArenaSeasonGroup> group;
    std::int64_t wantedFighter = 0; // whose group was asked for last; others come too late
};

}
