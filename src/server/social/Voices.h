#pragma once

#include "server/foundation/Transaction.h"

#include <string>

namespace tolvex::server {

// Chat messages of server-made managers: to each other in channels that players read, and to players who write to them
// or send friend requests. Each has their own way of speaking.
namespace Voices {

// Adds the messages that were written in a channel since the last one.
void AddMessages(Transaction& tx, const std::string& channel);

// The message in the language of the player who reads it.
std::string ReadBy(Transaction& tx, std::int64_t reader, const std::string& message);

// A message about a fight against a team boss. `winner` is the manager who beat the boss; 0 if it isn't beaten.
void TellOfBoss(Transaction& tx, std::int64_t manager, const std::string& boss, std::int64_t winner = 0);

// Call these when a player writes to a channel or to a manager, or sends a friend request. The answer comes later.
void HandleChannelMessage(Transaction& tx, std::int64_t player, const std::string& channel);
void HandlePrivateMessage(Transaction& tx, std::int64_t player, std::int64_t manager);
void HandleFriendRequest(Transaction& tx, std::int64_t player, std::int64_t manager);

}

}
