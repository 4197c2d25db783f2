/*
 * Names the friends screen and the manager search, whose argument may be left out.
 */
#pragma once

#include "client/screens/Screen.h"

#include <optional>

namespace tolvex {

struct FriendSearchFor;

namespace Screens {
inline constexpr Screen<> Social_Friends{9};
}

namespace Popups {
inline constexpr Popup<std::optional<FriendSearchFor>> FriendsSearch{"FriendsSearch"};
}

}
