/*
 * Connects fighter rows with their makers: ids that Opponents does not make go to Gladiators, and
 * completing a row grows User fighters and rebuilds Campaign ones.
 */
#include "server/gladiator/Gladiators.h"
#include "server/people/Growth.h"
#include "server/people/Opponents.h"
#include "server/tables/FighterHooks.h"

namespace tolvex::server {

FILL_HOOK(MakeFighter, [](std::int64_t id) {
    const auto opponent = Opponents::Make(id);
    return opponent ? opponent : Gladiators::Make(id);
});

FILL_HOOK(CompleteFighter, [](Fighter& fighter, std::int32_t now) {
    if (fighter.Role == FighterRole::User) Growth::Bring(fighter, now);
    if (fighter.Role == FighterRole::Campaign) Opponents::Renew(fighter);
});

}
