#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Transport operations. Every operation of the game travels as ExtendedOperations.
ENUMERATION(CustomOperationCode, std::uint8_t, Join = 255, Leave = 254, RaiseEvent = 253, SetProperties = 252,
            GetProperties = 251, Ping = 249, ChangeGroups = 248, Authenticate = 230, JoinLobby = 229, LeaveLobby = 228,
            CreateGame = 227, JoinGame = 226, JoinRandomGame = 225, DebugGame = 223, FindFriends = 222,
            LobbyStats = 221, Rpc = 219, ExtendedOperations = 218, GetAccountInfo = 217);

}
