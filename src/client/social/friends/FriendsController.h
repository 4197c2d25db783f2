#pragma once

#include "base/core/Completion.h"
#include "client/link/INetworkService.h"
#include "shared/messages/Friends.h"
#include "shared/protocol/WireValue.h"

#include <optional>

namespace tolvex {

// The player's friends and requests. UserSocials holds them; here they are asked for and changed.
class FriendsController : public Trackable {
public:
    static FriendsController& Instance();
    FriendsController();

    // A failure leaves the friends that are known. One question at a time: whoever comes meanwhile hears its end.
    void GetFriends(const Completion<bool>& onComplete = {});

    // These change what the player knows only once the server has agreed.
    void RequestFriend(std::int64_t userID, const Completion<bool>& onComplete);
    void RemoveFriend(std::int64_t userID, const Completion<bool>& onComplete); // who asks tells how it went
    void AcceptFriendRequest(std::int64_t userID, const Completion<bool>& onComplete);
    void DeclineFriendRequest(std::int64_t userID, const Completion<bool>& onComplete);

    bool HasPendingFriendRequests() const { return GetPendingFriendRequestCount() > 0; }
    // Of those who wait for the player's answer.
    std::int32_t GetPendingFriendRequestCount() const;

    // Somebody has become something else to the player, or his friends have been loaded.
    Event<> OnFriendsChanged;

    // Whose profile the friends' screen shows once, when it has its friends.
    std::optional<std::int64_t> PendingAddFriendUserId;

private:
    void HandleFriends(const FriendsResponse& response);
    void FriendRequestReceived(const ParameterDictionary& parameters);
    void Changed();

    std::vector<Completion<bool>> waiting;
    std::int32_t newRequests = 0; // that came before the list of friends did
};

}
