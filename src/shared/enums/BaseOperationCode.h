#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Operations of the base protocol, by the names that its log texts use.
ENUMERATION(BaseOperationCode, std::uint8_t, Leave = 254, RaiseEvent = 253, SetProperties = 252, GetProperties = 251,
            Ping = 249, ChangeGroups = 248, Authenticate = 230, JoinLobby = 229, LeaveLobby = 228, CreateGame = 227,
            JoinGame = 226, JoinRandomGame = 225, DebugGame = 223, FiendFriends = 222);

}
