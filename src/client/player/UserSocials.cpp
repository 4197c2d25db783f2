/*
 * Keeps the friend list and loads it on first use. Ignored users are filtered out when the list is
 * read, not when it is stored, so they reappear once they are no longer ignored.
 */
#include "client/player/UserSocials.h"

#include <algorithm>

namespace tolvex {

namespace {

std::int64_t UserOf(const Record<FriendRelationDTO>& relation) {
    return relation->UserId;
}

void EraseIgnored(UserSocials::Relations& relations) {
    const auto ignored = IgnoredUserIds();
    std::erase_if(relations,
                  [&](const auto& relation) { return std::ranges::find(ignored, relation->UserId) != ignored.end(); });
}

}

UserSocials::Relations UserSocials::FriendsRelations() {
    if (!isLoaded && !isLoading) {
        // Set before the request, so that further calls don't start another one. The completion
        // clears only this flag; `isLoaded` waits for RefreshFriendRelations, so a later call can
        // try again if no list came.
        isLoading = true;
        LoadFriends(Completion<>({this, [this] { isLoading = false; }}));
    }
    Relations relations = friendsRelations;
    EraseIgnored(relations);
    return relations;
}

void UserSocials::RefreshFriendRelations(const Relations& relations) {
    friendsRelations = relations;
    isLoaded = true;
}

void UserSocials::AddNewFriendRequest(const Record<FriendRelationDTO>& relation) {
    const auto held = std::ranges::find(friendsRelations, relation->UserId, UserOf);
    if (held == friendsRelations.end()) return friendsRelations.push_back(relation);
    (*held)->Status = relation->Status;
    // A relation without `Info` changes only the status and leaves the known name and details in
    // place.
    if (!relation->Info) return;
    (*held)->Name = relation->Name;
    (*held)->Info = relation->Info;
}

void UserSocials::ClearFriendRequest(const FriendRelationDTO& relation) {
    std::erase_if(friendsRelations, [&](const auto& held) { return held->UserId == relation.UserId; });
}

UserSocials::Relations FriendsAmong(UserSocials::Relations relations) {
    std::erase_if(relations, [](const auto& relation) {
        return !relation->Info || relation->Status != FriendStatusType::Accepted;
    });
    EraseIgnored(relations);
    return relations;
}

}
