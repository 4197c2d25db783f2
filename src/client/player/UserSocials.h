#pragma once

#include "base/core/Completion.h"
#include "base/core/Hooks.h"
#include "shared/messages/Friends.h"

#include <vector>

namespace tolvex {

// Requests the player's friends from the server, which then reach UserSocials::RefreshFriendRelations.
HOOK(LoadFriends, social, void(const Completion<>& onComplete));
// The users whose chat messages the player doesn't want to see.
HOOK(IgnoredUserIds, social, std::vector<std::int64_t>());

// The player's friends, and open friend requests in both directions.
class UserSocials : public Trackable {
public:
    using Relations = std::vector<Record<FriendRelationDTO>>;

    // Without ignored users. The first call loads the friends; until they arrive the list is empty.
    Relations FriendsRelations();
    bool IsFriendsRelationsLoaded() const { return isLoaded; }
    void RefreshFriendRelations(const Relations& relations);

    // Updates the relation if it is known.
    void AddNewFriendRequest(const Record<FriendRelationDTO>& relation);
    void ClearFriendRequest(const FriendRelationDTO& relation);

private:
    Relations friendsRelations;
    bool isLoaded = false;
    bool isLoading = false;
};

// Those whom the player can invite or challenge: friends who have accepted and are not ignored.
UserSocials::Relations FriendsAmong(UserSocials::Relations relations);

}
