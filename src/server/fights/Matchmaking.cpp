/*
 * Picks opponents in a repeatable way and guards friendly fights. The pick depends on ids and the
 * number of fights, so asking again with the same list changes nothing.
 */
#include "server/fights/Matchmaking.h"

#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Relations.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(MatchmakingState) {
    FIELDS(LastOpponent, OpponentBefore, Fighter, Category);
}

const Fighter& OneOf(std::vector<const Fighter*> opponents, const Fighter& fighter) {
    if (opponents.empty()) throw Refusal(CustomErrorCode::GetFighterOpponentFailed);
    // Each opponent gets its own draw and the highest wins, so the order of the list matters only
    // for ties.
    const auto choice = [&](std::int32_t fights) {
        return *std::ranges::max_element(
            opponents, {}, [&](const Fighter* opponent) { return DiceOf({fighter.Id, fights, opponent->Id}).Next(); });
    };
    const auto [wins, draws, losses] = fighter.GetWDLCount();
    const std::int32_t fights = wins + draws + losses;
    // After 10 fights, the pick for 9 is removed before the pick for 10. A single opponent stays,
    // so the list can't become empty.
    if (opponents.size() > 1) std::erase(opponents, choice(fights - 1)); // usually the last opponent
    return *choice(fights);
}

void RequireFriendly(Player& player, const Fighter& opponent) {
    if (opponent.UserId == player.Id()) return;
    const Manager* owner = opponent.UserId ? player.Tx.Read<Manager>(*opponent.UserId) : nullptr;
    if (!owner) throw Refusal(CustomErrorCode::FighterIsPendingDeletion);
    if (Relations::HidesFightersFrom(player, *owner) || !Relations::AreFriends(player.Tx, player.Id(), owner->Id))
        throw Refusal(CustomErrorCode::FighterIsPrivate);
}

}
