#include "client/player/UserSocials.h"

#include <algorithm>

namespace tolvex {

namespace {

std::int64_t UserOf(const Record<FriendRelationDTO>& relation) {
    return relation->UserId;
}

}

UserSocials::Relations UserSocials::FriendsRelations() {
    if (!isLoaded && !isLoading) {
        isLoading = true;
        LoadFriends(Completion<>({this, [this] { isLoading = false; }}));
    }
    const auto ignored = IgnoredUserIds();
    Relations relations = friendsRelations;
    std::erase_if(relations,
                  [&](const auto& relation) { return std::ranges::find(ignored, relation->UserId) != ignored.end(); });
    return relations;
}

void UserSocials::RefreshFriendRelations(const Relations& relations) {
    friendsRelations = relations;
    isLoaded = true;
}

void UserSocials::AddNewFriendRequest(const Record<FriendRelationDTO>& relation) {
    const auto held = std::ranges::find(friendsRelations, relation->UserId, UserOf);
    if (held != friendsRelations.end())
        (*held)->Status = relation->Status;
    else
        friendsRelations.push_back(relation);
}

void UserSocials::ClearFriendRequest(const FriendRelationDTO& relation) {
    std::erase_if(friendsRelations, [&](const auto& held) { return held->UserId == relation.UserId; });
}

}
