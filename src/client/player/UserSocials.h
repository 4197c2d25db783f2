#pragma once

#include "base/core/Completion.h"
#include "base/core/Hooks.h"
#include "shared/messages/Friends.h"

#include <vector>

namespace tolvex {

// Asks the server for the player's friends, which then reach UserSocials::RefreshFriendRelations.
HOOK(LoadFriends, social, void(const Completion<>& onComplete));
// Whom the player does not want to hear in chat.
HOOK(IgnoredUserIds, social, std::vector<std::int64_t>());

// The player's friends, and those who want to be or were asked.
class UserSocials : public Trackable {
public:
    using Relations = std::vector<Record<FriendRelationDTO>>;

    // Without ignored users. The first question has them loaded; until they are here there are none.
    Relations FriendsRelations();
    bool IsFriendsRelationsLoaded() const { return isLoaded; }
    void RefreshFriendRelations(const Relations& relations);

    void AddNewFriendRequest(const Record<FriendRelationDTO>& relation);
    void ClearFriendRequest(const FriendRelationDTO& relation);

private:
    Relations friendsRelations;
    bool isLoaded = false;
    bool isLoading = false;
};

// Whom the player can invite or challenge: friends who agreed and whom he does not ignore.
UserSocials::Relations FriendsAmong(UserSocials::Relations relations);

}
