#pragma once

#include "shared/protocol/AuthData.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Player;
class Store;

// A player has a gym of his own in each world that he has entered. His login leads to the one in which he is.
namespace Worlds {

const std::string& NameOf(Store& store, std::int64_t account);
bool IsFirst(Store& store, std::int64_t account);

// Whoever logs in goes to the world that he names, or stays where he was. His first time there begins a new account.
std::int64_t Enter(Store& store, const AuthData& login, std::int32_t now);

// A login that led to `from` now leads to `to`. When it was the last way there, what that player had in worlds that the
// other has not entered becomes the other's; gives the accounts that nobody can reach any more.
std::vector<std::int64_t> GiveUp(Store& store, std::int64_t from, std::int64_t to);

// The player has deleted this account. With it go their logins, unless they need them in another world; there they begin
// anew under the same account when they come back.
void Leave(Store& store, std::int64_t account);

}

}
