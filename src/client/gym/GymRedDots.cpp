/*
 * Defines when the red dots for the roster, for free talent slots and for free discipline slots
 * are due. The conditions look up the current gym each time they run and are false while there is
 * none.
 */
#include "client/fighters/FighterHooks.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"

#include <algorithm>

// Red dots about the player's fighters.
namespace tolvex {

namespace {

// A locked feature gives no dot, even if fighters have free slots for it. The first fighter that
// matches ends the search.
bool AnyFighter(Unlocks feature, bool (*asks)(const FighterInfo&)) {
    const Gym* const gym = Gym::Current();
    return gym && UserController::UserUnlocks().IsUnlocked(feature) &&
           std::ranges::any_of(gym->AllFighters(), [&](const auto& entry) { return asks(*entry.second); });
}

// Legendary talents can't simply be chosen.
bool HasFreeTalentSlot(const FighterInfo& fighter) {
    return std::ranges::any_of(fighter.Talents(), [](const auto& slot) {
        return slot.second.IsEmpty() && slot.second.Type != TalentType::legendary;
    });
}

bool HasFreeDisciplineSlot(const FighterInfo& fighter) {
    return std::ranges::any_of(fighter.Disciplines(), [](const auto& slot) { return !slot.second.DisciplineId; });
}

}

using enum NotificationTypes;

// Room in the roster is enough for the dot; unspent points and waiting rewards only matter once it
// is full.
static const RedDotRule roster(Roster, [] {
    const Gym* const gym = Gym::Current();
    return gym && (!gym->IsRosterFull() || gym->HasAnyFighterAvailableToAssignPoints() || FighterRewardsWait());
});

static const RedDotRule talents(UnassignedTalentSlot, [] { return AnyFighter(Unlocks::Talents, HasFreeTalentSlot); });

static const RedDotRule disciplines(UnassignedDisciplineSlot,
                                    [] { return AnyFighter(Unlocks::Disciplines, HasFreeDisciplineSlot); });

}
