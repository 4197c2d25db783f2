#include "server/fights/Matchmaking.h"

#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Relations.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"

namespace tolvex::server {

DESCRIBE(MatchmakingState) {
    FIELDS(LastOpponent, OpponentBefore, Fighter, Category);
}

void RequireFriendly(Player& player, const Fighter& opponent) {
    if (opponent.UserId == player.Id()) return;
    const Manager* owner = opponent.UserId ? player.Tx.Read<Manager>(*opponent.UserId) : nullptr;
    if (!owner || Relations::HidesFightersFrom(player, *owner) ||
        !Relations::AreFriends(player.Tx, player.Id(), owner->Id))
        throw Refusal(CustomErrorCode::FighterIsPrivate);
}

}
