#pragma once

#include "shared/messages/Friends.h"

#include <cstdint>
#include <string>

namespace tolvex {

// Somebody to write to: PopupSystem::Instance().Show("DirectMessagingPopup", FriendContact{id, name}).
struct FriendContact {
    std::int64_t userId = 0;
    std::string name;
    Record<FriendDTO> info; // as far as it is known
};

}
