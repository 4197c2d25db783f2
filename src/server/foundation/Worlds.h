#pragma once

#include "shared/protocol/AuthData.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Player;
class Store;

// Players have a separate gym in each world they enter. Their login leads to the current one.
namespace Worlds {

const std::string& NameOf(Store& store, std::int64_t account);
bool IsFirst(Store& store, std::int64_t account);

// The account that the player of `account` has in the same world as `other`, or `account` if there is none.
std::int64_t Beside(Store& store, std::int64_t other, std::int64_t account);

// Whether these are two players who both have an account in another world than that of `account`.
bool MeetElsewhere(Store& store, std::int64_t account, std::int64_t other);

// A login enters the world that it names, or the last one. The first visit creates a new account there.
std::int64_t Enter(Store& store, const AuthData& login, std::int32_t now);

// Call this when a login has moved from account `from` to `to`. If `from` has no other login, its accounts in worlds
// that the other player hasn't entered move to that player. Returns the accounts that can no longer be reached. Throws a
// Refusal if only devices would still open the gyms of several worlds.
std::vector<std::int64_t> GiveUp(Store& store, std::int64_t from, std::int64_t to);

// Call this when a player deletes an account. Their logins are deleted too, unless they have accounts in other worlds;
// then they start again under the same account when they return.
void Leave(Store& store, std::int64_t account);

}

}
