#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <string>

namespace tolvex {

// Pass this to the search for managers to receive the chosen manager. Without it, the search opens their profile:
//   PopupSystem::Instance().Show(Popups::FriendsSearch, FriendSearchFor{{this, &InviteScreen::Invite}});
struct FriendSearchFor {
    Delegate<std::int64_t, const std::string&> onFriendClicked;
};

}
