#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The service that authenticates a login.
ENUMERATION(LoginInfoKind, std::uint8_t, Guest = 0, Facebook = 1, GooglePlay = 2, IosCircle = 3, DeviceId = 4,
            AppleGameCenter = 5, AppleSignIn = 6, Email = 7, Zaze = 8);

}
