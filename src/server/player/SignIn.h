#pragma once

#include "shared/protocol/AuthData.h"

namespace tolvex::server {

class Store;

// Whether the login proves the player's identity. A device's ID is itself the secret; an e-mail login needs the token
// that the address's owner received.
bool IsGenuine(Store& store, const AuthData& login);

}
