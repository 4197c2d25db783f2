/*
 * Gives a new seasoned account its relations with made-up managers, picked by how close their
 * trophies are to a fixed number. The nearest two become open requests and the next eight become
 * friends.
 */
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"

namespace tolvex::server {

// A seasoned player has friends: managers of similar strength.
static const Adds<AccountStart> oldFriends([](Player& player, AccountStart& start) {
    constexpr int friends = 8;
    constexpr int requests = 2;             // open friend requests to the player
    constexpr std::int32_t trophies = 1600; // about the trophies of a seasoned player
    if (!start.IsSeasoned) return;
    Transaction& tx = player.Tx;
    const auto near =
        tx.ReadAll<Manager>("WHERE IsMadeUp ORDER BY ABS(Trophies - ?) LIMIT ?", trophies, friends + requests);
    const auto relate = [&](std::int64_t from, std::int64_t to, FriendStatusType status, std::int32_t changed) {
        tx.Add(Relation{.UserId = from, .OtherId = to, .Status = status, .Changed = changed});
    };
    for (int i = 0; i < std::ssize(near); ++i) {
        const std::int64_t other = near[static_cast<std::size_t>(i)]->Id;
        // Each relation is six days older than the one before: the first dates from now, the tenth
        // from 54 days ago.
        const std::int32_t since = tx.Now() - i * 6 * day;
        const bool isFriend = i >= requests;
        // A relation needs one row for each side. Friends have the same status in both, while a
        // request has mirrored ones.
        relate(player.Id(), other, isFriend ? FriendStatusType::Accepted : FriendStatusType::RequestTo, since);
        relate(other, player.Id(), isFriend ? FriendStatusType::Accepted : FriendStatusType::RequestFrom, since);
    }
});

}
