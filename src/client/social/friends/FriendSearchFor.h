#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <string>

namespace tolvex {

// Who opens the search for managers with it is told whom the player has chosen; else it shows who that is:
//   PopupSystem::Instance().Show(Popups::FriendsSearch, FriendSearchFor{{this, &InviteScreen::Invite}});
struct FriendSearchFor {
    Delegate<std::int64_t, const std::string&> onFriendClicked;
};

}
