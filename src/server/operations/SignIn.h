#pragma once

#include "shared/protocol/AuthData.h"

namespace tolvex::server {

class Store;

// Whether the login of a player proves who it says it is. A device is known by a secret of its own, an e-mail address by a
// token that its owner was given.
bool IsGenuine(Store& store, const AuthData& login);

}
