#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Parameter codes that the protocol reserves in every parameter dictionary.
ENUMERATION(CustomParameterCode, std::uint8_t, SuppressRoomEvents = 237, EmptyRoomTTL = 236, PlayerTTL = 235,
            EventForward = 234, IsComingBack = 233, IsInactive = 233, CheckUserOnJoin = 232, ExpectedValues = 231,
            Address = 230, PeerCount = 229, GameCount = 228, MasterPeerCount = 227, UserId = 225, ApplicationId = 224,
            Position = 223, MatchMakingType = 223, GameList = 222, Secret = 221, AppVersion = 220, AzureNodeInfo = 210,
            CancellationToken = 209, AzureMasterNodeId = 208, RoomName = 255, Broadcast = 250, ActorList = 252,
            ActorNr = 254, PlayerProperties = 249, CustomEventContent = 245, Data = 245, Code = 244,
            GameProperties = 248, Properties = 251, TargetActorNr = 253, ReceiverGroup = 246, Cache = 247,
            CleanupCacheOnLeave = 241, Group = 240, Remove = 239, PublishUserId = 239, Add = 238, Info = 218,
            ClientAuthenticationType = 217, ClientAuthenticationParams = 216, JoinMode = 215,
            ClientAuthenticationData = 214, MasterClientId = 203, FindFriendsRequestList = 1,
            FindFriendsResponseOnlineList = 1, FindFriendsResponseRoomIdList = 2, LobbyName = 213, LobbyType = 212,
            LobbyStats = 211, Region = 210, UriPath = 20, WebRpcParameters = 208, WebRpcReturnCode = 207,
            WebRpcReturnMessage = 206, CacheSliceIndex = 205, Plugins = 204, PluginName = 201, PluginVersion = 200,
            StorageVersion = 199, BannedTo = 198, ClientTime = 197, RealOperationCode = 196, ChangedProperties = 195);

}
