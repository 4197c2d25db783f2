#pragma once

#include "base/core/Event.h"
#include "client/arena/ArenaSeasonGroup.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

ENUMERATION(ArenaFightState, std::int32_t, None = 0, CanSetGamePlan = 1, GamePlanLockedIn = 2, OngoingFight = 3);

// The arena below the highest division: the divisions, the groups of the player's fighters, and the preparation of the
// next fight.
class LeagueDivisionController : public Trackable {
public:
    static LeagueDivisionController& Instance();
    LeagueDivisionController();

    using Division = std::pair<std::int32_t, RowPointer<LeagueDivisionsGRSI>>;
    static std::vector<Division> LeagueDivisions(); // the lowest first
    static RowPointer<LeagueDivisionsGRSI> GetDivisionData(std::int32_t divisionID);
    static std::optional<Division> GetNextDivision(double trophiesAmount); // empty for the highest
    static std::string GetDivisionIconSpriteName(const LeagueDivisionsGRSI& division);

    // A fight of this fighter has begun or ended, so the group has changed.
    Event<std::int64_t> OnArenaMatchupChangedForFighter;
    // Null when loading failed.
    using Group = std::shared_ptr<const ArenaSeasonGroup>;
    void GetArenaSeasonGroups(const FighterPointer& fighter, const Delegate<const Group&>& onComplete);

    static DateTime GetGamePlanLockedInDate(DateTime fightStart);
    static bool IsAllowedToSetGameplan(DateTime fightStart);
    static ArenaFightState GetFightState(DateTime fightStart);
    // Opens the opponent's page and the player's game plan, with the time left to change it. `onDone` receives whether
    // they are open; `onTimeUp` runs when it is too late, also if the time ends on these pages.
    void PrepareForOpponent(const FighterPointer& myFighter, const FighterPointer& opponent, DateTime fightStart,
                            const Delegate<bool>& onDone, const Delegate<>& onTimeUp);

    // The start of the next fight whose plan can still be changed.
    static std::optional<DateTime> NextFightWithOpenPlan();

private:
    void OnArenaMatchupChanged(const ParameterDictionary& parameters);
    static void OnArenaSeasonEnded(const ParameterDictionary& parameters);
    void OpenPages(const FighterPointer& myFighter, const FighterPointer& opponent, DateTime lockIn,
                   const Delegate<bool>& onDone, const Delegate<>& onTimeUp);
};

}
