/*
 * Answers questions about two managers by looking for a single matching row.
 */
#include "server/player/Relations.h"

#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"
#include "server/tables/Message.h"
#include "server/tables/Relation.h"

namespace tolvex::server {

// Looks only at the row in which `one` is the UserId.
bool Relations::AreFriends(Transaction& tx, std::int64_t one, std::int64_t other) {
    return tx.ReadFirst<Relation>("WHERE UserId = ? AND OtherId = ? AND Status = ?", one, other,
                                  FriendStatusType::Accepted) != nullptr;
}

bool Relations::Ignores(Transaction& tx, std::int64_t manager, std::int64_t other) {
    return tx.ReadFirst<Ignored>("WHERE UserId = ? AND OtherId = ?", manager, other) != nullptr;
}

// The direction matters: the manager must ignore the player, not the reverse. Nobody's own
// fighters are hidden from them, and a private profile spares the query.
bool Relations::HidesFightersFrom(Player& player, const Manager& manager) {
    return manager.Id != player.Id() && (manager.FightersArePrivate || Ignores(player.Tx, manager.Id, player.Id()));
}

}
